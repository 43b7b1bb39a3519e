import type { MangaDownloadListItem } from "@/core/records/manga-download"

/** Counts a manga's downloaded chapters from all providers. */
export function countDownloadedChapters({ downloadData }: MangaDownloadListItem): number {
    return Object.values(downloadData ?? {}).reduce((count, chapters) => count + (chapters?.length ?? 0), 0)
}

/** Sorts by number of chapters, highest first, then by media ID. */
export function sortDownloadedMedia(items: MangaDownloadListItem[]): MangaDownloadListItem[] {
    return items.toSorted(
        (one, other) =>
            countDownloadedChapters(other) - countDownloadedChapters(one) || (one.mediaId ?? 0) - (other.mediaId ?? 0),
    )
}
