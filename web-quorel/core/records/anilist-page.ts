import type { AnimeMedia, MediaFormat, MediaSeason, MediaStatus } from "./anime-media"
import type { Received } from "./received"

export type AnilistAiringSchedule = Received<{
    id: number
    episode: number
    /** Unix time in seconds. */
    airingAt: number
    /** Seconds. */
    timeUntilAiring: number
    media: AnimeMedia
}>

export type AnilistPage<Media = AnimeMedia> = Received<{
    Page: Received<{
        pageInfo: Received<{
            currentPage: number
            hasNextPage: boolean
        }>
        media: (Media | null)[]
        /** Returned instead of `media` if the request was for airing times. */
        airingSchedules: (AnilistAiringSchedule | null)[]
    }>
}>

interface AnilistListVariables {
    page?: number
    perPage?: number
    search?: string
    /** AniList sort order, such as "TRENDING_DESC". */
    sort?: string[]
    status?: MediaStatus[]
    format?: MediaFormat
    genres?: string[]
    tags?: string[]
    /** Lower limit for the score: a number from 1 to 9, not a percentage. */
    averageScore_greater?: number
    isAdult?: boolean
    countryOfOrigin?: string
}

export interface AnilistListAnimeVariables extends AnilistListVariables {
    season?: MediaSeason
    seasonYear?: number
}

export interface AnilistListMangaVariables extends AnilistListVariables {
    year?: number
}

export interface AnilistListRecentAiringAnimeVariables {
    page?: number
    perPage?: number
    /** Unix time in seconds. */
    airingAt_greater?: number
    /** Unix time in seconds. */
    airingAt_lesser?: number
    notYetAired?: boolean
    /** AniList sort order, such as "TIME". */
    sort?: string[]
}
