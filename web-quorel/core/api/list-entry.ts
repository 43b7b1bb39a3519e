import type { EntryType } from "../records/list-entry"
import { useGetAnimeEntry } from "./anime-entries"
import { useGetMangaEntry } from "./manga"

/** The entry of a media, for the editor of its list entry. */
export function useGetEditedEntry(mediaId: number, type: EntryType) {
    const anime = useGetAnimeEntry(mediaId, { startsAnew: true, enabled: type === "anime" })
    const manga = useGetMangaEntry(mediaId, { startsAnew: true, enabled: type === "manga" })
    return type === "anime" ? anime : manga
}
