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

/** The server then counts it in the user's lists, and need not tell of that. */
export function noteWatchedEpisode(): void {
    isEpisodeWatched = true
}

/** Cards and the next start read the position, and each playback moves it. */
export function refetchAfterPlayback(): void {
    const steps = isEpisodeWatched ? [...refetchPositions, ...refetchProgress] : refetchPositions
    isEpisodeWatched = false
    for (const refetch of steps) void refetch(undefined, undefined)
}
