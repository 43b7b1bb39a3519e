import type { EntryType } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"
import type { SavedEntry, TrackedMediaItem } from "@/core/records/offline-sync"

/** A media with its list entry as both were when it was saved. */
export interface SavedMedia {
    mediaId: number
    entry: SavedEntry<MangaMedia>
}

/** What was saved without its media can't be shown. */
export function pickSavedMedia(items: TrackedMediaItem[], type: EntryType): SavedMedia[] {
    return items.flatMap((item) => {
        const entry = type === "anime" ? item.animeEntry : item.mangaEntry
        return item.type === type && item.mediaId && entry?.media ? [{ mediaId: item.mediaId, entry }] : []
    })
}
