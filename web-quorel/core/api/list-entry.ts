import type { AnimeEntry } from "../records/anime-entry"
import type { EntryListData, EntryType } from "../records/list-entry"
import type { MangaEntry } from "../records/manga"
import { useGetAnimeEntry } from "./anime-entries"
import { loadRecord } from "./load-record"
import { useGetMangaEntry } from "./manga"

// The server has an entry of every media, also of one that is in no library and on no list.
const loadEntry = {
    anime: loadRecord("ANIME_ENTRIES", "GetAnimeEntry").returns<AnimeEntry>(),
    manga: loadRecord("MANGA", "GetMangaEntry").returns<MangaEntry>(),
}

/** The user's list entry as the server has it now. Null when the media is on no list. */
export async function loadListEntry(mediaId: number, type: EntryType): Promise<EntryListData | null> {
    return (await loadEntry[type](mediaId))?.listData ?? null
}

/** The entry of a media, for the editor of its list entry. */
export function useGetEditedEntry(mediaId: number, type: EntryType) {
    const anime = useGetAnimeEntry(mediaId, { startsAnew: true, enabled: type === "anime" })
    const manga = useGetMangaEntry(mediaId, { startsAnew: true, enabled: type === "manga" })
    return type === "anime" ? anime : manga
}
