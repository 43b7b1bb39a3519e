import type { AnimeMedia } from "@/core/records/anime-media"

type Media = AnimeMedia | null | undefined

/**
 * Returns the number of aired episodes. Counts all episodes if no next one is scheduled. Returns 0 if the number is
 * unknown, and -1 if `media` is missing.
 */
export function getCurrentEpisodeCount(media: Media): number {
    if (!media) return -1
    const nextEpisode = media.nextAiringEpisode?.episode
    return nextEpisode ? nextEpisode - 1 : (media.episodes ?? 0)
}

/**
 * Returns the number of aired episodes that the user hasn't watched. Negative if the user has watched more episodes
 * than are known.
 */
export function getRemainingEpisodeCount(media: Media, progress?: number | null): number | undefined {
    return media ? getCurrentEpisodeCount(media) - (progress ?? 0) : undefined
}

export function isMovie(media: Media): boolean {
    return media?.format === "MOVIE"
}

export function isMovieOrSingleEpisode(media: Media): boolean {
    return isMovie(media) || media?.episodes === 1
}
