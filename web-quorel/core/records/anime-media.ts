import type { Received } from "./received"

/** A calendar date, of which AniList may know the year or the month only. Months count from 1. */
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
    /** "#rrggbb" */
    color: string
}>

/** A work as AniList describes it. The media of manga records has the same members and a few more. */
export type AnimeMedia = Received<{
    /** AniList's id; from 2147483648 on, the media comes from a custom source extension. */
    id: number
    /** MyAnimeList's id. */
    idMal: number
    /**
     * The media's web page. For a custom source: "ext_custom_source_", the extension's id, "|END|", then the page at
     * that source.
     */
    siteUrl: string
    type: MediaType
    format: MediaFormat
    status: MediaStatus
    season: MediaSeason
    seasonYear: number
    /** Absent or 0 while nobody knows how many there will be. */
    episodes: number
    isAdult: boolean
    /** Two letters, such as "JP". */
    countryOfOrigin: string
    /** The audience's score, 0 to 100. */
    meanScore: number
    genres: string[]
    synonyms: string[]
    /** May hold HTML. */
    description: string
    title: MediaTitle
    coverImage: MediaCoverImage
    bannerImage: string
    startDate: AnilistDate
    endDate: AnilistDate
    nextAiringEpisode: Received<{
        episode: number
        /** Unix seconds. */
        airingAt: number
        /** Seconds. */
        timeUntilAiring: number
    }>
    trailer: Received<{
        /** The video's id at the site. */
        id: string
        /** "youtube" when absent. */
        site: string
    }>
}>
