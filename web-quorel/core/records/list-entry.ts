import type { AnilistDate } from "./anime-media"
import type { Received } from "./received"

export type ListStatus = "CURRENT" | "PLANNING" | "COMPLETED" | "PAUSED" | "DROPPED" | "REPEATING"

/** Media type in the server's own requests and records. Records from AniList use the uppercase `MediaType`. */
export type EntryType = "anime" | "manga"

/** The user's list entry for an anime or manga, in the server's own format. */
export type EntryListData = Received<{
    status: ListStatus
    /** Number of episodes watched or chapters read. */
    progress: number
    /** 0 to 100, where 0 means no score. */
    score: number
    /** Number of rewatches or rereads. */
    repeat: number
    startedAt: string
    completedAt: string
    /** The unit of this timestamp isn't specified. Use it only for sorting. */
    createdAt: number
    /** The unit of this timestamp isn't specified. Use it only for sorting. */
    updatedAt: number
}>

export interface EditAnilistListEntryRequest {
    mediaId: number
    status: ListStatus
    /** 0 to 100, where 0 means no score. */
    score: number
    progress: number
    startedAt?: AnilistDate
    completedAt?: AnilistDate
    type: EntryType
}

export interface DeleteAnilistListEntryRequest {
    mediaId: number
    type: EntryType
}
