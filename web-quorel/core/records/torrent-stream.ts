import type { AnimeMedia } from "./anime-media"
import type { OrOther, Received } from "./received"
import type { AnimeTorrent, BatchEpisodeFiles, ParsedTorrentName } from "./torrent"

/** Empty for the highest. */
export type StreamResolution = "" | "480" | "720" | "1080"

/** Which player a stream opens in. */
export type StreamPlaybackType = "default" | "nativeplayer" | "externalPlayerLink"

export type TorrentstreamSettings = Received<{
    enabled: boolean
    /** The server chooses the torrent. */
    autoSelect: boolean
    preferredResolution: OrOther<StreamResolution>
    /** Streamed anime appear in the library's lists. */
    includeInLibrary: boolean
    addToLibrary: boolean
    /** Empty for the server's own choice. */
    downloadDir: string
    /** Where the streaming client listens. */
    torrentClientHost: string
    torrentClientPort: number
    disableIPV6: boolean
    /** Host and port of stream addresses. */
    streamUrlAddress: string
    slowSeeding: boolean
    preloadNextStream: boolean
    disableAcceleratedStartup: boolean
    /** Date text. */
    updatedAt: string
}>

/** The torrent that was last streamed for a media. */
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
    /** Absent when the server chooses. */
    torrent?: AnimeTorrent
    autoSelect: boolean
    fileIndex?: number
    playbackType: StreamPlaybackType
    /** Empty when there is none. */
    clientId: string
    batchEpisodeFiles?: BatchEpisodeFiles
    /** Only prepares the stream. */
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
    state: OrOther<
        | "LOADING"
        | "SEARCHING_TORRENTS"
        | "SELECTING_FILE"
        | "ADDING_TORRENT"
        | "CHECKING_TORRENT"
        | "SENDING_STREAM_TO_MEDIA_PLAYER"
    >
    /** Its name; empty until it is known. */
    torrentBeingLoaded: string
}>

export type TorrentstreamStatus = Received<{
    seeders: number
    /** Formatted, such as "1.5 MB/s"; may be empty. */
    downloadSpeed: string
    /** As `downloadSpeed`. */
    uploadSpeed: string
    /** 0 to 100. */
    progressPercentage: number
}>

/** How it goes with the torrent that is streamed. */
export type TorrentstreamStateMessage =
    | { state: "loading"; data?: TorrentstreamLoadingData | null }
    | { state: "status"; data?: TorrentstreamStatus | null }
    | { state: "loading-failed" | "loaded" | "started-playing" | "stopped" }
    /** The next episode's stream may be prepared now. */
    | { state: "preload-next-stream" }

/** A torrent that the server may choose by itself. */
export type StreamCandidate = Received<{
    name: string
    provider: string
    score: number
    status: "waiting" | "analyzing" | "skipped" | "selected"
}>

/** How far the server's choice is. */
export type StreamAutoSelectStatus = Received<{
    active: boolean
    /** What it is doing now. */
    stepDetail: string
    mediaTitle: string
    episode: number
    candidates: StreamCandidate[]
}>
