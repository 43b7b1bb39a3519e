import type { SampleAnime, SampleLibrary } from "../../library/sample-library"
import { weatherOn } from "../weather"

/** An episode that the user watched, and when. */
export interface Evening {
    anime: SampleAnime
    episode: number
    date: Date
    weather: ReturnType<typeof weatherOn>
}

const DAY = 86_400_000

/**
 * Estimates when an episode was watched. The list entry's last change counts as the time of the last episode, and
 * earlier episodes are assumed to be two days apart.
 */
export function eveningOf(anime: SampleAnime, episode: number): Evening {
    const { progress = 0, updatedAt } = anime.listEntry ?? {}
    const date = new Date(Number(updatedAt) * 1000 - (progress - episode) * 2 * DAY)
    return { anime, episode, date, weather: weatherOn(date) }
}

/** Returns the latest watched episodes, newest first, with at most one episode of each anime. */
export const lastEvenings = ({ anime }: SampleLibrary, count: number): Evening[] =>
    anime
        .filter(({ listEntry }) => listEntry?.progress)
        .map((each) => eveningOf(each, each.listEntry?.progress ?? 0))
        .sort((one, other) => other.date.getTime() - one.date.getTime())
        .slice(0, count)

export const nameDay = (date: Date) => date.toLocaleDateString("en", { weekday: "long", day: "numeric", month: "long" })
