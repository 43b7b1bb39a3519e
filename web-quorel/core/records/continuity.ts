import type { Received } from "./received"

/** Where the user stopped watching a media. */
export type ContinuityWatchHistoryItem = Received<{
    mediaId: number
    episodeNumber: number
    /** Seconds. */
    currentTime: number
    /** Seconds. */
    duration: number
    /** Date text. */
    timeUpdated: string
}>

export type ContinuityWatchHistory = { [mediaId: string]: ContinuityWatchHistoryItem }

export type ContinuityWatchHistoryItemReply = Received<{
    found: boolean
    item: ContinuityWatchHistoryItem
}>
