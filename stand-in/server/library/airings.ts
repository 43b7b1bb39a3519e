/*
 * Works out when the episodes of weekly anime air: it finds the time of episode 1, then lists the
 * episodes, a week apart, that fall within a span.
 */
import type { SampleAnime } from "./sample-library"

export interface Airing {
    anime: SampleAnime
    episode: number
    /** Unix time in seconds. */
    airingAt: number
}

const WEEK = 7 * 86_400

/** Returns the airings between two Unix times, earliest first. */
export function airingsBetween(anime: SampleAnime[], from: number, to: number): Airing[] {
    const airings = anime.flatMap((each) => {
        const first = firstAiring(each)
        const last = each.media.episodes ?? each.media.nextAiringEpisode?.episode ?? 0
        // Rounds up here and down for the end, so that both bounds are inclusive. With `from` ten
        // days after episode 1, ceil(10 / 7) + 1 gives episode 3, which airs on day 14.
        const begin = Math.max(1, Math.ceil((from - first) / WEEK) + 1)
        const end = Math.min(last, Math.floor((to - first) / WEEK) + 1)
        return Array.from({ length: Math.max(0, end - begin + 1) }, (_, index) => ({
            anime: each,
            episode: begin + index,
            airingAt: first + (begin + index - 1) * WEEK,
        }))
    })
    return airings.sort((one, other) => one.airingAt - other.airingAt)
}

function firstAiring({ media: { nextAiringEpisode, startDate } }: SampleAnime): number {
    // If episode 4 is next, episode 1 aired three weeks before it.
    if (nextAiringEpisode) return nextAiringEpisode.airingAt - (nextAiringEpisode.episode - 1) * WEEK
    return Date.UTC(startDate.year, startDate.month - 1, startDate.day, 14, 30) / 1000
}
