import type { AnilistListEntry } from "./anilist-collection"
import type { AnimeMedia } from "./anime-media"
import type { EntryType } from "./list-entry"
import type { MangaMedia } from "./manga"
import type { Received } from "./received"

/** A media saved for offline use, with its list entry as it was then. */
export type TrackedMediaItem = Received<{
    mediaId: number
    type: EntryType
    animeEntry: AnilistListEntry<AnimeMedia>
    mangaEntry: AnilistListEntry<MangaMedia>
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
