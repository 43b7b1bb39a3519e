import { API_ENDPOINTS, type HttpMethod } from "@/core/api/endpoints"
import { markFileTreeOutdated } from "@/core/api/file-tree-refresh"
import type { ServerEvents } from "@/core/socket/socket-events"
import { queryClient } from "@/core/state/query-client"
import { refetchInOrder } from "./refetch-in-order"

const {
    ANILIST,
    ANIME_COLLECTION,
    ANIME_ENTRIES,
    AUTO_DOWNLOADER,
    EXTENSIONS,
    LIBRARY_EXPLORER,
    LOCAL,
    MANGA,
    MANGA_DOWNLOAD,
    SCAN_SUMMARY,
} = API_ENDPOINTS

interface Operation {
    readonly key: string
    readonly methods: readonly HttpMethod[]
}

/** Operations to refetch after each server event, in this order. */
const OUTDATED_BY_EVENTS = {
    "auto-downloader-item-added": [AUTO_DOWNLOADER.GetAutoDownloaderItems],
    "refreshed-anilist-anime-collection": [
        ANIME_COLLECTION.GetLibraryCollection,
        ANILIST.GetAnimeCollection,
        ANILIST.GetRawAnimeCollection,
        ANIME_ENTRIES.GetAnimeEntry,
        ANIME_ENTRIES.GetMissingEpisodes,
        ANIME_COLLECTION.GetAnimeCollectionSchedule,
        LIBRARY_EXPLORER.GetLibraryExplorerFileTree,
        ANIME_ENTRIES.GetUpcomingEpisodes,
    ],
    "refreshed-anilist-manga-collection": [
        MANGA.GetAnilistMangaCollection,
        MANGA.GetRawAnilistMangaCollection,
        MANGA.GetMangaCollection,
        MANGA.GetMangaEntry,
    ],
    "extensions-reloaded": [
        EXTENSIONS.ListAnimeTorrentProviderExtensions,
        EXTENSIONS.ListMangaProviderExtensions,
        EXTENSIONS.ListOnlinestreamProviderExtensions,
        EXTENSIONS.ListAnimeEntryEpisodeTabExtensions,
        EXTENSIONS.ListExtensionData,
        EXTENSIONS.GetAllExtensions,
        EXTENSIONS.GetExtensionUserConfig,
        EXTENSIONS.GetExtensionUpdateData,
        EXTENSIONS.ListDevelopmentModeExtensions,
    ],
    "plugin-loaded": [
        EXTENSIONS.ListExtensionData,
        EXTENSIONS.ListAnimeEntryEpisodeTabExtensions,
        EXTENSIONS.ListDevelopmentModeExtensions,
    ],
    "plugin-unloaded": [EXTENSIONS.ListDevelopmentModeExtensions],
    "extension-updates-found": [EXTENSIONS.GetExtensionUpdateData, EXTENSIONS.GetAllExtensions],
    "refreshed-manga-download-data": [MANGA_DOWNLOAD.GetMangaDownloadData, MANGA_DOWNLOAD.GetMangaDownloadsList],
    "chapter-download-queue-updated": [
        MANGA_DOWNLOAD.GetMangaDownloadData,
        MANGA_DOWNLOAD.GetMangaDownloadQueue,
        MANGA_DOWNLOAD.GetMangaDownloadsList,
    ],
    "sync-local-finished": [LOCAL.LocalGetTrackedMediaItems, LOCAL.LocalGetLocalStorageSize],
    "auto-scan-completed": [
        ANIME_COLLECTION.GetLibraryCollection,
        ANIME_ENTRIES.GetMissingEpisodes,
        AUTO_DOWNLOADER.GetAutoDownloaderItems,
        ANIME_ENTRIES.GetAnimeEntry,
        LIBRARY_EXPLORER.GetLibraryExplorerFileTree,
        SCAN_SUMMARY.GetScanSummaries,
    ],
} satisfies { [Type in keyof ServerEvents]?: Operation[] }

const refetches = Object.fromEntries(
    Object.entries(OUTDATED_BY_EVENTS).map(([type, operations]) => [type, refetchInOrder(...operations)]),
) as Record<keyof typeof OUTDATED_BY_EVENTS, () => Promise<void>>

export const REFETCHES_ON_EVENTS = {
    ...refetches,
    "auto-scan-completed"() {
        markFileTreeOutdated()
        return refetches["auto-scan-completed"]()
    },
}

const READ_OPERATIONS = Object.values(API_ENDPOINTS)
    .flatMap((group) => Object.values<Operation>(group))
    .filter(({ methods: [method] }) => method === "GET")

/** Operations to refetch after a connection loss, because any event may have been missed. */
const OUTDATED_BY_OUTAGE = new Set<unknown>(
    [...READ_OPERATIONS, ...Object.values(OUTDATED_BY_EVENTS).flat()].map(({ key }) => key),
)

/**
 * Refetches outdated data and failed requests after a connection loss. Other requests, such as searches and the start
 * of a stream, aren't repeated.
 */
export function refetchAfterOutage(): void {
    markFileTreeOutdated()
    void queryClient.invalidateQueries({
        predicate: ({ queryKey: [key], state }) => state.status === "error" || OUTDATED_BY_OUTAGE.has(key),
    })
}
