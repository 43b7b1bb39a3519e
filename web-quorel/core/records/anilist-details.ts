import type { AnimeMedia, MediaFormat, MediaSeason } from "./anime-media"
import type { OpenUnion, Received } from "./received"

export type MediaRanking = Received<{
    rank: number
    type: "RATED" | "POPULAR"
    allTime: boolean
    season: MediaSeason
    year: number
    format: MediaFormat
}>

export type MediaRelationType = OpenUnion<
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
    /** Can also be a manga, despite the name `AnimeMedia`. */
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

/** Details in AniList's format that are requested separately from the anime or manga itself. */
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
        /** The interface shows only the first studio. */
        studios: Received<{ nodes: Received<{ id: number; name: string }>[] }>
    }>

export type AnilistStudioDetails = Received<{
    Studio: Received<{
        media: Received<{ nodes: AnimeMedia[] }>
    }>
}>
