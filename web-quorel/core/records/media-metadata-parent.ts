import type { Received } from "./received"

/** The anime whose episode metadata the server uses for a media that has none of its own. */
export type MediaMetadataParent = Received<{
    /** 0 when there is none. */
    id: number
    mediaId: number
    /** AniList's id of that anime. */
    parentId: number
    /** Added to the number of a special to find it at the parent. */
    specialOffset: number
}>

export interface SaveMediaMetadataParentRequest {
    mediaId: number
    parentId: number
    specialOffset: number
}
