import type { AnilistListEntry } from "./anilist-collection"
import type { AnimeMedia } from "./anime-media"
import type { EntryListData, EntryType } from "./list-entry"
import type { MangaMedia } from "./manga"
import type { Received } from "./received"

/** The list entry is in `listData`, or in the members that AniList gives it. */
export type SavedEntry<Media> = AnilistListEntry<Media> & Received<{ listData: EntryListData }>

/** A media saved for offline use, with its list entry as it was then. */
export type TrackedMediaItem = Received<{
    mediaId: number
    type: EntryType
    animeEntry: SavedEntry<AnimeMedia>
    mangaEntry: SavedEntry<MangaMedia>
}>

/** The media that wait to be saved. What is under an id says nothing, only that it is there. */
export type LocalSyncQueueState = Received<{
    animeTasks: { [mediaId: string]: unknown }
    mangaTasks: { [mediaId: string]: unknown }
}>

export interface LocalAddTrackedMediaRequest {
    media: { mediaId: number; type: EntryType }[]
}

export interface LocalRemoveTrackedMediaRequest {
    mediaId: number
    type: EntryType
}

export interface LocalSetHasLocalChangesRequest {
    updated: boolean
}

export interface SetOfflineModeRequest {
    enabled: boolean
}
