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

/** Of the manga on screen. */
export const mangaEntryDownloadDataAtom = atom<MangaDownloadData>()

/** A chapter that the server has downloaded, or is to download. */
export interface MangaEntryDownloadedChapter {
    provider: string
    chapterId: string
    chapterNumber: string
    queued: boolean
    downloaded: boolean
}

const downloadedChaptersAtom = atom((get) => listDownloadedChapters(get(mangaEntryDownloadDataAtom)))

/** Loads what the server has of a manga's chapters, for all that its page shows. */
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

/** Queues chapters of the source that the user reads the manga from. */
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
            // Not by `mutate`: the user may have left the manga's page by then.
            void mutateAsync({
                mediaId,
                provider: selectedProvider,
                chapterIds: chapters.flatMap(({ id }) => id ?? []),
                startNow: false,
            }).then(tellOfQueue, () => {})
        },
    }
}
