import type { AnimeMedia } from "./anime-media"
import type { OpenUnion, Received } from "./received"
import type { AnimeTorrent, BatchEpisodeFiles } from "./torrent"
import type { StreamPlaybackType, StreamResolution } from "./torrent-stream"

/** "dummy" is a simulated service for testing. */
export type DebridProvider = OpenUnion<"" | "none" | "torbox" | "realdebrid" | "alldebrid" | "premiumize" | "dummy">

export type DebridSettings = Received<{
    enabled: boolean
    /** Empty or "none" if no service is selected. */
    provider: DebridProvider
    apiKey: string
    /** Whether the library also lists anime that the user watches by streaming. */
    includeDebridStreamInLibrary: boolean
    /** Whether by default the server, not the user, selects the torrent to stream. */
    streamAutoSelect: boolean
    streamPreferredResolution: OpenUnion<StreamResolution>
    updatedAt: string
}>

/** Settings of the simulated debrid service. */
export type DummyDebridSettings = Received<{
    enabled: boolean
    profileName: string
    /** Path of an MKV file. */
    fallbackFilePath: string
    /** Simulated files. The user edits this list as JSON. */
    files: unknown[]
    /** Whether the service reports torrents as already downloaded. */
    cached: boolean
    readyDelayMs: number
    progressIntervalMs: number
    firstByteDelayMs: number
    bandwidthBytesPerSecond: number
    /** Bytes. */
    chunkSize: number
    jitterMs: number
    updatedAt: string
}>

export type DebridTorrentItem = Received<{
    /** ID assigned by the debrid service. */
    id: string
    name: string
    status: OpenUnion<"downloading" | "paused" | "seeding" | "completed" | "other">
    /** 0 to 100. */
    completionPercentage: number
    /** Formatted for display. */
    speed: string
    /** Formatted for display. */
    eta: string
    added: string
    /** True once the service has downloaded the whole torrent. */
    isReady: boolean
    /** True while the server downloads the files from the debrid service. */
    isDownloadingLocally: boolean
    isQueuedForLocalDownload: boolean
}>

export interface SaveDebridSettingsRequest {
    settings: DebridSettings
}

export interface SaveDummyDebridSettingsRequest {
    settings: DummyDebridSettings
}

export interface DebridAddTorrentsRequest {
    torrents: AnimeTorrent[]
    destination: string
    media: AnimeMedia
}

export interface DebridDownloadTorrentRequest {
    torrentItem: DebridTorrentItem
    destination: string
}

export interface DebridCancelDownloadRequest {
    /** `id` of the `DebridTorrentItem`. */
    itemID: string
}

export interface DebridDeleteTorrentRequest {
    torrentItem: DebridTorrentItem
}

export interface DebridGetTorrentFilePreviewsRequest {
    torrent: AnimeTorrent
    media: AnimeMedia
    episodeNumber: number
}

export interface DebridStartStreamRequest {
    mediaId: number
    episodeNumber: number
    aniDBEpisode: string
    /** Absent if the server selects the torrent. */
    torrent?: AnimeTorrent
    /** Empty if the server selects the file. */
    fileId: string
    playbackType: StreamPlaybackType
    clientId: string
    autoSelect: boolean
    batchEpisodeFiles?: BatchEpisodeFiles
}

export interface DebridCancelStreamRequest {
    options: { removeTorrent: boolean }
}

export type DebridStreamState = Received<{
    status: OpenUnion<"downloading" | "started" | "failed" | "ready">
    message: string
    torrentName: string
}>

/** Progress while the server downloads a torrent's files from the debrid service. */
export type DebridDownloadProgress = Received<{
    /** `id` of the `DebridTorrentItem`. */
    itemID: string
    /** Any value other than "downloading" means that the download has ended. */
    status: OpenUnion<"downloading" | "completed" | "cancelled">
    /** Amount downloaded so far, formatted for display. */
    totalBytes: string
    /** Formatted for display. */
    totalSize: string
}>
