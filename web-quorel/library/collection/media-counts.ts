import type { AnimeMedia } from "@/core/records/anime-media"

type Media = AnimeMedia | null | undefined

/** Episodes aired so far; those of a finished anime are all of them. 0 while unknown, -1 without a media. */
export function getCurrentEpisodeCount(media: Media): number {
    if (!media) return -1
    const nextEpisode = media.nextAiringEpisode?.episode
    return nextEpisode ? nextEpisode - 1 : (media.episodes ?? 0)
}

/** Aired episodes that the user has yet to watch. Below 0 when more were watched than are known. */
export function getRemainingEpisodeCount(media: Media, progress?: number | null): number | undefined {
    return media ? getCurrentEpisodeCount(media) - (progress ?? 0) : undefined
}

export function isMovie(media: Media): boolean {
    return media?.format === "MOVIE"
}

export function isMovieOrSingleEpisode(media: Media): boolean {
    return isMovie(media) || media?.episodes === 1
}
