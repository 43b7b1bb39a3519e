import type { AnimeMedia } from "@/core/records/anime-media"

/** Returns the number of released episodes, or else the total number. Undefined for movies. */
export function describeEpisodes({ format, nextAiringEpisode, episodes }: AnimeMedia): string | undefined {
    if (format === "MOVIE") return undefined
    if (nextAiringEpisode?.episode) {
        const released = nextAiringEpisode.episode - 1
        return `${released} episode${released === 1 ? "" : "s"} released`
    }
    return episodes ? `${episodes} total episode${episodes === 1 ? "" : "s"}` : undefined
}
