import type { AnilistDate, AnimeMedia } from "./anime-media"
import type { ListStatus } from "./list-entry"
import type { MangaMedia } from "./manga"
import type { Received } from "./received"

export type AnilistListEntry<Media = AnimeMedia> = Received<{
    media: Media
    status: ListStatus
    /** Episodes watched or chapters read. */
    progress: number
    /** 0 to 100; 0 for none. */
    score: number
    repeat: number
    startedAt: AnilistDate
    completedAt: AnilistDate
    /** Only good for sorting: larger is later. */
    createdAt: number
    /** Only good for sorting: larger is later. */
    updatedAt: number
}>

export type AnilistList<Media = AnimeMedia> = Received<{
    name: string
    isCustomList: boolean
    status: ListStatus
    entries: (AnilistListEntry<Media> | null)[]
}>

/** The user's lists as AniList sends them. A media may be in a status list and in custom lists. */
export type AnilistCollection<Media> = Received<{
    MediaListCollection: Received<{ lists: (AnilistList<Media> | null)[] }>
}>

export type AnilistAnimeCollection = AnilistCollection<AnimeMedia>

export type AnilistMangaCollection = AnilistCollection<MangaMedia>

/** The names of each media's tags. */
export type AnilistCollectionTags = { [mediaId: string]: string[] }
