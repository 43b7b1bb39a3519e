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

/** The files that the server's media player plays one after the other. */
export type PlaybackManagerPlaylistState = Received<{
    current: Received<{ name: string }>
    /** Absent after the last one. */
    next: Received<{ name: string; mediaImage: string }>
    /** How many come after the current one. */
    remaining: number
}>
