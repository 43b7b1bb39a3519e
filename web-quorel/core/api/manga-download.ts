import type {
    DeleteMangaDownloadedChaptersRequest,
    DownloadMangaChaptersRequest,
    MangaDownloadData,
    MangaDownloadListItem,
    MangaDownloadQueueItem,
} from "../records/manga-download"
import type { PathValue } from "./endpoint-path"
import { API_ENDPOINTS } from "./endpoints"
import { mutation, query, type Unfinished } from "./hook-factories"
import { useOperationMutation } from "./operation-mutation"
import { info, inOrder, invalidate, success } from "./success-steps"

export const useGetMangaDownloadsList = query(
    "MANGA_DOWNLOAD",
    "GetMangaDownloadsList",
).returnsList<MangaDownloadListItem>()

export const useGetMangaDownloadQueue = query(
    "MANGA_DOWNLOAD",
    "GetMangaDownloadQueue",
).returnsList<MangaDownloadQueueItem>()

const refetchDownloadData = invalidate("MANGA_DOWNLOAD", "GetMangaDownloadData")

/** Also refetches the download data, because a manga's page marks chapters that are in the queue. */
const refetchQueue = inOrder(invalidate("MANGA_DOWNLOAD", "GetMangaDownloadQueue"), refetchDownloadData)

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

export const useGetMangaDownloadData = query("MANGA_DOWNLOAD", "GetMangaDownloadData")
    .sends<Unfinished<{ mediaId: number }>>(({ mediaId }) => [mediaId])
    .returns<MangaDownloadData>()

export function useDownloadMangaChapters(mediaId: PathValue, provider: string | null | undefined) {
    return useOperationMutation<unknown, DownloadMangaChaptersRequest>(
        API_ENDPOINTS.MANGA_DOWNLOAD.DownloadMangaChapters,
        { about: [String(mediaId ?? ""), provider], refetches: [refetchQueue] },
    )
}

export function useDeleteMangaDownloadedChapters(mediaId: PathValue, provider: string | null | undefined) {
    return useOperationMutation<unknown, DeleteMangaDownloadedChaptersRequest>(
        API_ENDPOINTS.MANGA_DOWNLOAD.DeleteMangaDownloadedChapters,
        {
            about: [String(mediaId ?? ""), provider],
            onSuccess: [success("Chapters deleted")],
            refetches: [refetchDownloadData],
        },
    )
}
