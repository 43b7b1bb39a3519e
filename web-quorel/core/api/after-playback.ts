import { invalidate } from "./success-steps"

const refetchPositions = [
    invalidate("CONTINUITY", "GetContinuityWatchHistory"),
    invalidate("CONTINUITY", "GetContinuityWatchHistoryItem"),
]

const refetchProgress = [
    invalidate("ANIME_ENTRIES", "GetAnimeEntry"),
    invalidate("ANIME_COLLECTION", "GetLibraryCollection"),
    invalidate("ANILIST", "GetAnimeCollection"),
]

let isEpisodeWatched = false

/**
 * Call this when an episode counts as watched. `refetchAfterPlayback` then also refetches the user's lists, which the
 * server may update without sending an event.
 */
export function noteWatchedEpisode(): void {
    isEpisodeWatched = true
}

/**
 * Refetches the saved playback positions. If an episode has been watched since the last call, also refetches the user's
 * lists.
 */
export function refetchAfterPlayback(): void {
    const steps = isEpisodeWatched ? [...refetchPositions, ...refetchProgress] : refetchPositions
    isEpisodeWatched = false
    for (const refetch of steps) void refetch(undefined, undefined)
}
