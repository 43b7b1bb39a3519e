/*
 * Provides the hooks for the torrent stream's settings, start, stop, file previews and batch
 * history. Queries whose variables need a special cache key pass a function to `sends` that
 * returns the key's parts, while mutations pass the steps that follow a success. Dropping a
 * torrent is also tracked across components, through the key of its running mutation.
 */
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

/** If `isQuiet` is true, neither success nor failure shows a toast. */
export function useTorrentstreamStopStream({ isQuiet = false } = {}) {
    // The empty `onError` is what keeps a quiet stop silent when it fails. The other variant
    // passes no `onError`, which leaves failures to `useOperationMutation`.
    return useOperationMutation(
        API_ENDPOINTS.TORRENTSTREAM.TorrentstreamStopStream,
        isQuiet ? { onError: () => {} } : { onSuccess: [success("Stream stopped")] },
    )
}

export const useTorrentstreamDropTorrent = mutation("TORRENTSTREAM", "TorrentstreamDropTorrent").sends({
    onSuccess: [success("Torrent dropped")],
})

/** Returns whether a request to remove the streamed torrents is running, even if another component has sent it. */
export function useIsTorrentDropping(): boolean {
    // Counts the running mutations in the shared query client whose key starts with this one, so
    // the drop request has to run under the operation's `key`.
    return useIsMutating({ mutationKey: [API_ENDPOINTS.TORRENTSTREAM.TorrentstreamDropTorrent.key] }) > 0
}

/**
 * Of `media`, only the ID goes into the cache key. With the whole object, a value such as
 * `timeUntilAiring` changing from 60 to 0 would create a new entry and request the files again.
 */
export const useGetTorrentstreamTorrentFilePreviews = query("TORRENTSTREAM", "GetTorrentstreamTorrentFilePreviews")
    .sends<Unfinished<GetTorrentstreamTorrentFilePreviewsRequest>>(({ torrent, episodeNumber, media }) => [
        { torrent, episodeNumber, mediaId: media?.id },
    ])
    .returnsList<TorrentFilePreview>()

const useQueryBatchHistory = query("TORRENTSTREAM", "GetTorrentstreamBatchHistory")
    .sends<GetTorrentstreamBatchHistoryRequest>(({ mediaId }) => [mediaId, true])
    .returns<TorrentstreamBatchHistory>()

/** IDs from URLs are strings, but the server expects a number. */
export function useGetTorrentstreamBatchHistory(mediaId: PathValue, options?: QueryOptions<TorrentstreamBatchHistory>) {
    // "12" becomes 12 here. A missing ID becomes `NaN`, for which no request may be sent.
    return useQueryBatchHistory({ mediaId: Number(mediaId) }, options)
}

export const useDeleteTorrentstreamBatchHistory = mutation(
    "TORRENTSTREAM",
    "DeleteTorrentstreamBatchHistory",
).sends<DeleteTorrentstreamBatchHistoryRequest>({
    onSuccess: [invalidate("TORRENTSTREAM", "GetTorrentstreamBatchHistory")],
})
