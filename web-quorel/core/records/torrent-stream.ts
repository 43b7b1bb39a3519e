import type { AnimeMedia } from "./anime-media"
import type { OpenUnion, Received } from "./received"
import type { AnimeTorrent, BatchEpisodeFiles, ParsedTorrentName } from "./torrent"

/** Empty for the highest available resolution. */
export type StreamResolution = "" | "480" | "720" | "1080"

/** Player in which a stream opens. */
export type StreamPlaybackType = "default" | "nativeplayer" | "externalPlayerLink"

export type TorrentstreamSettings = Received<{
    enabled: boolean
    /** Whether by default the server, not the user, selects the torrent to stream. */
    autoSelect: boolean
    preferredResolution: OpenUnion<StreamResolution>
    /** Whether the library also lists anime that the user watches by streaming. */
    includeInLibrary: boolean
    addToLibrary: boolean
    /** Empty for the server's default folder. */
    downloadDir: string
    /** Host on which the torrent client for streaming listens. */
    torrentClientHost: string
    torrentClientPort: number
    disableIPV6: boolean
    /** Host and port used in stream URLs. */
    streamUrlAddress: string
    slowSeeding: boolean
    preloadNextStream: boolean
    disableAcceleratedStartup: boolean
    updatedAt: string
}>

/** The torrent that was last streamed for an anime. */
export type TorrentstreamBatchHistory = Received<{
    torrent: AnimeTorrent
    metadata: ParsedTorrentName
    batchEpisodeFiles: BatchEpisodeFiles
}>

export interface SaveTorrentstreamSettingsRequest {
    settings: TorrentstreamSettings
}

export interface TorrentstreamStartStreamRequest {
    mediaId: number
    episodeNumber: number
    aniDBEpisode: string
    /** Absent if the server selects the torrent. */
    torrent?: AnimeTorrent
    autoSelect: boolean
    fileIndex?: number
    playbackType: StreamPlaybackType
    clientId: string
    batchEpisodeFiles?: BatchEpisodeFiles
    /** If true, the stream is only prepared, not opened. */
    preload?: boolean
}

export interface GetTorrentstreamTorrentFilePreviewsRequest {
    torrent: AnimeTorrent
    episodeNumber: number
    media: AnimeMedia
}

export interface GetTorrentstreamBatchHistoryRequest {
    mediaId: number
}

export interface DeleteTorrentstreamBatchHistoryRequest {
    mediaId: number
}

export type TorrentstreamLoadingData = Received<{
    state: OpenUnion<
        | "LOADING"
        | "SEARCHING_TORRENTS"
        | "SELECTING_FILE"
        | "ADDING_TORRENT"
        | "CHECKING_TORRENT"
        | "SENDING_STREAM_TO_MEDIA_PLAYER"
    >
    /** Name of the torrent. Empty until it's known. */
    torrentBeingLoaded: string
}>

export type TorrentstreamStatus = Received<{
    seeders: number
    /** Formatted, such as "1.5 MB/s"; may be empty. */
    downloadSpeed: string
    /** Formatted like `downloadSpeed`. */
    uploadSpeed: string
    /** 0 to 100. */
    progressPercentage: number
}>

/** State of the torrent that is being streamed. */
export type TorrentstreamStateMessage =
    | { state: "loading"; data?: TorrentstreamLoadingData | null }
    | { state: "status"; data?: TorrentstreamStatus | null }
    | { state: "loading-failed" | "loaded" | "started-playing" | "stopped" }
    /** Sent when the next episode's stream can be prepared. */
    | { state: "preload-next-stream" }

/** A torrent that the server considers during automatic selection. */
export type StreamCandidate = Received<{
    name: string
    provider: string
    score: number
    status: "waiting" | "analyzing" | "skipped" | "selected"
}>

/** Progress of the server's automatic torrent selection. */
export type StreamAutoSelectStatus = Received<{
    active: boolean
    stepDetail: string
    mediaTitle: string
    episode: number
    candidates: StreamCandidate[]
}>
