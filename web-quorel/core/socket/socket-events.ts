import type { CovenaStatus, WatchPartyChatMessage } from "../records/covena"
import type { DebridDownloadProgress, DebridStreamState } from "../records/debrid"
import type { ExtensionPrompt } from "../records/extension-prompt"
import type { ExternalPlayerEpisode } from "../records/external-player-episode"
import type { MangaSourceRefreshJob } from "../records/manga"
import type { MpvCoreCommand, MpvCoreEvent } from "../records/mpv-core-messages"
import type { LocalSyncQueueState } from "../records/offline-sync"
import type { NativePlayerEvent } from "../records/playback-info"
import type { PlaylistClientMessage, PlaylistServerMessage } from "../records/playlist"
import type { PlaybackManagerPlaylistState, ProgressTrackingState } from "../records/progress-tracking"
import type { Received } from "../records/received"
import type { ActiveTorrentCount } from "../records/torrent-client"
import type { StreamAutoSelectStatus, TorrentstreamStateMessage } from "../records/torrent-stream"
import type { VideoCoreCommand, VideoCoreEvent } from "../records/video-core-messages"

interface Ping {
    /** When the ping left, in milliseconds since the epoch. */
    timestamp: number
}

interface MainTabClaim {
    tabId: string
    isDesktop: boolean
}

/** What "plugin" events carry: one event of an extension, or a batch of them. */
export interface PluginEventMessage {
    type: string
    /** Absent in notices to all plugins. */
    extensionId?: string
    payload?: unknown
}

/** What the server tells the clients, with the payload of each event; null where none is read. */
export interface ServerEvents {
    "client-identity": Received<{ clientId: string; proof: string }>
    pong: Received<Ping>
    "main-tab-claim": Received<MainTabClaim>
    plugin: PluginEventMessage

    "server-ready": null
    "settings-changed": null
    "server-logged-out-anilist": string
    "check-for-updates": null
    /** Cache keys. */
    "invalidate-queries": string[]

    "info-toast": string
    "success-toast": string
    "warning-toast": string
    "error-toast": string
    "console-log": unknown
    "console-warn": unknown

    "check-for-announcements": null
    /** In how many seconds the server asks AniList again. */
    "anilist-rate-limit": number
    /** An id of the server's choice, until the other event names it. */
    "show-indefinite-loader": string
    "hide-indefinite-loader": string

    /** In percent. */
    "scan-progress": number
    "scan-status": string
    "auto-scan-started": null
    "auto-scan-completed": null
    /** Whatever is there stands for a change. */
    "library-watcher-file-added": unknown
    "library-watcher-file-removed": unknown

    "refreshed-anilist-anime-collection": null
    "refreshed-anilist-manga-collection": null
    "sync-local-queue-state": LocalSyncQueueState
    "sync-local-finished": null

    "manga-preferences-updated": null
    "manga-source-refresh-job-updated": MangaSourceRefreshJob
    "refreshed-manga-download-data": null
    "chapter-download-queue-updated": null

    "active-torrent-count-updated": ActiveTorrentCount
    "auto-downloader-item-added": null
    /** A code that the client sends back. */
    "download-torrent-file-permission-check": string
    "debrid-download-progress": DebridDownloadProgress

    "extensions-reloaded": null
    "extension-updates-found": null
    "extension-prompt": ExtensionPrompt
    /** The extension's id. */
    "plugin-loaded": string
    /** The extension's id. */
    "plugin-unloaded": string
    /** The extension's id, "$$$" and a code. */
    "grant-plugin-permission-check": string

    "external-player-open-url": ExternalPlayerEpisode
    "native-player": NativePlayerEvent
    mpvcore: MpvCoreCommand
    videocore: VideoCoreCommand
    playlist: PlaylistServerMessage
    /** The reason, if there is one. */
    "mediastream-shutdown-stream": string | null
    "torrentstream-state": TorrentstreamStateMessage
    "debrid-stream-state": DebridStreamState
    "stream-auto-select-status": StreamAutoSelectStatus

    "playback-manager-progress-tracking-started": ProgressTrackingState
    "playback-manager-progress-video-completed": ProgressTrackingState
    "playback-manager-progress-updated": ProgressTrackingState
    "playback-manager-progress-playback-state": ProgressTrackingState
    /** The reason. */
    "playback-manager-progress-tracking-stopped": string
    "playback-manager-playlist-state": PlaybackManagerPlaylistState
    "playback-manager-manual-tracking-playback-state": ProgressTrackingState
    "playback-manager-manual-tracking-stopped": null

    /** Null while Covena is off. */
    "covena-status": CovenaStatus | null
    "covena-host-connected": null
    "covena-host-disconnected": null
    "covena-host-started": null
    "covena-host-stopped": null
    "covena-peer-connected": null
    "covena-peer-disconnected": null
    "covena-room-closed": null
    "covena-room-reconnected": null
    "covena-error": null
    "covena-watch-party-state": null
    "covena-watch-party-chat-message": WatchPartyChatMessage
}

/** What clients tell the server, with the payload of each event. */
export interface ClientEvents {
    ping: Ping
    "main-tab-claim": MainTabClaim
    plugin: PluginEventMessage
    "extension-prompt-sync": Record<string, never>
    "extension-prompt-response": { id: string; allowed: boolean }
    playlist: PlaylistClientMessage
    videocore: VideoCoreEvent
    mpvcore: MpvCoreEvent
    "covena-status-requested": { useQuorelPlayer: boolean; clientId: string }
    "covena-watch-party-enable-relay-mode": { peerId: string }
}

/** The envelope of an event. */
export type EventMessage<Events, Type extends keyof Events = keyof Events> = {
    [Each in Type]: { type: Each; payload: Events[Each] }
}[Type]

export type ServerMessage = EventMessage<ServerEvents>

export type ClientMessage = EventMessage<ClientEvents>
