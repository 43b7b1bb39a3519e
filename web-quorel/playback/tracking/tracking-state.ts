import { atom } from "jotai"
import type { PlaybackManagerPlaylistState, ProgressTrackingState } from "@/core/records/progress-tracking"

// What the user watches in other applications. The media player on the server's machine reports its progress, but
// external players on this device don't.

export const progressTrackingOpenAtom = atom(false)
export const isProgressTrackedAtom = atom(false)
/**
 * Whether the server has reported the episode as watched. Can stay true after the player has closed, so that the user
 * can still update the list.
 */
export const isTrackedEpisodeCompletedAtom = atom(false)
export const progressTrackingStateAtom = atom<ProgressTrackingState | null>(null)
export const playbackManagerPlaylistAtom = atom<PlaybackManagerPlaylistState | null>(null)

/**
 * Set this after the user's anime list has been updated. The tracking button and dialog then disappear if the player
 * has already closed.
 */
export const noteProgressUpdatedAtom = atom(null, (get, set) => {
    if (!get(isProgressTrackedAtom)) set(isTrackedEpisodeCompletedAtom, false)
})

/** Set this when tracking stops after most of an episode was watched, to start the countdown to the next one. */
export const finishedEpisodeAtom = atom<ProgressTrackingState | null>(null)

export const manualTrackingOpenAtom = atom(false)
export const isTrackedManuallyAtom = atom(false)
export const manualTrackingStateAtom = atom<ProgressTrackingState | null>(null)

/** Fraction of an episode after which the user can mark it as watched, and the next episode can play. */
const MOSTLY_WATCHED = 0.7

export function isMostlyWatched(state: ProgressTrackingState | null): boolean {
    return (state?.completionPercentage ?? 0) > MOSTLY_WATCHED
}
