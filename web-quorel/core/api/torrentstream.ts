import { useIsMutating } from "@tanstack/react-query"
import type { TorrentFilePreview } from "../records/torrent"
import type {
    DeleteTorrentstreamBatchHistoryRequest,
    GetTorrentstreamBatchHistoryRequest,
    GetTorrentstreamTorrentFilePreviewsRequest,
    TorrentstreamBatchHistory,
    TorrentstreamSettings,
    TorrentstreamStartStreamRequest,
} from "../records/torrent-stream"
import type { PathValue } from "./endpoint-path"
import { API_ENDPOINTS } from "./endpoints"
import { mutation, type QueryOptions, query, type Unfinished } from "./hook-factories"
import { useOperationMutation } from "./operation-mutation"
import { invalidate, success } from "./success-steps"

export const useGetTorrentstreamSettings = query(
    "TORRENTSTREAM",
    "GetTorrentstreamSettings",
).returns<TorrentstreamSettings>()

export const useTorrentstreamStartStream = mutation(
    "TORRENTSTREAM",
    "TorrentstreamStartStream",
).sends<TorrentstreamStartStreamRequest>()

/** Quietly: the user hears neither of success nor of failure. */
export function useTorrentstreamStopStream({ isQuiet = false } = {}) {
    return useOperationMutation(
        API_ENDPOINTS.TORRENTSTREAM.TorrentstreamStopStream,
        isQuiet ? { onError: () => {} } : { onSuccess: [success("Stream stopped")] },
    )
}

export const useTorrentstreamDropTorrent = mutation("TORRENTSTREAM", "TorrentstreamDropTorrent").sends({
    onSuccess: [success("Torrent dropped")],
})

/** Whether an answer is awaited, wherever on the page it was asked for. */
export function useIsTorrentDropping(): boolean {
    return useIsMutating({ mutationKey: [API_ENDPOINTS.TORRENTSTREAM.TorrentstreamDropTorrent.key] }) > 0
}

export const useGetTorrentstreamTorrentFilePreviews = query("TORRENTSTREAM", "GetTorrentstreamTorrentFilePreviews")
    .sends<Unfinished<GetTorrentstreamTorrentFilePreviewsRequest>>(({ torrent, episodeNumber, media }) => [
        { torrent, episodeNumber, mediaId: media?.id },
    ])
    .returnsList<TorrentFilePreview>()

const useQueryBatchHistory = query("TORRENTSTREAM", "GetTorrentstreamBatchHistory")
    .sends<GetTorrentstreamBatchHistoryRequest>(({ mediaId }) => [mediaId, true])
    .returns<TorrentstreamBatchHistory>()

/** An address holds the id as text, the server wants the number. */
export function useGetTorrentstreamBatchHistory(mediaId: PathValue, options?: QueryOptions<TorrentstreamBatchHistory>) {
    return useQueryBatchHistory({ mediaId: Number(mediaId) }, options)
}

export const useDeleteTorrentstreamBatchHistory = mutation(
    "TORRENTSTREAM",
    "DeleteTorrentstreamBatchHistory",
).sends<DeleteTorrentstreamBatchHistoryRequest>({
    onSuccess: [invalidate("TORRENTSTREAM", "GetTorrentstreamBatchHistory")],
})
