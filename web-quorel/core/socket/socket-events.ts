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
    /** Time at which the ping was sent, in ms since 1970. */
    timestamp: number
}

interface MainTabClaim {
    tabId: string
    isDesktop: boolean
}

/** Payload of "plugin" messages: one event of an extension, or a batch of events. */
export interface PluginEventMessage {
    type: string
    /** Undefined or empty for batches, and for events that are sent to all plugins. */
    extensionId?: string
    payload?: unknown
}

/**
 * Payloads of the events that the server sends to clients, by event type. Null if the client doesn't use the payload.
 */
export interface ServerEvents {
    "client-identity": Received<{ clientId: string; proof: string }>
    pong: Received<Ping>
    "main-tab-claim": Received<MainTabClaim>
    plugin: PluginEventMessage

    "server-ready": null
    "settings-changed": null
    "server-logged-out-anilist": string
    "check-for-updates": null
    /** Cache keys of the queries to refetch. */
    "invalidate-queries": string[]

    "info-toast": string
    "success-toast": string
    "warning-toast": string
    "error-toast": string
    "console-log": unknown
    "console-warn": unknown

    "check-for-announcements": null
    /** Seconds until the server retries its request to AniList. */
    "anilist-rate-limit": number
    /** ID that the server chose for the loader. A "hide-indefinite-loader" event with the same ID hides the loader. */
    "show-indefinite-loader": string
    "hide-indefinite-loader": string

    /** In percent. */
    "scan-progress": number
    "scan-status": string
    "auto-scan-started": null
    "auto-scan-completed": null
    /** The client only checks whether the payload is truthy. */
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
    /** A code that the client sends back to confirm the download. */
    "download-torrent-file-permission-check": string
    "debrid-download-progress": DebridDownloadProgress

    "extensions-reloaded": null
    "extension-updates-found": null
    "extension-prompt": ExtensionPrompt
    /** The extension's ID. */
    "plugin-loaded": string
    /** The extension's ID. */
    "plugin-unloaded": string
    /** The extension's ID and a code, separated by "$$$". */
    "grant-plugin-permission-check": string

    "external-player-open-url": ExternalPlayerEpisode
    "native-player": NativePlayerEvent
    mpvcore: MpvCoreCommand
    videocore: VideoCoreCommand
    playlist: PlaylistServerMessage
    /** Reason for the shutdown, if there is one. */
    "mediastream-shutdown-stream": string | null
    "torrentstream-state": TorrentstreamStateMessage
    "debrid-stream-state": DebridStreamState
    "stream-auto-select-status": StreamAutoSelectStatus

    "playback-manager-progress-tracking-started": ProgressTrackingState
    "playback-manager-progress-video-completed": ProgressTrackingState
    "playback-manager-progress-updated": ProgressTrackingState
    "playback-manager-progress-playback-state": ProgressTrackingState
    /** Reason why tracking stopped. */
    "playback-manager-progress-tracking-stopped": string
    "playback-manager-playlist-state": PlaybackManagerPlaylistState
    "playback-manager-manual-tracking-playback-state": ProgressTrackingState
    "playback-manager-manual-tracking-stopped": null

    /** Null if this server is neither a Covena host nor connected to one. */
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

/** Payloads of the events that clients send to the server, by event type. */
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

/** An event as it is sent over the socket. */
export type EventMessage<Events, Type extends keyof Events = keyof Events> = {
    [Each in Type]: { type: Each; payload: Events[Each] }
}[Type]

export type ServerMessage = EventMessage<ServerEvents>

export type ClientMessage = EventMessage<ClientEvents>
