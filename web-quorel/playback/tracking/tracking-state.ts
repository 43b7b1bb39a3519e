import { atom } from "jotai"
import type { PlaybackManagerPlaylistState, ProgressTrackingState } from "@/core/records/progress-tracking"

// What the user watches in other applications. The media player on the server's machine reports its progress, but
// external players on this device don't.

export const progressTrackingOpenAtom = atom(false)
export const isProgressTrackedAtom = atom(false)
/** True after the server has reported the episode as watched, until its player has closed and the list is updated. */
export const isTrackedEpisodeCompletedAtom = atom(false)
export const progressTrackingStateAtom = atom<ProgressTrackingState | null>(null)
export const playbackManagerPlaylistAtom = atom<PlaybackManagerPlaylistState | null>(null)

/**
 * Set this after the list was updated with the episode. If the player has already closed, its button and dialog
 * disappear.
 */
export const noteProgressUpdatedAtom = atom(null, (get, set) => {
    if (!get(isProgressTrackedAtom)) set(isTrackedEpisodeCompletedAtom, false)
})

/** Set when a player closes after most of its episode was watched, to start the countdown to the next episode. */
export const finishedEpisodeAtom = atom<ProgressTrackingState | null>(null)

export const manualTrackingOpenAtom = atom(false)
export const isTrackedManuallyAtom = atom(false)
export const manualTrackingStateAtom = atom<ProgressTrackingState | null>(null)

/** Fraction of an episode after which it can count as watched and the next one can play. */
const MOSTLY_WATCHED = 0.7

export function isMostlyWatched(state: ProgressTrackingState | null): boolean {
    return (state?.completionPercentage ?? 0) > MOSTLY_WATCHED
}
