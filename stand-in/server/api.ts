import { API_ENDPOINTS } from "@/core/api/endpoints"
import type { Call } from "./operation"
import { anilistOperations } from "./operations/anilist"
import { animeOperations } from "./operations/anime"
import { animeCollectionOperations } from "./operations/anime-collection"
import { animeEntriesOperations } from "./operations/anime-entries"
import { authOperations } from "./operations/auth"
import { autoDownloaderOperations } from "./operations/auto-downloader"
import { continuityOperations } from "./operations/continuity"
import { covenaOperations } from "./operations/covena"
import { customSourceOperations } from "./operations/custom-source"
import { debridOperations } from "./operations/debrid"
import { directorySelectorOperations } from "./operations/directory-selector"
import { directstreamOperations } from "./operations/directstream"
import { discordOperations } from "./operations/discord"
import { docsOperations } from "./operations/docs"
import { downloadOperations } from "./operations/download"
import { explorerOperations } from "./operations/explorer"
import { extensionIconOperations, extensionsOperations } from "./operations/extensions"
import { fileStreamOperations } from "./operations/file-streams"
import { filecacheOperations } from "./operations/filecache"
import { libraryExplorerOperations } from "./operations/library-explorer"
import { localFilesDumpOperations, localFilesOperations } from "./operations/localfiles"
import { mangaOperations } from "./operations/manga"
import { downloadedMangaOperations, mangaDownloadOperations } from "./operations/manga-download"
import { localMangaPageOperations, mangaPictureOperations, OPEN_PROVIDER_PATH } from "./operations/manga-pictures"
import { mangaSourceRefreshOperations } from "./operations/manga-source-refresh"
import { mangaSourcesOperations } from "./operations/manga-sources"
import { mediastreamFileOperations, mediastreamOperations } from "./operations/mediastream"
import { metadataOperations } from "./operations/metadata"
import { offlineSyncOperations } from "./operations/offline-sync"
import { onlinestreamOperations } from "./operations/onlinestream"
import { playbackManagerOperations } from "./operations/playback-manager"
import { playlistOperations } from "./operations/playlist"
import { releasesOperations } from "./operations/releases"
import { reportOperations } from "./operations/report"
import { sampleStreamOperations } from "./operations/sample-streams"
import { scanOperations } from "./operations/scan"
import { scanSummaryOperations } from "./operations/scan-summary"
import { logOperations } from "./operations/server-logs"
import { settingsOperations } from "./operations/settings"
import { skipTimesOperations } from "./operations/skip-times"
import { statusOperations } from "./operations/status"
import { themeOperations } from "./operations/theme"
import { torrentClientOperations } from "./operations/torrent-client"
import { torrentSearchOperations } from "./operations/torrent-search"
import { torrentstreamOperations } from "./operations/torrentstream"
import { mpvcoreOperations, videocoreOperations } from "./operations/videocore"
import { RequestFailure } from "./request-failure"

type OperationHandler = (call: Call, body: unknown) => unknown

/** Handlers by operation name. The names are unique, even across endpoint groups. */
const HANDLERS: Partial<Record<string, (call: never, body: never) => unknown>> = {
    ...anilistOperations,
    ...animeCollectionOperations,
    ...animeEntriesOperations,
    ...animeOperations,
    ...authOperations,
    ...autoDownloaderOperations,
    ...continuityOperations,
    ...covenaOperations,
    ...customSourceOperations,
    ...debridOperations,
    ...directorySelectorOperations,
    ...directstreamOperations,
    ...discordOperations,
    ...docsOperations,
    ...downloadedMangaOperations,
    ...downloadOperations,
    ...explorerOperations,
    ...extensionIconOperations,
    ...extensionsOperations,
    ...filecacheOperations,
    ...fileStreamOperations,
    ...libraryExplorerOperations,
    ...localFilesDumpOperations,
    ...localFilesOperations,
    ...localMangaPageOperations,
    ...logOperations,
    ...mangaDownloadOperations,
    ...mangaOperations,
    ...mangaPictureOperations,
    ...mangaSourceRefreshOperations,
    ...mangaSourcesOperations,
    ...mediastreamFileOperations,
    ...mediastreamOperations,
    ...metadataOperations,
    ...mpvcoreOperations,
    ...offlineSyncOperations,
    ...onlinestreamOperations,
    ...playbackManagerOperations,
    ...playlistOperations,
    ...releasesOperations,
    ...sampleStreamOperations,
    ...reportOperations,
    ...scanOperations,
    ...scanSummaryOperations,
    ...settingsOperations,
    ...skipTimesOperations,
    ...statusOperations,
    ...themeOperations,
    ...torrentClientOperations,
    ...torrentSearchOperations,
    ...torrentstreamOperations,
    ...videocoreOperations,
}

/** Endpoints that the client's `API_ENDPOINTS` doesn't contain, such as those for videos and pictures. */
const OTHER_ENDPOINTS = {
    DumpLocalFiles: { methods: ["GET"], endpoint: "/api/v1/library/local-files/dump" },
    GetProxiedImage: { methods: ["GET"], endpoint: "/api/v1/image-proxy" },
    GetDownloadedMangaPage: { methods: ["GET"], endpoint: "/manga-downloads/{name}" },
    GetOpenProviderPage: { methods: ["GET"], endpoint: `${OPEN_PROVIDER_PATH}{name}` },
    GetExtensionIcon: { methods: ["GET"], endpoint: "/extension-icons/{name}" },
    StreamLibraryFile: { methods: ["GET", "HEAD"], endpoint: "/api/v1/mediastream/file" },
    StreamHostFile: { methods: ["GET", "HEAD"], endpoint: "/api/v1/covena/stream" },
    StreamDirectly: { methods: ["GET", "HEAD"], endpoint: "/api/v1/directstream/stream" },
    GetVideoFont: { methods: ["GET"], endpoint: "/api/v1/directstream/att/{name}" },
    GetSubtitleFile: { methods: ["GET"], endpoint: "/api/v1/directstream/subs/{track}" },
    StreamMediaDirectly: { methods: ["GET", "HEAD"], endpoint: "/api/v1/mediastream/direct" },
    StreamTranscoded: { methods: ["GET", "HEAD"], endpoint: "/api/v1/mediastream/transcode/{file}/{name}" },
    GetExtractedSubtitles: { methods: ["GET"], endpoint: "/api/v1/mediastream/subs/{file}/{name}" },
    GetExtractedFont: { methods: ["GET"], endpoint: "/api/v1/mediastream/att/{name}" },
    GetSampleStream: { methods: ["GET", "HEAD"], endpoint: "/sample-streams/{name}" },
    GetGuardedStream: { methods: ["GET", "HEAD"], endpoint: "/guarded-streams/{name}" },
    GetProxied: { methods: ["GET", "HEAD"], endpoint: "/api/v1/proxy" },
    GetSkipTimes: { methods: ["GET"], endpoint: "/skip-times/v2/skip-times/{malId}/{episode}" },
    GetTrailer: { methods: ["GET"], endpoint: "/trailers/embed/{id}" },
}

const ROUTES = Object.values({ ...API_ENDPOINTS, OTHER_ENDPOINTS }).flatMap((group) =>
    Object.entries(group).map(([name, { methods, endpoint }]) => ({
        name,
        methods: methods as readonly string[],
        pattern: new RegExp(`^${endpoint.replace(/\{(\w+)\}/g, "(?<$1>[^/]+)")}$`),
    })),
)

/** Returns the response's `data`, or a `FileReply` or `StreamReply` that is sent unchanged. */
export async function callOperation(
    method: string,
    path: string,
    call: Omit<Call, "params" | "method">,
    body: unknown,
) {
    const routes = ROUTES.filter(({ methods, pattern }) => methods.includes(method) && pattern.test(path))
    // Two operations share a method and path, so prefer the one that is implemented.
    const route = routes.find(({ name }) => HANDLERS[name]) ?? routes[0]
    if (!route) throw new RequestFailure(404, `There is no ${method} ${path}`)
    const handler = HANDLERS[route.name] as OperationHandler | undefined
    if (!handler) throw new RequestFailure(501, `The stand-in server doesn't implement ${route.name}`)
    const values = Object.entries(route.pattern.exec(path)?.groups ?? {})
    const params = Object.fromEntries(values.map(([name, value]) => [name, decodeURIComponent(value)]))
    return handler({ ...call, method, params }, body)
}
