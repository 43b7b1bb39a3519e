/** Informs a stream about its playback, and lets it cancel a video that the player hasn't received yet. */
export interface PlaybackWatcher {
    /**
     * Aborted when the stream is stopped or replaced. A player that still waits for the video then doesn't receive it.
     */
    signal?: AbortSignal
    /** Called once, when the playback passes `NEAR_END`. */
    onNearEnd?: () => void
    /** Called when the player was closed or plays something else. */
    onEnd?: () => void
}

/** Share of an episode after which its end counts as near. */
export const NEAR_END = 0.8
