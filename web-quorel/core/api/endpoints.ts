/**
 * Operations of the server's HTTP API. Each value contains the accepted methods, starting with the default one, and the
 * path.
 */
const OPERATIONS = {
    ANILIST: {
        GetAnimeCollection: "GET|POST /api/v1/anilist/collection",
        GetRawAnimeCollection: "GET|POST /api/v1/anilist/collection/raw",
        GetRawAnimeCollectionTags: "GET /api/v1/anilist/collection/raw/tags",
        EditAnilistListEntry: "POST /api/v1/anilist/list-entry",
        GetAnilistAnimeDetails: "GET /api/v1/anilist/media-details/{id}",
        GetAnilistStudioDetails: "GET /api/v1/anilist/studio-details/{id}",
        DeleteAnilistListEntry: "DELETE /api/v1/anilist/list-entry",
        AnilistListAnime: "POST /api/v1/anilist/list-anime",
        AnilistListRecentAiringAnime: "POST /api/v1/anilist/list-recent-anime",
        AnilistListMissedSequels: "GET /api/v1/anilist/list-missed-sequels",
        GetAniListStats: "GET /api/v1/anilist/stats",
        GetAnilistCacheLayerStatus: "GET /api/v1/anilist/cache-layer/status",
        ToggleAnilistCacheLayerStatus: "POST /api/v1/anilist/cache-layer/status",
    },
    ANIME: {
        GetAnimeEpisodeCollection: "GET /api/v1/anime/episode-collection/{id}",
    },
    ANIME_COLLECTION: {
        GetLibraryCollection: "GET|POST /api/v1/library/collection",
        GetAnimeCollectionSchedule: "GET /api/v1/library/schedule",
        AddUnknownMedia: "POST /api/v1/library/unknown-media",
    },
    ANIME_ENTRIES: {
        GetAnimeEntry: "GET /api/v1/library/anime-entry/{id}",
        AnimeEntryBulkAction: "PATCH /api/v1/library/anime-entry/bulk-action",
        OpenAnimeEntryInExplorer: "POST /api/v1/library/anime-entry/open-in-explorer",
        FetchAnimeEntrySuggestions: "POST /api/v1/library/anime-entry/suggestions",
        AnimeEntryManualMatch: "POST /api/v1/library/anime-entry/manual-match",
        GetMissingEpisodes: "GET /api/v1/library/missing-episodes",
        GetUpcomingEpisodes: "GET /api/v1/library/upcoming-episodes",
        GetAnimeEntrySilenceStatus: "GET /api/v1/library/anime-entry/silence/{id}",
        ToggleAnimeEntrySilenceStatus: "POST /api/v1/library/anime-entry/silence",
        UpdateAnimeEntryProgress: "POST /api/v1/library/anime-entry/update-progress",
        UpdateAnimeEntryRepeat: "POST /api/v1/library/anime-entry/update-repeat",
    },
    AUTH: {
        Login: "POST /api/v1/auth/login",
        Logout: "POST /api/v1/auth/logout",
    },
    AUTO_DOWNLOADER: {
        RunAutoDownloader: "POST /api/v1/auto-downloader/run",
        RunAutoDownloaderSimulation: "POST /api/v1/auto-downloader/run/simulation",
        GetAutoDownloaderRule: "GET /api/v1/auto-downloader/rule/{id}",
        GetAutoDownloaderRulesByAnime: "GET /api/v1/auto-downloader/rule/anime/{id}",
        GetAutoDownloaderRules: "GET /api/v1/auto-downloader/rules",
        CreateAutoDownloaderRule: "POST /api/v1/auto-downloader/rule",
        UpdateAutoDownloaderRule: "PATCH /api/v1/auto-downloader/rule",
        DeleteAutoDownloaderRule: "DELETE /api/v1/auto-downloader/rule/{id}",
        GetAutoDownloaderProfiles: "GET /api/v1/auto-downloader/profiles",
        GetAutoDownloaderProfile: "GET /api/v1/auto-downloader/profile/{id}",
        CreateAutoDownloaderProfile: "POST /api/v1/auto-downloader/profile",
        UpdateAutoDownloaderProfile: "PATCH /api/v1/auto-downloader/profile",
        DeleteAutoDownloaderProfile: "DELETE /api/v1/auto-downloader/profile/{id}",
        GetAutoDownloaderItems: "GET /api/v1/auto-downloader/items",
        DeleteAutoDownloaderItem: "DELETE /api/v1/auto-downloader/item",
    },
    CONTINUITY: {
        UpdateContinuityWatchHistoryItem: "PATCH /api/v1/continuity/item",
        GetContinuityWatchHistoryItem: "GET /api/v1/continuity/item/{id}",
        GetContinuityWatchHistory: "GET /api/v1/continuity/history",
    },
    CUSTOM_SOURCE: {
        CustomSourceListAnime: "POST /api/v1/custom-source/provider/list/anime",
        CustomSourceListManga: "POST /api/v1/custom-source/provider/list/manga",
    },
    DEBRID: {
        GetDebridSettings: "GET /api/v1/debrid/settings",
        SaveDebridSettings: "PATCH /api/v1/debrid/settings",
        GetDummyDebridSettings: "GET /api/v1/debrid/dummy/settings",
        SaveDummyDebridSettings: "PATCH /api/v1/debrid/dummy/settings",
        DebridAddTorrents: "POST /api/v1/debrid/torrents",
        DebridDownloadTorrent: "POST /api/v1/debrid/torrents/download",
        DebridCancelDownload: "POST /api/v1/debrid/torrents/cancel",
        DebridDeleteTorrent: "DELETE /api/v1/debrid/torrent",
        DebridGetTorrents: "GET /api/v1/debrid/torrents",
        DebridGetTorrentInfo: "POST /api/v1/debrid/torrents/info",
        DebridGetTorrentFilePreviews: "POST /api/v1/debrid/torrents/file-previews",
        DebridStartStream: "POST /api/v1/debrid/stream/start",
        DebridCancelStream: "POST /api/v1/debrid/stream/cancel",
    },
    DIRECTORY_SELECTOR: {
        DirectorySelector: "POST /api/v1/directory-selector",
    },
    DIRECTSTREAM: {
        DirectstreamPlayLocalFile: "POST /api/v1/directstream/play/localfile",
        DirectstreamConvertSubs: "POST /api/v1/directstream/subs/convert-subs",
    },
    DISCORD: {
        SetDiscordMangaActivity: "POST /api/v1/discord/presence/manga",
        SetDiscordLegacyAnimeActivity: "POST /api/v1/discord/presence/legacy-anime",
        SetDiscordAnimeActivityWithProgress: "POST /api/v1/discord/presence/anime",
        UpdateDiscordAnimeActivityWithProgress: "POST /api/v1/discord/presence/anime-update",
        CancelDiscordActivity: "POST /api/v1/discord/presence/cancel",
    },
    DOCS: {
        GetDocs: "GET /api/v1/internal/docs",
    },
    DOWNLOAD: {
        DownloadTorrentFile: "POST /api/v1/download-torrent-file",
        DownloadRelease: "POST /api/v1/download-release",
        DownloadMacQuorelUpdate: "POST /api/v1/download-mac-quorel-update",
    },
    EXPLORER: {
        OpenInExplorer: "POST /api/v1/open-in-explorer",
    },
    EXTENSIONS: {
        FetchExternalExtensionData: "POST /api/v1/extensions/external/fetch",
        InstallExternalExtension: "POST /api/v1/extensions/external/install",
        InstallExternalExtensionRepository: "POST /api/v1/extensions/external/install-repository",
        UninstallExternalExtension: "POST /api/v1/extensions/external/uninstall",
        UpdateExtensionCode: "POST /api/v1/extensions/external/edit-payload",
        ReloadExternalExtensions: "POST /api/v1/extensions/external/reload",
        ReloadExternalExtension: "POST /api/v1/extensions/external/reload",
        SetExternalExtensionDisabled: "POST /api/v1/extensions/external/disabled",
        ListExtensionData: "GET /api/v1/extensions/list",
        GetExtensionPayload: "GET /api/v1/extensions/payload/{id}",
        ListDevelopmentModeExtensions: "GET /api/v1/extensions/list/development",
        GetAllExtensions: "POST /api/v1/extensions/all",
        GetExtensionUpdateData: "GET /api/v1/extensions/updates",
        ListMangaProviderExtensions: "GET /api/v1/extensions/list/manga-provider",
        ListOnlinestreamProviderExtensions: "GET /api/v1/extensions/list/onlinestream-provider",
        ListAnimeTorrentProviderExtensions: "GET /api/v1/extensions/list/anime-torrent-provider",
        ListAnimeEntryEpisodeTabExtensions: "GET /api/v1/extensions/list/anime-entry-episode-tabs",
        ListCustomSourceExtensions: "GET /api/v1/extensions/list/custom-source",
        GetPluginSettings: "GET /api/v1/extensions/plugin-settings",
        SetPluginSettingsPinnedTrays: "POST /api/v1/extensions/plugin-settings/pinned-trays",
        GrantPluginPermissions: "POST /api/v1/extensions/plugin-permissions/grant",
        RunExtensionPlaygroundCode: "POST /api/v1/extensions/playground/run",
        GetExtensionUserConfig: "GET /api/v1/extensions/user-config/{id}",
        SaveExtensionUserConfig: "POST /api/v1/extensions/user-config",
        GetMarketplaceExtensions: "GET /api/v1/extensions/marketplace",
    },
    FILECACHE: {
        GetFileCacheTotalSize: "GET /api/v1/filecache/total-size",
        RemoveFileCacheBucket: "DELETE /api/v1/filecache/bucket",
        GetFileCacheMediastreamVideoFilesTotalSize: "GET /api/v1/filecache/mediastream/videofiles/total-size",
        ClearFileCacheMediastreamVideoFiles: "DELETE /api/v1/filecache/mediastream/videofiles",
    },
    LIBRARY_EXPLORER: {
        GetLibraryExplorerFileTree: "GET /api/v1/library/explorer/file-tree",
        RefreshLibraryExplorerFileTree: "POST /api/v1/library/explorer/file-tree/refresh",
        LoadLibraryExplorerDirectoryChildren: "POST /api/v1/library/explorer/directory-children",
    },
    LOCAL: {
        SetOfflineMode: "POST /api/v1/local/offline",
        LocalGetTrackedMediaItems: "GET /api/v1/local/track",
        LocalAddTrackedMedia: "POST /api/v1/local/track",
        LocalRemoveTrackedMedia: "DELETE /api/v1/local/track",
        LocalGetIsMediaTracked: "GET /api/v1/local/track/{id}/{type}",
        LocalSyncData: "POST /api/v1/local/local",
        LocalGetSyncQueueState: "GET /api/v1/local/queue",
        LocalSyncAnilistData: "POST /api/v1/local/anilist",
        LocalSetHasLocalChanges: "POST /api/v1/local/updated",
        LocalGetHasLocalChanges: "GET /api/v1/local/updated",
        LocalGetLocalStorageSize: "GET /api/v1/local/storage/size",
        LocalSyncSimulatedDataToAnilist: "POST /api/v1/local/sync-simulated-to-anilist",
    },
    LOCALFILES: {
        GetLocalFiles: "GET /api/v1/library/local-files",
        ImportLocalFiles: "POST /api/v1/library/local-files/import",
        LocalFileBulkAction: "POST /api/v1/library/local-files",
        UpdateLocalFileData: "PATCH /api/v1/library/local-file",
        SuperUpdateLocalFiles: "PATCH /api/v1/library/local-files/super-update",
        UpdateLocalFiles: "PATCH /api/v1/library/local-files",
        DeleteLocalFiles: "DELETE /api/v1/library/local-files",
        RemoveEmptyDirectories: "DELETE /api/v1/library/empty-directories",
    },
    MAL: {
        MALAuth: "POST /api/v1/mal/auth",
        EditMALListEntryProgress: "POST /api/v1/mal/list-entry/progress",
        MALLogout: "POST /api/v1/mal/logout",
    },
    MANGA: {
        GetMangaPreferences: "GET /api/v1/manga/preferences",
        ImportMangaPreferences: "POST /api/v1/manga/preferences/import",
        PatchMangaPreference: "PATCH /api/v1/manga/preferences/{mediaId}",
        StartMangaSourceRefresh: "POST /api/v1/manga/source-refresh",
        GetMangaSourceRefresh: "GET /api/v1/manga/source-refresh",
        StopMangaSourceRefresh: "DELETE /api/v1/manga/source-refresh",
        GetAnilistMangaCollection: "GET /api/v1/manga/anilist/collection",
        GetRawAnilistMangaCollection: "GET|POST /api/v1/manga/anilist/collection/raw",
        GetRawAnilistMangaCollectionTags: "GET /api/v1/manga/anilist/collection/raw/tags",
        GetMangaCollection: "GET /api/v1/manga/collection",
        GetMangaEntry: "GET /api/v1/manga/entry/{id}",
        GetMangaEntryDetails: "GET /api/v1/manga/entry/{id}/details",
        GetMangaLatestChapterNumbersMap: "GET /api/v1/manga/latest-chapter-numbers",
        RefetchMangaChapterContainers: "POST /api/v1/manga/refetch-chapter-containers",
        EmptyMangaEntryCache: "DELETE /api/v1/manga/entry/cache",
        GetMangaEntryChapters: "POST /api/v1/manga/chapters",
        GetMangaEntryPages: "POST /api/v1/manga/pages",
        GetMangaEntryDownloadedChapters: "GET /api/v1/manga/downloaded-chapters/{id}",
        AnilistListManga: "POST /api/v1/manga/anilist/list",
        UpdateMangaProgress: "POST /api/v1/manga/update-progress",
        MangaManualSearch: "POST /api/v1/manga/search",
        PreviewMangaMapping: "POST /api/v1/manga/manual-mapping/preview",
        MangaManualMapping: "POST /api/v1/manga/manual-mapping",
        GetMangaMapping: "POST /api/v1/manga/get-mapping",
        RemoveMangaMapping: "POST /api/v1/manga/remove-mapping",
        GetLocalMangaPage: "GET /api/v1/manga/local-page/{path}",
    },
    MANGA_DOWNLOAD: {
        DownloadMangaChapters: "POST /api/v1/manga/download-chapters",
        GetMangaDownloadData: "POST /api/v1/manga/download-data",
        GetMangaDownloadQueue: "GET /api/v1/manga/download-queue",
        StartMangaDownloadQueue: "POST /api/v1/manga/download-queue/start",
        StopMangaDownloadQueue: "POST /api/v1/manga/download-queue/stop",
        ClearAllChapterDownloadQueue: "DELETE /api/v1/manga/download-queue",
        ResetErroredChapterDownloadQueue: "POST /api/v1/manga/download-queue/reset-errored",
        DeleteMangaDownloadedChapters: "DELETE /api/v1/manga/download-chapter",
        GetMangaDownloadsList: "GET /api/v1/manga/downloads",
    },
    MANUAL_DUMP: {
        TestDump: "POST /api/v1/test-dump",
    },
    MEDIAPLAYER: {
        StartDefaultMediaPlayer: "POST /api/v1/media-player/start",
    },
    MEDIASTREAM: {
        GetMediastreamSettings: "GET /api/v1/mediastream/settings",
        SaveMediastreamSettings: "PATCH /api/v1/mediastream/settings",
        RequestMediastreamMediaContainer: "POST /api/v1/mediastream/request",
        PreloadMediastreamMediaContainer: "POST /api/v1/mediastream/preload",
        MediastreamShutdownTranscodeStream: "POST /api/v1/mediastream/shutdown-transcode",
        MediastreamLocalSubtitles: "GET /api/v1/mediastream/local-subtitles",
    },
    METADATA: {
        PopulateFillerData: "POST /api/v1/metadata-provider/filler",
        RemoveFillerData: "DELETE /api/v1/metadata-provider/filler",
        GetMediaMetadataParent: "GET /api/v1/metadata/parent/{id}",
        SaveMediaMetadataParent: "POST /api/v1/metadata/parent",
        DeleteMediaMetadataParent: "DELETE /api/v1/metadata/parent",
    },
    MPVCORE: {
        MpvCoreInSightGetCharacterDetails: "GET /api/v1/mpvcore/insight/character/{malId}",
    },
    COVENA: {
        CovenaWebSocket: "GET /api/v1/covena/ws",
        SendCovenaMessage: "POST /api/v1/covena/message",
        GetCovenaAnimeLibrary: "GET /api/v1/covena/host/anime/library",
        GetCovenaAnimeLibraryShared: "GET /api/v1/covena/host/anime/library/shared",
        GetCovenaAnimeLibraryFiles: "POST /api/v1/covena/host/anime/library/files/{id}",
        GetCovenaAnimeAllLibraryFiles: "POST /api/v1/covena/host/anime/library/files",
        CovenaPlayVideo: "POST /api/v1/covena/play",
        CovenaReconnectToHost: "POST /api/v1/covena/reconnect",
        CovenaRemoveStaleConnections: "POST /api/v1/covena/cleanup",
        CovenaRoomsAvailable: "GET /api/v1/covena/room/available",
        CovenaCreateAndJoinRoom: "POST /api/v1/covena/room/create",
        CovenaDisconnectFromRoom: "POST /api/v1/covena/room/disconnect",
        CovenaCreateWatchParty: "POST /api/v1/covena/watch-party/create",
        CovenaJoinWatchParty: "POST /api/v1/covena/watch-party/join",
        CovenaLeaveWatchParty: "POST /api/v1/covena/watch-party/leave",
        CovenaSendChatMessage: "POST /api/v1/covena/watch-party/chat",
    },
    ONLINESTREAM: {
        GetOnlineStreamEpisodeList: "POST /api/v1/onlinestream/episode-list",
        GetOnlineStreamEpisodeSource: "POST /api/v1/onlinestream/episode-source",
        OnlineStreamEmptyCache: "DELETE /api/v1/onlinestream/cache",
        OnlinestreamManualSearch: "POST /api/v1/onlinestream/search",
        OnlinestreamManualMapping: "POST /api/v1/onlinestream/manual-mapping",
        GetOnlinestreamMapping: "POST /api/v1/onlinestream/get-mapping",
        RemoveOnlinestreamMapping: "POST /api/v1/onlinestream/remove-mapping",
    },
    PLAYBACK_MANAGER: {
        PlaybackPlayVideo: "POST /api/v1/playback-manager/play",
        PlaybackPlayRandomVideo: "POST /api/v1/playback-manager/play-random",
        PlaybackSyncCurrentProgress: "POST /api/v1/playback-manager/sync-current-progress",
        PlaybackPlayNextEpisode: "POST /api/v1/playback-manager/next-episode",
        PlaybackGetNextEpisode: "GET /api/v1/playback-manager/next-episode",
        PlaybackAutoPlayNextEpisode: "POST /api/v1/playback-manager/autoplay-next-episode",
        PlaybackStartPlaylist: "POST /api/v1/playback-manager/start-playlist",
        PlaybackCancelCurrentPlaylist: "POST /api/v1/playback-manager/cancel-playlist",
        PlaybackPlaylistNext: "POST /api/v1/playback-manager/playlist-next",
        PlaybackStartManualTracking: "POST /api/v1/playback-manager/manual-tracking/start",
        PlaybackCancelManualTracking: "POST /api/v1/playback-manager/manual-tracking/cancel",
    },
    PLAYLIST: {
        CreatePlaylist: "POST /api/v1/playlist",
        GetPlaylists: "GET /api/v1/playlists",
        UpdatePlaylist: "PATCH /api/v1/playlist",
        DeletePlaylist: "DELETE /api/v1/playlist",
        GetPlaylistEpisodes: "GET /api/v1/playlist/episodes/{id}",
    },
    RELEASES: {
        InstallLatestUpdate: "POST /api/v1/install-update",
        CheckForUpdates: "POST /api/v1/check-for-updates",
        GetLatestUpdate: "GET /api/v1/latest-update",
        GetChangelog: "GET /api/v1/changelog",
    },
    REPORT: {
        SaveIssueReport: "POST /api/v1/report/issue",
        DownloadIssueReport: "GET /api/v1/report/issue/download",
        DecompressIssueReport: "POST /api/v1/report/issue/decompress",
    },
    SCAN: {
        ScanLocalFiles: "POST /api/v1/library/scan",
    },
    SCAN_SUMMARY: {
        GetScanSummaries: "GET /api/v1/library/scan-summaries",
    },
    SETTINGS: {
        GetSettings: "GET /api/v1/settings",
        GettingStarted: "POST /api/v1/start",
        SaveSettings: "PATCH /api/v1/settings",
        PatchSetting: "PATCH /api/v1/settings/path",
        SaveAutoDownloaderSettings: "PATCH /api/v1/settings/auto-downloader",
        SaveMediaPlayerSettings: "PATCH /api/v1/settings/media-player",
    },
    STATUS: {
        GetStatus: "GET /api/v1/status",
        GetLogFilenames: "GET /api/v1/logs/filenames",
        DeleteLogs: "DELETE /api/v1/logs",
        GetLogContent: "GET /api/v1/log/{filename}",
        GetLatestLogContent: "GET /api/v1/logs/latest",
        GetAnnouncements: "POST /api/v1/announcements",
        GetMemoryStats: "GET /api/v1/memory/stats",
        GetMemoryProfile: "GET /api/v1/memory/profile",
        GetGoRoutineProfile: "GET /api/v1/memory/goroutine",
        GetCPUProfile: "GET /api/v1/memory/cpu",
        ForceGC: "POST /api/v1/memory/gc",
        GetHomeItems: "GET /api/v1/status/home-items",
        UpdateHomeItems: "POST /api/v1/status/home-items",
    },
    THEME: {
        GetTheme: "GET /api/v1/theme",
        UpdateTheme: "PATCH /api/v1/theme",
    },
    TORRENT_CLIENT: {
        GetActiveTorrentList: "GET /api/v1/torrent-client/list",
        TorrentClientAction: "POST /api/v1/torrent-client/action",
        GetBuiltInTorrentDetails: "GET /api/v1/torrent-client/details",
        TorrentClientGetFiles: "POST /api/v1/torrent-client/get-files",
        TorrentClientDownload: "POST /api/v1/torrent-client/download",
        TorrentClientAddMagnetFromRule: "POST /api/v1/torrent-client/rule-magnet",
    },
    TORRENT_SEARCH: {
        SearchTorrent: "POST /api/v1/torrent/search",
        GetAutoSelectProfile: "GET /api/v1/auto-select/profile",
        SaveAutoSelectProfile: "POST /api/v1/auto-select/profile",
        DeleteAutoSelectProfile: "DELETE /api/v1/auto-select/profile",
    },
    TORRENTSTREAM: {
        GetTorrentstreamSettings: "GET /api/v1/torrentstream/settings",
        SaveTorrentstreamSettings: "PATCH /api/v1/torrentstream/settings",
        GetTorrentstreamTorrentFilePreviews: "POST /api/v1/torrentstream/torrent-file-previews",
        TorrentstreamStartStream: "POST /api/v1/torrentstream/start",
        TorrentstreamStopStream: "POST /api/v1/torrentstream/stop",
        TorrentstreamDropTorrent: "POST /api/v1/torrentstream/drop",
        GetTorrentstreamBatchHistory: "POST /api/v1/torrentstream/batch-history",
        DeleteTorrentstreamBatchHistory: "POST /api/v1/torrentstream/batch-history/delete",
    },
    VIDEOCORE: {
        VideoCoreInSightGetCharacterDetails: "GET /api/v1/videocore/insight/character/{malId}",
        VideoCoreSaveScreenshot: "POST /api/v1/videocore/screenshot",
    },
} as const

/**
 * The types below parse the text of each line, which works only because `as const` keeps it as a
 * literal type such as "POST /api/v1/auth/login". If the values widened to `string`, `MethodsOf`
 * and `PathOf` would both result in `never`.
 */
type Operations = typeof OPERATIONS

/**
 * Also limits what `MethodsOf` accepts. A line that starts with a method outside this union, such
 * as "PUT /api/v1/theme", would still be split at runtime, but its `methods` type would be
 * `never`. Extend the union before using a new method in `OPERATIONS`.
 */
export type HttpMethod = "GET" | "POST" | "PATCH" | "DELETE"
/**
 * Derived from the table, so adding a group to `OPERATIONS` is enough to make its name valid here,
 * and renaming one makes outdated uses of the old name fail to compile.
 */
export type EndpointGroup = keyof Operations
/**
 * Ties an operation to its group: for "DEBRID" it accepts "DebridGetTorrents" but not "GetTheme".
 * `Group` should be a single literal, because for a union of groups `keyof` keeps only the names
 * that all of them share, which for the full union is none.
 */
export type OperationName<Group extends EndpointGroup> = keyof Operations[Group]

/**
 * Reads the methods from the part before the first space. For "GET|POST
 * /api/v1/anilist/collection", `First` is "GET" and `Second` is "POST", which gives `readonly
 * ["GET", "POST"]`. "GET /api/v1/theme" has no "|", so it falls through to the second pattern and
 * gives `readonly ["GET"]`. At most two methods are supported: with three, `Second` would have to
 * match "POST|PATCH", which isn't an `HttpMethod`, and the result would be `never`.
 */
type MethodsOf<Line> = Line extends `${infer First extends HttpMethod}|${infer Second extends HttpMethod} ${string}`
    ? readonly [First, Second]
    : Line extends `${infer Only extends HttpMethod} ${string}`
      ? readonly [Only]
      : never

/**
 * Takes everything after the first space, so "GET /api/v1/manga/entry/{id}" gives
 * "/api/v1/manga/entry/{id}". The placeholder stays in the type, which lets `PathValues` work out
 * how many values a path needs. A path must not contain a space itself: this type would keep the
 * part after it, but the runtime split would drop it.
 */
type PathOf<Line> = Line extends `${string} ${infer Path}` ? Path : never

/**
 * The typed form of one line in `OPERATIONS`. It is generic over the line's literal text, so that
 * the methods and the path keep their exact values for each operation instead of widening to
 * general strings.
 */
interface Endpoint<Line> {
    /**
     * Only a `string`, because `cacheKey` computes it at runtime. It comes first in a query's
     * cache key, with the request's variables after it, as in `[key, input]` in `lookUpDirectory`.
     * Renaming a group or an operation changes this value, which then no longer matches the key
     * that the server sends for invalidation.
     */
    readonly key: string
    /**
     * A tuple and not a plain array, so the compiler knows that `methods[0]` exists and which
     * method it is. `lookUpDirectory` relies on this when it passes `methods[0]` to `tovFetch`
     * without checking for `undefined`.
     */
    readonly methods: MethodsOf<Line>
    /**
     * The path as written in the table, with its placeholders unfilled.
     * "/api/v1/local/track/{id}/{type}" has to go through `fillPath` with two values, in that
     * order, before it can be requested.
     */
    readonly endpoint: PathOf<Line>
}

/**
 * Mirrors the two levels of `OPERATIONS` and replaces each line with its parsed form. A new
 * operation needs no change here, but a new or renamed property does: it has to change in
 * `Endpoint` and in the object that `API_ENDPOINTS` builds, because the type assertion there
 * doesn't prove that the two agree.
 */
type EndpointTable = {
    /**
     * Mapping over each group separately keeps `Group` a single literal inside the braces, so the
     * inner level lists only the operations of that group.
     */
    readonly [Group in EndpointGroup]: {
        /**
         * Looks up the literal line by both names. For "AUTH" and "Login" that is "POST
         * /api/v1/auth/login", so the entry's `methods` is `readonly ["POST"]` and its `endpoint`
         * is "/api/v1/auth/login".
         */
        readonly [Name in OperationName<Group>]: Endpoint<Operations[Group][Name]>
    }
}

/**
 * Gives the literal path for a pair of names without going through the runtime table. For "MANGA"
 * and "GetMangaEntry" it is "/api/v1/manga/entry/{id}", from which `PathValues` derives a tuple of
 * one value. For a path without placeholders, such as that of "GetTheme" in "THEME", the tuple is
 * empty.
 */
export type EndpointPath<Group extends EndpointGroup, Name extends OperationName<Group>> = PathOf<
    Operations[Group][Name]
>

/**
 * Returns "ANIME-ENTRIES-get-anime-entry" for "ANIME_ENTRIES" and "GetAnimeEntry". The server's "invalidate-queries"
 * events contain these keys.
 */
function cacheKey(group: string, operation: string): string {
    // Puts a hyphen before each capital letter except at the start, where `(?!^)` prevents a
    // leading one. "MAL" is turned into "Mal" first so that it counts as one word:
    // "EditMALListEntryProgress" becomes "Edit-Mal-List-Entry-Progress" instead of
    // "Edit-M-A-L-List-Entry-Progress". Other runs of capitals are split into letters, so
    // "GetCPUProfile" becomes "Get-C-P-U-Profile". Capitals inside a name matter too: "AniList"
    // gives two words but "Anilist" gives one.
    const words = operation.replace("MAL", "Mal").replace(/(?!^)[A-Z]/g, "-$&")
    // Lowercasing has to wait until the hyphens are in place, because the capitals mark where the
    // words begin. The group stays in capitals and only its underscores change, so
    // "MANGA_DOWNLOAD" and "GetMangaDownloadQueue" give "MANGA-DOWNLOAD-get-manga-download-queue".
    // Keys are compared as exact text, so a difference in case alone would stop an invalidation
    // from matching.
    return `${group.replaceAll("_", "-")}-${words.toLowerCase()}`
}

/**
 * Builds a new object with the same names and converted values, and leaves the given record
 * unchanged. `map` receives the name as well as the value, because the names of the group and the
 * operation are needed for the cache key. The result is typed with plain string keys, so the exact
 * names are lost here and have to be restored by the caller.
 */
function mapEntries<Value, Result>(record: Record<string, Value>, map: (name: string, value: Value) => Result) {
    // The names pass through unchanged, so two entries can't collide and the order of the record
    // is kept. An empty record gives an empty object.
    return Object.fromEntries(Object.entries(record).map(([name, value]) => [name, map(name, value)]))
}

/**
 * Runs once when the module loads, so other modules can read entries from the table at their own
 * top level, as the directory selector does. The outer call handles the groups and the inner one
 * their operations, where `group` is still in scope for `cacheKey`. The explicit type arguments
 * treat each group as a record of strings, and the assertion at the end restores the exact names,
 * methods and paths.
 */
export const API_ENDPOINTS = mapEntries<Record<string, string>, unknown>(OPERATIONS, (group, operations) =>
    mapEntries(operations, (name, operation) => {
        // Splits "GET|POST /api/v1/library/collection" into "GET|POST" and
        // "/api/v1/library/collection". Each line therefore needs exactly one space, between the
        // methods and the path. The default for `methods` only satisfies the type checker, since
        // `split` with a non-empty separator returns at least one element.
        const [methods = "", endpoint] = operation.split(" ")
        // Splitting a single method such as "POST" gives an array of one, so callers can use
        // `methods[0]` for every operation. The order in the line is kept, which makes the first
        // method the default. For "GetLibraryCollection" in "ANIME_COLLECTION", the entry has the
        // key "ANIME-COLLECTION-get-library-collection", the methods "GET" and "POST", and the
        // path "/api/v1/library/collection".
        return { key: cacheKey(group, name), methods: methods.split("|"), endpoint }
    }),
) as EndpointTable
