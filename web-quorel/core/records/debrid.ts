import type { AnimeMedia } from "./anime-media"
import type { OrOther, Received } from "./received"
import type { AnimeTorrent, BatchEpisodeFiles } from "./torrent"
import type { StreamPlaybackType, StreamResolution } from "./torrent-stream"

/** "dummy" is a simulated service. */
export type DebridProvider = OrOther<"" | "none" | "torbox" | "realdebrid" | "alldebrid" | "premiumize" | "dummy">

export type DebridSettings = Received<{
    enabled: boolean
    /** Empty or "none" when there is none. */
    provider: DebridProvider
    apiKey: string
    /** Streamed anime appear in the library's lists. */
    includeDebridStreamInLibrary: boolean
    /** The server chooses the torrent. */
    streamAutoSelect: boolean
    streamPreferredResolution: OrOther<StreamResolution>
    /** Date text. */
    updatedAt: string
}>

/** How the simulated debrid service behaves. */
export type DummyDebridSettings = Received<{
    enabled: boolean
    profileName: string
    /** The video that it delivers when it has no other. */
    fallbackFilePath: string
    /** Edited as JSON. */
    files: unknown[]
    /** It has every torrent already. */
    cached: boolean
    readyDelayMs: number
    progressIntervalMs: number
    firstByteDelayMs: number
    bandwidthBytesPerSecond: number
    /** Bytes. */
    chunkSize: number
    jitterMs: number
    /** Date text. */
    updatedAt: string
}>

/** A torrent at the debrid service. */
export type DebridTorrentItem = Received<{
    /** The service's id. */
    id: string
    name: string
    status: OrOther<"downloading" | "paused" | "seeding" | "completed" | "other">
    /** 0 to 100. */
    completionPercentage: number
    /** Formatted. */
    speed: string
    /** Formatted. */
    eta: string
    /** Date text. */
    added: string
    /** The service has all of it. */
    isReady: boolean
    /** The server copies it to the library. */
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
    /** The item's `id`. */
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
    /** Absent when the server chooses. */
    torrent?: AnimeTorrent
    /** Empty when the server chooses. */
    fileId: string
    playbackType: StreamPlaybackType
    /** Empty when there is none. */
    clientId: string
    autoSelect: boolean
    batchEpisodeFiles?: BatchEpisodeFiles
}

export interface DebridCancelStreamRequest {
    options: { removeTorrent: boolean }
}

export type DebridStreamState = Received<{
    status: OrOther<"downloading" | "started" | "failed" | "ready">
    /** For the user. */
    message: string
    torrentName: string
}>

/** How far the server is with copying an item to the library. */
export type DebridDownloadProgress = Received<{
    /** The item's `id`. */
    itemID: string
    /** Whatever else it is, the copy has ended. */
    status: OrOther<"downloading" | "completed" | "cancelled">
    /** What is there so far, formatted. */
    totalBytes: string
    /** Formatted. */
    totalSize: string
}>
