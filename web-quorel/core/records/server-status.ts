import type { ServerSettings } from "./server-settings"

/** What the server says of itself and of how it is set up. Any member may be missing or null. */
export interface ServerStatus {
    serverReady?: boolean | null
    serverHasPassword?: boolean | null
    isOffline?: boolean | null
    /** An update is being installed. */
    updating?: boolean | null
    version?: string | null
    versionName?: string | null
    /** "windows", "linux" or "darwin". */
    os?: string | null
    dataDir?: string | null
    /** The desktop application started the server. */
    isDesktopSidecar?: boolean | null
    /** This client as the server sees it. */
    clientDevice?: string | null
    clientPlatform?: string | null
    clientUserAgent?: string | null
    /** The version whose changelog tour is offered; empty for none. */
    showChangelogTour?: string | null
    user?: ServerUser | null
    /** Missing until the first-run wizard has saved them. */
    settings?: ServerSettings | null
    debridSettings?: DebridSettings | null
    torrentstreamSettings?: TorrentstreamSettings | null
    mediastreamSettings?: MediastreamSettings | null
    themeSettings?: StoredThemeSettings | null
    /** Optional features that may be chosen. */
    featureFlags?: FeatureFlags | null
    /** Features that the server has switched off. */
    disabledFeatures?: string[] | null
}

export interface ServerUser {
    viewer?: AnilistViewer | null
    /** A local user without an AniList account. */
    isSimulated?: boolean | null
}

export interface AnilistViewer {
    name?: string | null
    avatar?: { large?: string | null; medium?: string | null } | null
}

export interface DebridSettings {
    enabled?: boolean | null
    provider?: string | null
    includeDebridStreamInLibrary?: boolean | null
}

export interface TorrentstreamSettings {
    enabled?: boolean | null
    includeInLibrary?: boolean | null
}

export interface MediastreamSettings {
    transcodeEnabled?: boolean | null
}

export interface FeatureFlags {
    /** The server's own torrent client. */
    builtinTorrentClient?: boolean | null
    /** A debrid provider for tests. */
    dummyDebrid?: boolean | null
}

/** The display settings as they come from the server, not yet checked; `useThemeSettings` gives the effective ones. */
export interface StoredThemeSettings {
    /** 0 for a record that was never saved. */
    id?: number | null
    updatedAt?: string | null
    [setting: string]: unknown
}
