import type { Received } from "./received"

/** Links an anime without episode metadata to another anime whose episode metadata the server uses instead. */
export type MediaMetadataParent = Received<{
    /** 0 if there is none. */
    id: number
    mediaId: number
    /** AniList ID of the other anime. */
    parentId: number
    /** Added to a special's number to get the number of the matching special of the other anime. */
    specialOffset: number
}>

export interface SaveMediaMetadataParentRequest {
    mediaId: number
    parentId: number
    specialOffset: number
}
