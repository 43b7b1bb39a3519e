/** What the client reads of a work, as AniList describes it. */

export interface CalendarDate {
    year?: number
    month?: number
    day?: number
}

export type MediaStatus = "FINISHED" | "RELEASING" | "NOT_YET_RELEASED" | "CANCELLED" | "HIATUS"
export type MediaSeason = "WINTER" | "SPRING" | "SUMMER" | "FALL"
export type AnimeFormat = "TV" | "TV_SHORT" | "MOVIE" | "SPECIAL" | "OVA" | "ONA"
export type MangaFormat = "MANGA" | "NOVEL" | "ONE_SHOT"

interface Media {
    id: number
    idMal: number
    siteUrl: string
    status: MediaStatus
    isAdult: boolean
    countryOfOrigin: string
    meanScore?: number
    genres: string[]
    synonyms: string[]
    description: string
    title: { userPreferred: string; romaji: string; english: string; native: string }
    coverImage: { extraLarge: string; large: string; medium: string; color: string }
    bannerImage?: string
    startDate: CalendarDate
    endDate: CalendarDate
}

export interface AnimeMedia extends Media {
    type: "ANIME"
    format: AnimeFormat
    season: MediaSeason
    seasonYear: number
    /** Absent while nobody knows how long the work will run. */
    episodes?: number
    duration: number
    nextAiringEpisode?: { episode: number; airingAt: number; timeUntilAiring: number }
    trailer?: { id: string; site: string }
}

export interface MangaMedia extends Media {
    type: "MANGA"
    format: MangaFormat
    chapters?: number
    volumes?: number
}

export type ListStatus = "CURRENT" | "PLANNING" | "COMPLETED" | "PAUSED" | "DROPPED" | "REPEATING"

/** The user's own entry. Scores go from 0 (none) to 100. */
export interface ListEntry {
    status: ListStatus
    progress: number
    score: number
    repeat: number
    startedAt?: CalendarDate
    completedAt?: CalendarDate
    /** Unix seconds. */
    createdAt: number
    updatedAt: number
}
