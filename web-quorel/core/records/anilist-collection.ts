import type { AnilistDate, AnimeMedia } from "./anime-media"
import type { ListStatus } from "./list-entry"
import type { MangaMedia } from "./manga"
import type { Received } from "./received"

export type AnilistListEntry<Media = AnimeMedia> = Received<{
    media: Media
    status: ListStatus
    /** Number of episodes watched or chapters read. */
    progress: number
    /** 0 to 100, where 0 means no score. */
    score: number
    repeat: number
    startedAt: AnilistDate
    completedAt: AnilistDate
    /** The unit of this timestamp isn't specified. Use it only for sorting. */
    createdAt: number
    /** The unit of this timestamp isn't specified. Use it only for sorting. */
    updatedAt: number
}>

export type AnilistList<Media = AnimeMedia> = Received<{
    name: string
    isCustomList: boolean
    status: ListStatus
    entries: (AnilistListEntry<Media> | null)[]
}>

/** The user's lists in AniList's format. An entry can be in a status list and in several custom lists. */
export type AnilistCollection<Media> = Received<{
    MediaListCollection: Received<{ lists: (AnilistList<Media> | null)[] }>
}>

export type AnilistAnimeCollection = AnilistCollection<AnimeMedia>

export type AnilistMangaCollection = AnilistCollection<MangaMedia>

/** Tag names of each anime or manga, by media ID. */
export type AnilistCollectionTags = { [mediaId: string]: string[] }
