import type { AnilistListEntry } from "./anilist-collection"
import type { AnimeMedia } from "./anime-media"
import type { EntryListData, EntryType } from "./list-entry"
import type { MangaMedia } from "./manga"
import type { Received } from "./received"

/** The user's list data is either in `listData` or in the members of `AnilistListEntry`. */
export type OfflineListEntry<Media> = AnilistListEntry<Media> & Received<{ listData: EntryListData }>

/** An anime or manga saved for offline use, with the saved copy of its list entry. */
export type TrackedMediaItem = Received<{
    mediaId: number
    type: EntryType
    animeEntry: OfflineListEntry<AnimeMedia>
    mangaEntry: OfflineListEntry<MangaMedia>
}>

/** Anime and manga whose offline data the server still has to sync. Only the keys matter, not the values. */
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
