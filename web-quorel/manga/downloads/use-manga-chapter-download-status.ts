import { useMemo } from "react"
import type { MangaChapter } from "@/core/records/manga"
import type { MangaDownloadData } from "@/core/records/manga-download"
import { LOCAL_MANGA_PROVIDER } from "../preferences/default-manga-provider"

export type MangaChapterDownloadStatus = ReturnType<typeof useMangaChapterDownloadStatus>

/** What the server has of each chapter of a manga. */
export function useMangaChapterDownloadStatus(
    downloadData: MangaDownloadData | null | undefined,
    downloadDataLoading: boolean,
) {
    return useMemo(
        () => ({
            isChapterDownloaded: chapterLookup(downloadData?.downloaded),
            isChapterQueued: chapterLookup(downloadData?.queued),
            isChapterLocal: ({ provider }: MangaChapter) => provider === LOCAL_MANGA_PROVIDER,
            getProviderNumberOfDownloadedChapters: (provider: string) =>
                downloadData?.downloaded?.[provider]?.length ?? 0,
            /** Only then is it known what can be done with a chapter. */
            showActionButtons: !downloadDataLoading,
        }),
        [downloadData, downloadDataLoading],
    )
}

/** Ids repeat between providers. */
function chapterLookup(downloads: MangaDownloadData["downloaded"]) {
    const idsByProvider = new Map(
        Object.entries(downloads ?? {}).map(([provider, chapters]) => [
            provider,
            new Set(chapters?.map(({ chapterId }) => chapterId)),
        ]),
    )
    return ({ id, provider }: MangaChapter) => !!id && !!idsByProvider.get(provider ?? "")?.has(id)
}
