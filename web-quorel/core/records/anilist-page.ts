import type { AnimeMedia, MediaFormat, MediaSeason, MediaStatus } from "./anime-media"
import type { Received } from "./received"

export type AnilistAiringSchedule = Received<{
    id: number
    episode: number
    /** Unix seconds. */
    airingAt: number
    /** Seconds; negative once aired. */
    timeUntilAiring: number
    media: AnimeMedia
}>

/** One page of an AniList search. */
export type AnilistPage<Media = AnimeMedia> = Received<{
    Page: Received<{
        pageInfo: Received<{
            currentPage: number
            hasNextPage: boolean
        }>
        media: (Media | null)[]
        /** In place of `media` when airings were asked for. */
        airingSchedules: (AnilistAiringSchedule | null)[]
    }>
}>

interface AnilistListVariables {
    page?: number
    perPage?: number
    search?: string
    /** AniList's names, such as "TRENDING_DESC". */
    sort?: string[]
    status?: MediaStatus[]
    format?: MediaFormat
    genres?: string[]
    tags?: string[]
    /** 1 to 9, in tens. */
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
    /** Unix seconds. */
    airingAt_greater?: number
    /** Unix seconds. */
    airingAt_lesser?: number
    notYetAired?: boolean
    /** AniList's names, such as "TIME". */
    sort?: string[]
}
