import type { Received } from "./received"

/** The episode that the user watches in a player outside the client. */
export type ProgressTrackingState = Received<{
    mediaId: number
    /** The progress number. */
    episodeNumber: number
    filename: string
    /** 0 to 1. */
    completionPercentage: number
    /** The server can play the next episode. */
    canPlayNext: boolean
    /** The user's list has this episode. */
    progressUpdated: boolean
    mediaTitle: string
    mediaCoverImage: string
    mediaTotalEpisodes: number
}>
