import { useMemo } from "react"
import type { MangaChapter } from "@/core/records/manga"
import type { MangaDownloadData } from "@/core/records/manga-download"
import { LOCAL_MANGA_PROVIDER } from "../preferences/default-manga-provider"

export type MangaChapterDownloadStatus = ReturnType<typeof useMangaChapterDownloadStatus>

/** Returns functions that look up whether a manga's chapters are downloaded or queued. */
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
            /** False while the download data loads, because it isn't known yet which chapters can be downloaded. */
            showActionButtons: !downloadDataLoading,
        }),
        [downloadData, downloadDataLoading],
    )
}

/** Returns a function that looks up a chapter by provider and ID, because two providers may use the same ID. */
function chapterLookup(downloads: MangaDownloadData["downloaded"]) {
    const idsByProvider = new Map(
        Object.entries(downloads ?? {}).map(([provider, chapters]) => [
            provider,
            new Set(chapters?.map(({ chapterId }) => chapterId)),
        ]),
    )
    return ({ id, provider }: MangaChapter) => !!id && !!idsByProvider.get(provider ?? "")?.has(id)
}
