import type { AnimeMedia } from "@/core/records/anime-media"

/**
 * Returns a string such as "3 episodes released" or "12 total episodes". Undefined for movies, or if the number is
 * unknown.
 */
export function describeEpisodes({ format, nextAiringEpisode, episodes }: AnimeMedia): string | undefined {
    if (format === "MOVIE") return undefined
    if (nextAiringEpisode?.episode) {
        const released = nextAiringEpisode.episode - 1
        return `${released} episode${released === 1 ? "" : "s"} released`
    }
    return episodes ? `${episodes} total episode${episodes === 1 ? "" : "s"}` : undefined
}
