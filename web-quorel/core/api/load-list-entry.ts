import type { AnimeEntry } from "../records/anime-entry"
import type { EntryListData, EntryType } from "../records/list-entry"
import type { MangaEntry } from "../records/manga"
import type { PathValue } from "./endpoint-path"
import { loadRecord } from "./load-record"

// These also work for anime and manga that are in no library and on no list.
const loadEntry = {
    anime: loadRecord("ANIME_ENTRIES", "GetAnimeEntry").returns<AnimeEntry>(),
    manga: loadRecord("MANGA", "GetMangaEntry").returns<MangaEntry>(),
}

/** Loads the user's current list entry from the server. Null if the media isn't on any list. */
export async function loadListEntry(mediaId: PathValue, type: EntryType): Promise<EntryListData | null> {
    return (await loadEntry[type](mediaId))?.listData ?? null
}

/** Returns the name of a list entry for the `record` option of `useRecordChange`. */
export const listEntryRecord = (mediaId: PathValue) => `list-entry/${mediaId}`
