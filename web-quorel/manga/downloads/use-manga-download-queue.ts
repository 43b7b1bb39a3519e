import {
    useClearAllChapterDownloadQueue,
    useGetMangaDownloadQueue,
    useResetErroredChapterDownloadQueue,
    useStartMangaDownloadQueue,
    useStopMangaDownloadQueue,
} from "@/core/api/manga-download"

/** Returns the server's chapter download queue and functions to control it. */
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
