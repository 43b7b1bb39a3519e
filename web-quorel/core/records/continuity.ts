import type { Received } from "./received"

/** Where the user stopped watching an anime. */
export type ContinuityWatchHistoryItem = Received<{
    mediaId: number
    episodeNumber: number
    /** Seconds. */
    currentTime: number
    /** Seconds. */
    duration: number
    timeUpdated: string
}>

export type ContinuityWatchHistory = { [mediaId: string]: ContinuityWatchHistoryItem }

export type ContinuityWatchHistoryItemReply = Received<{
    found: boolean
    item: ContinuityWatchHistoryItem
}>
