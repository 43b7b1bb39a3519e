import type { AnilistDate } from "./anime-media"
import type { Received } from "./received"

export type ListStatus = "CURRENT" | "PLANNING" | "COMPLETED" | "PAUSED" | "DROPPED" | "REPEATING"

/** How the server's requests and own records name the two kinds of media. */
export type EntryType = "anime" | "manga"

/** The user's AniList list entry of one media, as the server condenses it. */
export type EntryListData = Received<{
    status: ListStatus
    /** Episodes watched or chapters read. */
    progress: number
    /** 0 to 100; 0 for none. */
    score: number
    /** How often the media was watched or read again. */
    repeat: number
    /** Date text. */
    startedAt: string
    /** Date text. */
    completedAt: string
    /** Only good for sorting: larger is later. */
    createdAt: number
    /** Only good for sorting: larger is later. */
    updatedAt: number
}>

export interface EditAnilistListEntryRequest {
    mediaId: number
    status: ListStatus
    /** 0 to 100; 0 for none. */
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
