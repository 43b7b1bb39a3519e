import type { MangaDownloadListItem, MangaDownloadQueueItem } from "../records/manga-download"
import { mutation, query } from "./hook-factories"
import { info, invalidate, success } from "./success-steps"

export const useGetMangaDownloadsList = query("MANGA_DOWNLOAD", "GetMangaDownloadsList").returns<
    MangaDownloadListItem[]
>()

export const useGetMangaDownloadQueue = query("MANGA_DOWNLOAD", "GetMangaDownloadQueue").returns<
    MangaDownloadQueueItem[]
>()

const refetchQueue = invalidate("MANGA_DOWNLOAD", "GetMangaDownloadQueue")

export const useStartMangaDownloadQueue = mutation("MANGA_DOWNLOAD", "StartMangaDownloadQueue").sends({
    onSuccess: [refetchQueue, info("Downloading chapters")],
})

export const useStopMangaDownloadQueue = mutation("MANGA_DOWNLOAD", "StopMangaDownloadQueue").sends({
    onSuccess: [refetchQueue, success("Download queue stopped")],
})

export const useClearAllChapterDownloadQueue = mutation("MANGA_DOWNLOAD", "ClearAllChapterDownloadQueue").sends({
    onSuccess: [refetchQueue, success("Download queue cleared")],
})

export const useResetErroredChapterDownloadQueue = mutation("MANGA_DOWNLOAD", "ResetErroredChapterDownloadQueue").sends(
    { onSuccess: [refetchQueue, success("Reset errored chapters")] },
)
