import { atom } from "jotai"
import type { PlaybackManagerPlaylistState, ProgressTrackingState } from "@/core/records/progress-tracking"

// What the user watches outside the client. The player on the server's machine reports how far it is; what was handed
// to an application of the device's own does not.

export const progressTrackingOpenAtom = atom(false)
export const isProgressTrackedAtom = atom(false)
/** Most of the episode has been watched, and the user's list doesn't have it yet. */
export const isTrackedEpisodeCompletedAtom = atom(false)
export const progressTrackingStateAtom = atom<ProgressTrackingState | null>(null)
export const playbackManagerPlaylistAtom = atom<PlaybackManagerPlaylistState | null>(null)

/** The user's list has the episode now. Once its player is closed, nothing more is to be done for it. */
export const noteProgressUpdatedAtom = atom(null, (get, set) => {
    if (!get(isProgressTrackedAtom)) set(isTrackedEpisodeCompletedAtom, false)
})

/** The episode whose player was closed late enough for the next one to follow. */
export const finishedEpisodeAtom = atom<ProgressTrackingState | null>(null)

export const manualTrackingOpenAtom = atom(false)
export const isTrackedManuallyAtom = atom(false)
export const manualTrackingStateAtom = atom<ProgressTrackingState | null>(null)

/** From here on an episode may count as watched, and the next one may follow. */
const MOSTLY_WATCHED = 0.7

export function isMostlyWatched(state: ProgressTrackingState | null): boolean {
    return (state?.completionPercentage ?? 0) > MOSTLY_WATCHED
}
