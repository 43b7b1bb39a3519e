import type { Received } from "./received"

/**
 * Links an anime without episode metadata to a parent anime. The server then uses the metadata of the parent's
 * specials.
 */
export type MediaMetadataParent = Received<{
    /** 0 if no link is saved. */
    id: number
    mediaId: number
    /** AniList ID of the parent anime. */
    parentId: number
    /** Number of the parent's specials to skip. 0 starts with special S1, 1 with S2. */
    specialOffset: number
}>

export interface SaveMediaMetadataParentRequest {
    mediaId: number
    parentId: number
    specialOffset: number
}
