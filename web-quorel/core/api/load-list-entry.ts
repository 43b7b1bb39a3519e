import type { AnimeEntry } from "../records/anime-entry"
import type { EntryListData, EntryType } from "../records/list-entry"
import type { MangaEntry } from "../records/manga"
import type { PathValue } from "./endpoint-path"
import { loadRecord } from "./load-record"

// The server has an entry of every media, also of one that is in no library and on no list.
const loadEntry = {
    anime: loadRecord("ANIME_ENTRIES", "GetAnimeEntry").returns<AnimeEntry>(),
    manga: loadRecord("MANGA", "GetMangaEntry").returns<MangaEntry>(),
}

/** The user's list entry as the server has it now. Null when the media is on no list. */
export async function loadListEntry(mediaId: PathValue, type: EntryType): Promise<EntryListData | null> {
    return (await loadEntry[type](mediaId))?.listData ?? null
}

/** Names it among the records that are changed one change after another. */
export const listEntryRecord = (mediaId: PathValue) => `list-entry/${mediaId}`
