/** What a stream learns of the player that plays it. */
export interface PlaybackWatcher {
    /** Comes once. */
    onNearEnd?: () => void
    /** The player was closed, or plays something else. */
    onEnd?: () => void
}

/** Of the whole episode. */
export const NEAR_END = 0.8
