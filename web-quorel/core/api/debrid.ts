/*
 * Provides the query and mutation hooks for debrid settings, torrents and streams. The mutations
 * that add, download, cancel or delete a torrent all end by refetching the torrent list, whereas
 * those that start or cancel a stream leave the list alone. Success steps run in array order, so a
 * toast appears before the refetch.
 */
import type {
    DebridAddTorrentsRequest,
    DebridCancelDownloadRequest,
    DebridCancelStreamRequest,
    DebridDeleteTorrentRequest,
    DebridDownloadTorrentRequest,
    DebridGetTorrentFilePreviewsRequest,
    DebridSettings,
    DebridStartStreamRequest,
    DebridTorrentItem,
    DummyDebridSettings,
} from "../records/debrid"
import type { TorrentFilePreview } from "../records/torrent"
import { getTorrentId } from "../state/torrent-id"
import { API_ENDPOINTS } from "./endpoints"
import { mutation, query, type Unfinished } from "./hook-factories"
import { useOperationMutation } from "./operation-mutation"
import { info, invalidate, success } from "./success-steps"

export const useGetDebridSettings = query("DEBRID", "GetDebridSettings").returns<DebridSettings>()

export const useGetDummyDebridSettings = query("DEBRID", "GetDummyDebridSettings").returns<DummyDebridSettings>()

export const useDebridGetTorrents = query("DEBRID", "DebridGetTorrents").returnsList<DebridTorrentItem>({ retry: 3 })

/**
 * One step shared by four mutations. It must name the same operation as `useDebridGetTorrents`, or
 * the list would stay outdated after a change.
 */
const refetchTorrents = invalidate("DEBRID", "DebridGetTorrents")

/**
 * The callback runs only after a successful request, before the toast and the refetch.
 */
export function useDebridAddTorrents(callback?: () => void) {
    return useOperationMutation<unknown, DebridAddTorrentsRequest>(API_ENDPOINTS.DEBRID.DebridAddTorrents, {
        onSuccess: [() => callback?.(), success("Torrent added"), refetchTorrents],
    })
}

export const useDebridDownloadTorrent = mutation("DEBRID", "DebridDownloadTorrent").sends<DebridDownloadTorrentRequest>(
    { onSuccess: [info("Download started"), refetchTorrents] },
)

export const useDebridCancelDownload = mutation("DEBRID", "DebridCancelDownload").sends<DebridCancelDownloadRequest>({
    onSuccess: [info("Download cancelled"), refetchTorrents],
})

export const useDebridDeleteTorrent = mutation("DEBRID", "DebridDeleteTorrent").sends<DebridDeleteTorrentRequest>({
    onSuccess: [success("Torrent deleted"), refetchTorrents],
})

/** The episode isn't part of the cache key, because it only affects which files are marked as `isLikely`. */
export const useDebridGetTorrentFilePreviews = query("DEBRID", "DebridGetTorrentFilePreviews")
    .sends<Unfinished<DebridGetTorrentFilePreviewsRequest>>(({ torrent }) => [getTorrentId(torrent)])
    .returnsList<TorrentFilePreview>({ gcTime: 0 })

export const useDebridStartStream = mutation("DEBRID", "DebridStartStream").sends<DebridStartStreamRequest>()

/** If `isQuiet` is true, neither success nor failure shows a toast. */
export function useDebridCancelStream({ isQuiet = false } = {}) {
    // The empty `onError` replaces the default error toast. The other branch sets no `onError`, so
    // a failed request still shows that toast. The choice applies to the hook as a whole and not
    // to a single call.
    return useOperationMutation<unknown, DebridCancelStreamRequest>(
        API_ENDPOINTS.DEBRID.DebridCancelStream,
        isQuiet ? { onError: () => {} } : { onSuccess: [success("Stream cancelled")] },
    )
}
