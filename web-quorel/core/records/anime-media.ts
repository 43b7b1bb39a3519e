import type { Received } from "./received"

/** A date in AniList's format. Parts that AniList doesn't know are missing. Months start at 1. */
export type AnilistDate = Received<{
    year: number
    month: number
    day: number
}>

export type MediaType = "ANIME" | "MANGA"

export type MediaFormat =
    "TV" | "TV_SHORT" | "MOVIE" | "SPECIAL" | "OVA" | "ONA" | "MUSIC" | "MANGA" | "NOVEL" | "ONE_SHOT"

export type MediaStatus = "FINISHED" | "RELEASING" | "NOT_YET_RELEASED" | "CANCELLED" | "HIATUS"

export type MediaSeason = "WINTER" | "SPRING" | "SUMMER" | "FALL"

export type MediaTitle = Received<{
    userPreferred: string
    romaji: string
    english: string
}>

export type MediaCoverImage = Received<{
    extraLarge: string
    large: string
    medium: string
    /** In the form "#rrggbb". */
    color: string
}>

/** An anime or manga in AniList's format. `MangaMedia` adds the members that only manga have. */
export type AnimeMedia = Received<{
    /** AniList ID. IDs from 2147483648 on belong to media from custom source extensions. */
    id: number
    /** MyAnimeList ID. */
    idMal: number
    /**
     * URL of the web page about this anime or manga. For custom sources: "ext_custom_source_ID|END|URL", with the
     * extension's ID and the URL of the page at the source.
     */
    siteUrl: string
    type: MediaType
    format: MediaFormat
    status: MediaStatus
    season: MediaSeason
    seasonYear: number
    /** Absent or 0 if the total number is unknown. */
    episodes: number
    isAdult: boolean
    /** Two-letter country code, such as "JP". */
    countryOfOrigin: string
    /** Audience score, 0 to 100. */
    meanScore: number
    genres: string[]
    synonyms: string[]
    /** Can contain HTML. */
    description: string
    title: MediaTitle
    coverImage: MediaCoverImage
    bannerImage: string
    startDate: AnilistDate
    endDate: AnilistDate
    nextAiringEpisode: Received<{
        episode: number
        /** Unix time in seconds. */
        airingAt: number
        /** Seconds. */
        timeUntilAiring: number
    }>
    trailer: Received<{
        /** ID of the video on `site`. */
        id: string
        /** Defaults to "youtube". */
        site: string
    }>
}>
