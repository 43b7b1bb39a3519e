import type { AnimeMedia, MediaFormat, MediaSeason } from "./anime-media"
import type { OrOther, Received } from "./received"

export type MediaRanking = Received<{
    rank: number
    type: "RATED" | "POPULAR"
    allTime: boolean
    season: MediaSeason
    year: number
    format: MediaFormat
}>

/** How a media stands to another one. */
export type MediaRelationType = OrOther<
    | "ADAPTATION"
    | "ALTERNATIVE"
    | "CHARACTER"
    | "COMPILATION"
    | "CONTAINS"
    | "OTHER"
    | "PARENT"
    | "PREQUEL"
    | "SEQUEL"
    | "SIDE_STORY"
    | "SOURCE"
    | "SPIN_OFF"
    | "SUMMARY"
>

export type MediaRelationEdge = Received<{
    relationType: MediaRelationType
    /** Anime or manga, as its `type` says. */
    node: AnimeMedia
}>

export type MediaCharacterEdge = Received<{
    role: "MAIN" | "SUPPORTING" | "BACKGROUND"
    node: Received<{
        id: number
        name: Received<{ full: string }>
        image: Received<{ large: string }>
        age: string
        isFavourite: boolean
        siteUrl: string
    }>
}>

/** What AniList tells of a media beyond the media itself. */
export type AnilistMediaDetails<Media> = Received<{
    relations: Received<{ edges: MediaRelationEdge[] }>
    recommendations: Received<{
        edges: Received<{ node: Received<{ mediaRecommendation: Media }> }>[]
    }>
    characters: Received<{ edges: MediaCharacterEdge[] }>
    genres: string[]
    rankings: MediaRanking[]
}>

export type AnilistAnimeDetails = AnilistMediaDetails<AnimeMedia> &
    Received<{
        /** The first one is the studio that is shown. */
        studios: Received<{ nodes: Received<{ id: number; name: string }>[] }>
    }>

export type AnilistStudioDetails = Received<{
    Studio: Received<{
        media: Received<{ nodes: AnimeMedia[] }>
    }>
}>
