import {
    useClearAllChapterDownloadQueue,
    useGetMangaDownloadQueue,
    useResetErroredChapterDownloadQueue,
    useStartMangaDownloadQueue,
    useStopMangaDownloadQueue,
} from "@/core/api/manga-download"

/** The chapters that the server is to download, and what can be done with them. */
export function useMangaDownloadQueue() {
    const queue = useGetMangaDownloadQueue()
    const start = useStartMangaDownloadQueue()
    const stop = useStopMangaDownloadQueue()
    const reset = useResetErroredChapterDownloadQueue()
    const clear = useClearAllChapterDownloadQueue()
    return {
        request: queue,
        downloadQueue: queue.data ?? [],
        startDownloadQueue: () => start.mutate(),
        isStartingDownloadQueue: start.isPending,
        stopDownloadQueue: () => stop.mutate(),
        isStoppingDownloadQueue: stop.isPending,
        resetErroredChapters: () => reset.mutate(),
        isResettingErroredChapters: reset.isPending,
        clearDownloadQueue: () => clear.mutate(),
        isClearingDownloadQueue: clear.isPending,
    }
}
