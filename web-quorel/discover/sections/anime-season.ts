import type { MediaSeason } from "@/core/records/anime-media"

const SEASONS = ["WINTER", "SPRING", "SUMMER", "FALL"] as const

export interface AnimeSeason {
    season: MediaSeason
    seasonYear: number
}

export function getSeason(date: Date): AnimeSeason {
    const quarter = Math.floor(date.getMonth() / 3) as 0 | 1 | 2 | 3
    return { season: SEASONS[quarter], seasonYear: date.getFullYear() }
}

export function getPreviousSeason(date: Date): AnimeSeason {
    return getSeason(new Date(date.getFullYear(), date.getMonth() - 3, 1))
}
