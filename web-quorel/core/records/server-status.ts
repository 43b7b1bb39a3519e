import type { DebridSettings } from "./debrid"
import type { MediastreamSettings } from "./mediastream-settings"
import type { OrOther, Received } from "./received"
import type { ServerSettings } from "./server-settings"
import type { TorrentstreamSettings } from "./torrent-stream"

export type AnilistViewer = Received<{
    name: string
    avatar: Received<{ large: string; medium: string }>
}>

export type ServerUser = Received<{
    viewer: AnilistViewer
    /** A local user without an AniList account. */
    isSimulated: boolean
}>

/** Optional features that may be chosen. */
export type FeatureFlags = Received<{
    /** The server's own torrent client. */
    builtinTorrentClient: boolean
    /** A debrid provider for tests. */
    dummyDebrid: boolean
}>

/** The display settings as they come from the server, not yet checked; `useThemeSettings` gives the effective ones. */
export interface StoredThemeSettings {
    /** 0 for a record that was never saved. */
    id?: number | null
    updatedAt?: string | null
    [setting: string]: unknown
}

/** What the server says of itself and of how it is set up. */
export type ServerStatus = Received<{
    serverReady: boolean
    serverHasPassword: boolean
    isOffline: boolean
    /** An update is being installed. */
    updating: boolean
    version: string
    versionName: string
    os: OrOther<"windows" | "linux" | "darwin">
    dataDir: string
    /** The desktop application started the server. */
    isDesktopSidecar: boolean
    /** This client as the server sees it; "desktop" for the desktop application. */
    clientDevice: string
    clientPlatform: string
    clientUserAgent: string
    /** The version whose changelog tour is offered; empty for none. */
    showChangelogTour: string
    user: ServerUser
    /** Missing until the first-run wizard has saved them. */
    settings: ServerSettings
    debridSettings: DebridSettings
    torrentstreamSettings: TorrentstreamSettings
    mediastreamSettings: MediastreamSettings
    themeSettings: StoredThemeSettings
    featureFlags: FeatureFlags
    /** Features that the server has switched off. */
    disabledFeatures: string[]
}>
