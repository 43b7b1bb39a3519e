import type { TorrentFilePreview } from "../records/torrent"
import type {
    DeleteTorrentstreamBatchHistoryRequest,
    GetTorrentstreamTorrentFilePreviewsRequest,
    SaveTorrentstreamSettingsRequest,
    TorrentstreamBatchHistory,
    TorrentstreamSettings,
    TorrentstreamStartStreamRequest,
} from "../records/torrent-stream"
import type { PathValue } from "./endpoint-path"
import { API_ENDPOINTS } from "./endpoints"
import { mutation, type QueryOptions, query } from "./hook-factories"
import { toIdText, type Unfinished, useOperationQuery } from "./operation-query"
import { invalidate, success } from "./success-steps"

export const useGetTorrentstreamSettings = query(
    "TORRENTSTREAM",
    "GetTorrentstreamSettings",
).returns<TorrentstreamSettings>()

export const useSaveTorrentstreamSettings = mutation(
    "TORRENTSTREAM",
    "SaveTorrentstreamSettings",
).sends<SaveTorrentstreamSettingsRequest>({
    onSuccess: [invalidate("TORRENTSTREAM", "GetTorrentstreamSettings"), invalidate("STATUS", "GetStatus")],
})

export const useTorrentstreamStartStream = mutation(
    "TORRENTSTREAM",
    "TorrentstreamStartStream",
).sends<TorrentstreamStartStreamRequest>()

export const useTorrentstreamStopStream = mutation("TORRENTSTREAM", "TorrentstreamStopStream").sends({
    onSuccess: [success("Stream stopped")],
})

export const useTorrentstreamDropTorrent = mutation("TORRENTSTREAM", "TorrentstreamDropTorrent").sends({
    onSuccess: [success("Torrent dropped")],
})

export const useGetTorrentstreamTorrentFilePreviews = query("TORRENTSTREAM", "GetTorrentstreamTorrentFilePreviews")
    .sends<Unfinished<GetTorrentstreamTorrentFilePreviewsRequest>>()
    .returns<TorrentFilePreview[]>()

/** `tag` is the last part of the query's key. */
export function useGetTorrentstreamBatchHistory(
    mediaId: PathValue,
    tag = true,
    options?: QueryOptions<TorrentstreamBatchHistory>,
) {
    return useOperationQuery<TorrentstreamBatchHistory>(API_ENDPOINTS.TORRENTSTREAM.GetTorrentstreamBatchHistory, {
        ...options,
        data: { mediaId: Number(mediaId) },
        about: [toIdText(mediaId), tag],
    })
}

export const useDeleteTorrentstreamBatchHistory = mutation(
    "TORRENTSTREAM",
    "DeleteTorrentstreamBatchHistory",
).sends<DeleteTorrentstreamBatchHistoryRequest>({
    onSuccess: [invalidate("TORRENTSTREAM", "GetTorrentstreamBatchHistory")],
})
