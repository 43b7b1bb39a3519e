import type { AnimeMedia } from "./anime-media"
import type { Received } from "./received"
import type { AnimeTorrent } from "./torrent"

/** A torrent of the torrent client, whichever one is configured. */
export type TorrentClientTorrent = Received<{
    /** Identifies the torrent. */
    hash: string
    name: string
    status: "downloading" | "seeding" | "paused" | "stopped" | "queued" | "error"
    /** 0 to 1. */
    progress: number
    /** Formatted; "0 B" until the torrent's metadata has arrived. */
    size: string
    seeds: number
    peers: number
    /** Formatted, such as "1.5 MB/s". */
    downSpeed: string
    /** Formatted, such as "300 KB/s". */
    upSpeed: string
    /** Formatted. */
    eta: string
    ratio: number
    /** Date text. */
    addedAt: string
    /** A file or a folder. */
    contentPath: string
    error: string
    /** The server's own client: the torrent ignores the queue. */
    forceStart: boolean
    /** The server's own client; counts from 0. */
    queueIndex: number
    /** The server's own client: pieces are downloaded in order. */
    sequential: boolean
}>

/** 0 skips the file, 1 is normal, 2 high. */
export type TorrentFilePriority = 0 | 1 | 2

/** What the server's own client tells of one torrent. */
export type BuiltInTorrentDetails = Received<{
    /** Bytes. */
    torrent: Received<{ downloaded: number; uploaded: number }>
    files: Received<{
        /** The file's place in the torrent. */
        index: number
        path: string
        /** 0 to 1. */
        progress: number
        /** Bytes. */
        length: number
        priority: TorrentFilePriority
    }>[]
    /** Announce addresses. */
    trackers: string[]
    peers: Received<{ address: string; client: string }>[]
}>

export type TorrentClientActionRequest =
    | {
          action: "pause" | "resume" | "recheck" | "reannounce" | "queue-up" | "queue-down"
          hash: string
          dir?: string
      }
    /** `dir` is the content's path; to open it, the folder to show. */
    | { action: "remove" | "open"; hash: string; dir: string }
    | { action: "force-start" | "set-sequential"; hash: string; value: boolean; dir?: string }
    | { action: "rename"; hash: string; name: string }
    | { action: "move-storage"; hash: string; dir: string }
    | { action: "set-file-priority"; hash: string; index: number; priority: TorrentFilePriority }
    | { action: "add-tracker" | "remove-tracker"; hash: string; tracker: string }
    | { action: "add-magnet"; magnet: string; dir: string }
    | { action: "pause-all" | "resume-all" }
    | ({ action: "set-limits" } & TorrentSpeedLimits)

/** KB/s; 0 for no limit. */
export interface TorrentSpeedLimits {
    downloadLimit: number
    uploadLimit: number
}

export interface TorrentClientGetFilesRequest {
    torrent: AnimeTorrent
    provider: string
}

export interface TorrentClientDownloadRequest {
    torrents: AnimeTorrent[]
    destination: string
    /** Only the files of these episodes are downloaded. */
    smartSelect: { enabled: boolean; missingEpisodeNumbers: number[] }
    /** The files at these indices are not downloaded. */
    deselect?: { enabled: boolean; indices: number[] }
    media: AnimeMedia
}

export interface TorrentClientAddMagnetFromRuleRequest {
    magnetUrl: string
    ruleId: number
    queuedItemId: number
}

export type ActiveTorrentCount = Received<{
    downloading: number
    paused: number
    seeding: number
}>
