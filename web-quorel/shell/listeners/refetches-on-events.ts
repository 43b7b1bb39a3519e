import { invalidate } from "@/core/api/success-steps"
import type { ServerEvents } from "@/core/socket/socket-events"
import { refetchInOrder } from "./refetch-in-order"

/** What is out of date after each of the server's events, in the order in which it is loaded again. */
export const REFETCHES_ON_EVENTS = {
    "auto-downloader-item-added": refetchInOrder(invalidate("AUTO_DOWNLOADER", "GetAutoDownloaderItems")),
    "refreshed-anilist-anime-collection": refetchInOrder(
        invalidate("ANIME_COLLECTION", "GetLibraryCollection"),
        invalidate("ANILIST", "GetAnimeCollection"),
        invalidate("ANILIST", "GetRawAnimeCollection"),
        invalidate("ANIME_ENTRIES", "GetAnimeEntry"),
        invalidate("ANIME_ENTRIES", "GetMissingEpisodes"),
        invalidate("ANIME_COLLECTION", "GetAnimeCollectionSchedule"),
        invalidate("LIBRARY_EXPLORER", "GetLibraryExplorerFileTree"),
    ),
    "refreshed-anilist-manga-collection": refetchInOrder(
        invalidate("MANGA", "GetAnilistMangaCollection"),
        invalidate("MANGA", "GetRawAnilistMangaCollection"),
        invalidate("MANGA", "GetMangaCollection"),
        invalidate("MANGA", "GetMangaEntry"),
    ),
    "extensions-reloaded": refetchInOrder(
        invalidate("EXTENSIONS", "ListAnimeTorrentProviderExtensions"),
        invalidate("EXTENSIONS", "ListMangaProviderExtensions"),
        invalidate("EXTENSIONS", "ListOnlinestreamProviderExtensions"),
        invalidate("EXTENSIONS", "ListAnimeEntryEpisodeTabExtensions"),
        invalidate("EXTENSIONS", "ListExtensionData"),
        invalidate("EXTENSIONS", "GetAllExtensions"),
        invalidate("EXTENSIONS", "GetExtensionUserConfig"),
        invalidate("EXTENSIONS", "GetExtensionUpdateData"),
        invalidate("EXTENSIONS", "ListDevelopmentModeExtensions"),
    ),
    "plugin-unloaded": refetchInOrder(invalidate("EXTENSIONS", "ListDevelopmentModeExtensions")),
    "extension-updates-found": refetchInOrder(
        invalidate("EXTENSIONS", "GetExtensionUpdateData"),
        invalidate("EXTENSIONS", "GetAllExtensions"),
    ),
    "refreshed-manga-download-data": refetchInOrder(invalidate("MANGA_DOWNLOAD", "GetMangaDownloadsList")),
    "chapter-download-queue-updated": refetchInOrder(
        invalidate("MANGA_DOWNLOAD", "GetMangaDownloadData"),
        invalidate("MANGA_DOWNLOAD", "GetMangaDownloadQueue"),
        invalidate("MANGA_DOWNLOAD", "GetMangaDownloadsList"),
    ),
    "sync-local-finished": refetchInOrder(invalidate("LOCAL", "LocalGetTrackedMediaItems")),
} satisfies { [Type in keyof ServerEvents]?: () => Promise<void> }
