import type { MangaDownloadListItem } from "@/core/records/manga-download"

/** Over all providers. */
export function countDownloadedChapters({ downloadData }: MangaDownloadListItem): number {
    return Object.values(downloadData ?? {}).reduce((count, chapters) => count + (chapters?.length ?? 0), 0)
}

/** Those with the most chapters first, and of equal ones the lower id. */
export function sortDownloadedMedia(items: MangaDownloadListItem[]): MangaDownloadListItem[] {
    return items.toSorted(
        (one, other) =>
            countDownloadedChapters(other) - countDownloadedChapters(one) || (one.mediaId ?? 0) - (other.mediaId ?? 0),
    )
}
