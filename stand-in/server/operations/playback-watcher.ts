/** What a stream and the player that plays it learn of each other. */
export interface PlaybackWatcher {
    /** The stream has been stopped or replaced: a player that still waits for the film hears nothing more. */
    signal?: AbortSignal
    /** Comes once. */
    onNearEnd?: () => void
    /** The player was closed, or plays something else. */
    onEnd?: () => void
}

/** Of the whole episode. */
export const NEAR_END = 0.8
