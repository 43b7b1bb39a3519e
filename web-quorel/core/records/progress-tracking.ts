import type { Received } from "./received"

/** An episode that plays in an external media player, such as VLC. */
export type ProgressTrackingState = Received<{
    mediaId: number
    /** The episode's `progressNumber`, not its `episodeNumber`. */
    episodeNumber: number
    filename: string
    /** 0 to 1. */
    completionPercentage: number
    canPlayNext: boolean
    /** True once the list progress has been updated for this episode. */
    progressUpdated: boolean
    mediaTitle: string
    mediaCoverImage: string
    mediaTotalEpisodes: number
}>

/** Files that the media player on the server's machine plays one after another. */
export type PlaybackManagerPlaylistState = Received<{
    current: Received<{ name: string }>
    /** Absent if the current file is the last one. */
    next: Received<{ name: string; mediaImage: string }>
    /** Number of files after the current one. */
    remaining: number
}>
