import type { DebridSettings } from "./debrid"
import type { MediastreamSettings } from "./mediastream-settings"
import type { OpenUnion, Received } from "./received"
import type { ServerSettings } from "./server-settings"
import type { TorrentstreamSettings } from "./torrent-stream"

export type AnilistViewer = Received<{
    name: string
    avatar: Received<{ large: string; medium: string }>
}>

export type ServerUser = Received<{
    viewer: AnilistViewer
    /** True for a local user without an AniList account. */
    isSimulated: boolean
}>

/** Features that the settings offer only if their flag is true. */
export type FeatureFlags = Received<{
    builtinTorrentClient: boolean
    /** Whether the user can select the simulated debrid service, which is for testing. */
    dummyDebrid: boolean
}>

/** Display settings from the server before validation. Use `useThemeSettings` to get the effective ones. */
export interface StoredThemeSettings {
    /** 0 if the settings were never saved. */
    id?: number | null
    updatedAt?: string | null
    [setting: string]: unknown
}

/** The server's state and configuration. */
export type ServerStatus = Received<{
    serverReady: boolean
    serverHasPassword: boolean
    isOffline: boolean
    /** True while an update is being installed. */
    updating: boolean
    version: string
    versionName: string
    os: OpenUnion<"windows" | "linux" | "darwin">
    dataDir: string
    /** True if the desktop application started the server. */
    isDesktopSidecar: boolean
    /** Device type that the server detected for this client. "desktop" for the desktop application. */
    clientDevice: string
    clientPlatform: string
    clientUserAgent: string
    /** Version whose changelog tour is offered. Empty if there is none. */
    showChangelogTour: string
    user: ServerUser
    /** Absent until the first-run wizard has saved the settings. */
    settings: ServerSettings
    debridSettings: DebridSettings
    torrentstreamSettings: TorrentstreamSettings
    mediastreamSettings: MediastreamSettings
    themeSettings: StoredThemeSettings
    featureFlags: FeatureFlags
    disabledFeatures: string[]
}>
