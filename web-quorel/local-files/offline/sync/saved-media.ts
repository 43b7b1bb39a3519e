import type { EntryType } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"
import type { OfflineListEntry, TrackedMediaItem } from "@/core/records/offline-sync"

/** The saved copy of an anime or manga and its list entry. */
export interface SavedMedia {
    mediaId: number
    entry: OfflineListEntry<MangaMedia>
}

/** Returns the saved items of one type. Items without media data are left out, because they can't be displayed. */
export function pickSavedMedia(items: TrackedMediaItem[], type: EntryType): SavedMedia[] {
    return items.flatMap((item) => {
        const entry = type === "anime" ? item.animeEntry : item.mangaEntry
        return item.type === type && item.mediaId && entry?.media ? [{ mediaId: item.mediaId, entry }] : []
    })
}
