import { keepPreviousData } from "@tanstack/react-query"
import { toast } from "../browser/toast"
import type {
    BuiltInTorrentDetails,
    TorrentClientActionRequest,
    TorrentClientAddMagnetFromRuleRequest,
    TorrentClientDownloadRequest,
    TorrentClientGetFilesRequest,
    TorrentClientTorrent,
    TorrentSpeedLimits,
} from "../records/torrent-client"
import { queryClient } from "../state/query-client"
import { API_ENDPOINTS } from "./endpoints"
import { mutation, query, type Unfinished } from "./hook-factories"
import { useRecordChange } from "./record-change"
import { useServerList, useServerQuery } from "./server-query"
import { loadSettings, SERVER_SETTINGS_RECORD } from "./settings"
import { invalidate, success } from "./success-steps"

const LIVE = { refetchInterval: 1500, gcTime: 0 }

const DETAILS_KEY = "torrent-client-details"

interface ActiveTorrentListOptions {
    enabled?: boolean
    category?: string
    /** Order of the torrents, such as "newest" or "queue". */
    sort?: string
}

export function useGetActiveTorrentList({ enabled = true, category, sort }: ActiveTorrentListOptions = {}) {
    const { key, endpoint } = API_ENDPOINTS.TORRENT_CLIENT.GetActiveTorrentList
    return useServerList<TorrentClientTorrent>({
        ...LIVE,
        endpoint: endpoint + buildListQuery(category, sort),
        method: "GET",
        queryKey: [key, category, sort],
        enabled,
        // Keep the current list visible until the list for another order or category arrives.
        placeholderData: keepPreviousData,
    })
}

function buildListQuery(category: string | undefined, sort: string | undefined): string {
    if (!category && !sort) return ""
    const categoryText = category ? `category=${encodeURIComponent(category)}&` : ""
    return `?${categoryText}${sort ? `sort=${encodeURIComponent(sort)}` : ""}`
}

/** These details are only available for the server's built-in torrent client. */
export function useGetBuiltInTorrentDetails(hash: string | null | undefined, { enabled = true } = {}) {
    const { endpoint } = API_ENDPOINTS.TORRENT_CLIENT.GetBuiltInTorrentDetails
    return useServerQuery<BuiltInTorrentDetails>({
        ...LIVE,
        endpoint: `${endpoint}?hash=${encodeURIComponent(hash ?? "")}`,
        method: "GET",
        queryKey: [DETAILS_KEY, hash],
        enabled: enabled && !!hash,
    })
}

const ACTION_TEXTS: Partial<Record<TorrentClientActionRequest["action"], string>> = {
    "move-storage": "Torrent files moved successfully",
    rename: "Torrent renamed",
    "add-magnet": "Magnet link added",
    reannounce: "Reannounced to trackers",
    "add-tracker": "Tracker added",
    "remove-tracker": "Tracker removed",
}

export const useTorrentClientAction = mutation(
    "TORRENT_CLIENT",
    "TorrentClientAction",
).sends<TorrentClientActionRequest>({
    onSuccess: [
        invalidate("TORRENT_CLIENT", "GetActiveTorrentList"),
        () => queryClient.invalidateQueries({ queryKey: [DETAILS_KEY] }),
        (_, { action }) => {
            const text = ACTION_TEXTS[action]
            if (text) toast.success(text)
        },
    ],
})

/**
 * `mutate` takes the changed limits in KB/s, where 0 means no limit. A limit that isn't passed keeps the server's
 * current value.
 */
export function useSetTorrentSpeedLimits() {
    return useRecordChange(API_ENDPOINTS.TORRENT_CLIENT.TorrentClientAction, {
        record: SERVER_SETTINGS_RECORD,
        build: async (change: Partial<TorrentSpeedLimits>) => {
            const { torrent } = await loadSettings()
            return {
                action: "set-limits",
                downloadLimit: torrent?.tovarinDownloadLimit ?? 0,
                uploadLimit: torrent?.tovarinUploadLimit ?? 0,
                ...change,
            }
        },
        onSuccess: [invalidate("STATUS", "GetStatus"), success("Global speed limits updated")],
    })
}

/** Loads the paths of a torrent's files, in the torrent's own order. */
export const useTorrentClientGetFiles = query("TORRENT_CLIENT", "TorrentClientGetFiles")
    .sends<Unfinished<TorrentClientGetFilesRequest>>(({ torrent, provider }) => [torrent, provider])
    .returnsList<string>()

export const useTorrentClientDownload = mutation(
    "TORRENT_CLIENT",
    "TorrentClientDownload",
).sends<TorrentClientDownloadRequest>({
    onSuccess: [success("Download started")],
})

export const useTorrentClientAddMagnetFromRule = mutation(
    "TORRENT_CLIENT",
    "TorrentClientAddMagnetFromRule",
).sends<TorrentClientAddMagnetFromRuleRequest>({
    onSuccess: [success("Download started"), invalidate("AUTO_DOWNLOADER", "GetAutoDownloaderItems")],
})
