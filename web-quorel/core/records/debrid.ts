import type { AnimeMedia } from "./anime-media"
import type { OpenUnion, Received } from "./received"
import type { AnimeTorrent, BatchEpisodeFiles } from "./torrent"
import type { StreamPlaybackType, StreamResolution } from "./torrent-stream"

/** "dummy" is a simulated service for testing. */
export type DebridProvider = OpenUnion<"" | "none" | "torbox" | "realdebrid" | "alldebrid" | "premiumize" | "dummy">

export type DebridSettings = Received<{
    enabled: boolean
    /** Empty or "none" if no service is configured. */
    provider: DebridProvider
    apiKey: string
    /** Whether anime that the user streams appear in the library lists. */
    includeDebridStreamInLibrary: boolean
    /** Whether the server selects the torrent. */
    streamAutoSelect: boolean
    streamPreferredResolution: OpenUnion<StreamResolution>
    updatedAt: string
}>

/** Settings of the simulated debrid service. */
export type DummyDebridSettings = Received<{
    enabled: boolean
    profileName: string
    /** Path of the video that the service delivers if it has no other. */
    fallbackFilePath: string
    /** The user edits this list as JSON. */
    files: unknown[]
    /** Whether all torrents count as already downloaded by the service. */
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
    /** True while the server copies the files from the service to the library. */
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
    /** The torrent item's `id`. */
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
    /** Empty if this client has no ID yet. */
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

/** Progress while the server copies a torrent's files from the debrid service to the library. */
export type DebridDownloadProgress = Received<{
    /** The torrent item's `id`. */
    itemID: string
    /** Any value other than "downloading" means that copying has ended. */
    status: OpenUnion<"downloading" | "completed" | "cancelled">
    /** Amount copied so far, formatted for display. */
    totalBytes: string
    /** Formatted for display. */
    totalSize: string
}>
