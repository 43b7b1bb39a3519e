import type { AnimeMedia } from "./anime-media"
import type { Received } from "./received"
import type { AnimeTorrent } from "./torrent"

export type TorrentClientTorrent = Received<{
    /** Identifies the torrent. */
    hash: string
    name: string
    status: "downloading" | "seeding" | "paused" | "stopped" | "queued" | "error"
    /** 0 to 1. */
    progress: number
    /** Formatted for display. "0 B" until the torrent's metadata has arrived. */
    size: string
    seeds: number
    peers: number
    /** Formatted, such as "1.5 MB/s". */
    downSpeed: string
    /** Formatted, such as "300 KB/s". */
    upSpeed: string
    /** Formatted for display. */
    eta: string
    ratio: number
    addedAt: string
    /** Path of the torrent's file or folder. */
    contentPath: string
    error: string
    /** Whether the torrent ignores the queue. Built-in client only. */
    forceStart: boolean
    /** Position in the queue, starting at 0. Built-in client only. */
    queueIndex: number
    /** Whether the pieces are downloaded in order. Built-in client only. */
    sequential: boolean
}>

/** 0 skips the file, 1 is normal, 2 is high. */
export type TorrentFilePriority = 0 | 1 | 2

/** Details of a torrent in the server's built-in client. */
export type BuiltInTorrentDetails = Received<{
    /** Bytes. */
    torrent: Received<{ downloaded: number; uploaded: number }>
    files: Received<{
        /** Index of the file in the torrent. */
        index: number
        path: string
        /** 0 to 1. */
        progress: number
        /** Bytes. */
        length: number
        priority: TorrentFilePriority
    }>[]
    /** Announce URLs. */
    trackers: string[]
    peers: Received<{ address: string; client: string }>[]
}>

export type TorrentClientActionRequest =
    | {
          action: "pause" | "resume" | "recheck" | "reannounce" | "queue-up" | "queue-down"
          hash: string
          dir?: string
      }
    /** `dir` is the torrent's `contentPath` for "remove", and the folder to open for "open". */
    | { action: "remove" | "open"; hash: string; dir: string }
    | { action: "force-start" | "set-sequential"; hash: string; value: boolean; dir?: string }
    | { action: "rename"; hash: string; name: string }
    | { action: "move-storage"; hash: string; dir: string }
    | { action: "set-file-priority"; hash: string; index: number; priority: TorrentFilePriority }
    | { action: "add-tracker" | "remove-tracker"; hash: string; tracker: string }
    | { action: "add-magnet"; magnet: string; dir: string }
    | { action: "pause-all" | "resume-all" }
    | ({ action: "set-limits" } & TorrentSpeedLimits)

/** In KB/s. 0 for no limit. */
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
    /** If enabled, only the files of these episodes are downloaded. */
    smartSelect: { enabled: boolean; missingEpisodeNumbers: number[] }
    /** If enabled, the files at these indices aren't downloaded. */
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
