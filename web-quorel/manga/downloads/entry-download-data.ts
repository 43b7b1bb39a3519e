import { atom, useAtomValue, useSetAtom } from "jotai"
import { useEffect } from "react"
import {
    useDownloadMangaChapters,
    useGetMangaDownloadData,
    useStartMangaDownloadQueue,
} from "@/core/api/manga-download"
import { toast } from "@/core/browser/toast"
import type { MangaChapter } from "@/core/records/manga"
import type { MangaDownloadData } from "@/core/records/manga-download"
import { useSelectedMangaProvider } from "../preferences/use-selected-manga-provider"

/** Downloaded and queued chapters of the manga whose page was last opened. */
export const mangaEntryDownloadDataAtom = atom<MangaDownloadData>()

/** A chapter that the server has downloaded or queued. */
export interface MangaEntryDownloadedChapter {
    provider: string
    chapterId: string
    chapterNumber: string
    queued: boolean
    downloaded: boolean
}

const downloadedChaptersAtom = atom((get) => listDownloadedChapters(get(mangaEntryDownloadDataAtom)))

/** Loads a manga's downloaded and queued chapters, and also stores them in `mangaEntryDownloadDataAtom`. */
export function useMangaEntryDownloadData(mediaId: number | string | null | undefined) {
    const { data, isLoading, error } = useGetMangaDownloadData({ mediaId: Number(mediaId) || undefined })
    const setDownloadData = useSetAtom(mangaEntryDownloadDataAtom)
    useEffect(() => setDownloadData(data ?? undefined), [data, setDownloadData])
    return { downloadData: data, downloadDataLoading: isLoading, downloadDataError: error }
}

export const useMangaEntryDownloadedChapters = () => useAtomValue(downloadedChaptersAtom)

function listDownloadedChapters(data: MangaDownloadData | undefined): MangaEntryDownloadedChapter[] {
    const list = (chapters: MangaDownloadData["queued"], queued: boolean) =>
        Object.entries(chapters ?? {}).flatMap(([provider, references]) =>
            (references ?? []).map(({ chapterId, chapterNumber }) => ({
                provider,
                chapterId: chapterId ?? "",
                chapterNumber: chapterNumber ?? "",
                queued,
                downloaded: !queued,
            })),
        )
    return [...list(data?.downloaded, false), ...list(data?.queued, true)]
}

/** Provides a function that adds chapters from the manga's selected provider to the download queue. */
export function useDownloadSelectedMangaChapters(mediaId: number | null | undefined) {
    const { selectedProvider } = useSelectedMangaProvider(mediaId)
    const { mutateAsync, isPending } = useDownloadMangaChapters(mediaId, selectedProvider)
    const { mutate: startQueue } = useStartMangaDownloadQueue()
    const tellOfQueue = () =>
        toast.success("Chapters added to download queue", { action: { label: "Start", onClick: () => startQueue() } })
    return {
        isSendingDownloadRequest: isPending,
        downloadChapters: (chapters: MangaChapter[]) => {
            if (!selectedProvider || !mediaId) return
            // Use `mutateAsync`, because callbacks of `mutate` don't run after the user has left the manga's page.
            void mutateAsync({
                mediaId,
                provider: selectedProvider,
                chapterIds: chapters.flatMap(({ id }) => id ?? []),
                startNow: false,
            }).then(tellOfQueue, () => {})
        },
    }
}
