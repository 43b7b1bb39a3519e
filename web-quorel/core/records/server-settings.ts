import type { Received } from "./received"
import { TorrentClientKind } from "./torrent-client-kind"

export const DEFAULT_TORRENT_CLIENT = TorrentClientKind.QBITTORRENT

/** Debrid services. Where there is none, their settings say "none" or nothing. */
export const DebridProviderKind = {
    TORBOX: "torbox",
    REALDEBRID: "realdebrid",
    ALLDEBRID: "alldebrid",
    PREMIUMIZE: "premiumize",
} as const

/** One setting: its type follows from whichever of `default`, `required` and `listOf` it has. */
export interface ServerSetting {
    default?: string | number | boolean
    /** Instead of a default: the settings can't be saved without it, and it starts with this. */
    required?: string | number
    /** A list, empty by default. */
    listOf?: "string" | "number"
    /** Its name in the flat settings form, where that isn't the member's own. */
    formName?: string
    /** The first-run wizard takes it from its form; the others start with `firstRun`, else with the default. */
    asked?: true
    firstRun?: number | boolean
    /** The form shows an empty text as the choice "-". */
    offersNoChoice?: true
    /** A server that was never told sends 0. */
    zeroIsUnset?: true
}

/**
 * The server's settings, group by group. The record's type, the settings form and the first-run wizard's request all
 * follow from this table; the auto downloader's settings are edited apart.
 */
export const SERVER_SETTINGS = {
    library: {
        libraryPath: { default: "", asked: true },
        autoUpdateProgress: { default: false, firstRun: true },
        disableUpdateCheck: { default: false },
        torrentProvider: { default: "", asked: true },
        autoSelectTorrentProvider: { default: "" },
        autoScan: { default: false },
        enableOnlinestream: { default: false, asked: true },
        includeOnlineStreamingInLibrary: { default: false },
        disableAnimeCardTrailers: { default: false },
        enableManga: { default: true, asked: true },
        dohProvider: { default: "", offersNoChoice: true },
        openTorrentClientOnStart: { default: false },
        openWebURLOnStart: { default: false },
        refreshLibraryOnStart: { default: false },
        autoPlayNextEpisode: { default: false },
        enableWatchContinuity: { default: false, asked: true },
        libraryPaths: { listOf: "string" },
        autoSyncOfflineLocalData: { default: false },
        scannerMatchingThreshold: { default: 0.5, firstRun: 0 },
        scannerMatchingAlgorithm: { default: "", offersNoChoice: true },
        autoSyncToLocalAccount: { default: false },
        autoSaveCurrentMediaOffline: { default: false },
        useFallbackMetadataProvider: { default: false },
        scannerUseLegacyMatching: { default: false },
        scannerConfig: { default: "" },
        updateChannel: { default: "github" },
        enableExtensionSecureMode: { default: false },
        defaultPlaybackSource: { default: "", offersNoChoice: true },
        showTorrentAvailability: { default: false },
    },
    covena: {
        enabled: { default: false, formName: "covenaEnabled" },
        username: { default: "", formName: "covenaUsername", asked: true },
        isHost: { default: false, formName: "covenaIsHost" },
        remoteServerURL: { default: "", formName: "covenaRemoteServerURL" },
        remoteServerPassword: { default: "", formName: "covenaRemoteServerPassword" },
        hostShareLocalAnimeLibrary: { default: false, formName: "covenaHostShareLocalAnimeLibrary" },
        hostPassword: { default: "", formName: "covenaHostPassword" },
        includeCovenaAnimeLibrary: { default: false },
        hostUnsharedAnimeIds: { listOf: "number", formName: "covenaHostUnsharedAnimeIds" },
        hostEnablePortForwarding: { default: false, formName: "covenaHostEnablePortForwarding" },
    },
    manga: {
        defaultMangaProvider: { default: "", offersNoChoice: true },
        mangaAutoUpdateProgress: { default: false },
        mangaLocalSourceDirectory: { default: "" },
    },
    mediaPlayer: {
        host: { required: "127.0.0.1", formName: "mediaPlayerHost", asked: true },
        defaultPlayer: { required: "mpv", asked: true },
        vlcPort: { required: 8080, asked: true },
        vlcUsername: { default: "", asked: true },
        vlcPassword: { default: "", asked: true },
        vlcPath: { default: "", asked: true },
        mpcPort: { required: 13579, asked: true },
        mpcPath: { default: "", asked: true },
        mpvSocket: { default: "", asked: true },
        mpvPath: { default: "", asked: true },
        mpvArgs: { default: "" },
        iinaSocket: { default: "", asked: true },
        iinaPath: { default: "", asked: true },
        iinaArgs: { default: "" },
        vcTranslate: { default: false },
        vcTranslateApiKey: { default: "" },
        vcTranslateProvider: { default: "" },
        vcTranslateTargetLanguage: { default: "" },
        vcTranslateBaseUrl: { default: "" },
        vcTranslateModel: { default: "" },
        mpvVortaLogging: { default: false, asked: true },
        mpvVortaEnabled: { default: false, asked: true },
        screenshotDir: { default: "", asked: true },
    },
    torrent: {
        defaultTorrentClient: { default: DEFAULT_TORRENT_CLIENT, asked: true },
        qbittorrentPath: { default: "", asked: true },
        qbittorrentHost: { default: "", asked: true },
        qbittorrentPort: { required: 8081, asked: true },
        qbittorrentPassword: { default: "", asked: true },
        qbittorrentUsername: { default: "", asked: true },
        qbittorrentTags: { default: "" },
        qbittorrentCategory: { default: "" },
        transmissionPath: { default: "", asked: true },
        transmissionHost: { default: "", asked: true },
        transmissionPort: { default: 9091, asked: true },
        transmissionUsername: { default: "", asked: true },
        transmissionPassword: { default: "", asked: true },
        tovarinPort: { default: 50007, asked: true, zeroIsUnset: true },
        tovarinMaxConnections: { default: 50, asked: true, zeroIsUnset: true },
        tovarinDownloadLimit: { default: 0, asked: true },
        tovarinUploadLimit: { default: 0, asked: true },
        tovarinMaxActiveDownloads: { default: 3, asked: true, zeroIsUnset: true },
        showActiveTorrentCount: { default: false },
        hideTorrentList: { default: false },
    },
    discord: {
        enableRichPresence: { default: false, asked: true },
        enableAnimeRichPresence: { default: false, firstRun: true },
        enableMangaRichPresence: { default: false, firstRun: true },
        richPresenceHideTovarinRepositoryButton: { default: false },
        richPresenceShowAniListMediaButton: { default: false },
        richPresenceShowAniListProfileButton: { default: false },
        richPresenceUseMediaTitleStatus: { default: true },
    },
    anilist: {
        hideAudienceScore: { default: false },
        enableAdultContent: { default: false, asked: true },
        blurAdultContent: { default: false },
        disableCacheLayer: { default: false },
    },
    notifications: {
        disableNotifications: { default: false },
        disableAutoDownloaderNotifications: { default: false },
        disableAutoScannerNotifications: { default: false },
    },
} as const satisfies Record<string, Record<string, ServerSetting>>

type SettingsTable = typeof SERVER_SETTINGS

export type SettingValue<Setting> = Setting extends { default: string } | { required: string }
    ? string
    : Setting extends { default: number } | { required: number }
      ? number
      : Setting extends { default: boolean }
        ? boolean
        : Setting extends { listOf: "string" }
          ? string[]
          : number[]

/** What saving the settings sends: every group of the table, whole. */
export type SettingsGroups = {
    -readonly [Group in keyof SettingsTable]: {
        -readonly [Member in keyof SettingsTable[Group]]: SettingValue<SettingsTable[Group][Member]>
    }
}

export type LibrarySettings = Received<SettingsGroups["library"]>
/** Servers linked with this one. */
export type CovenaSettings = Received<SettingsGroups["covena"]>
export type MangaSettings = Received<SettingsGroups["manga"]>
export type MediaPlayerSettings = Received<SettingsGroups["mediaPlayer"]>
export type TorrentSettings = Received<SettingsGroups["torrent"]>
export type DiscordSettings = Received<SettingsGroups["discord"]>
export type AnilistSettings = Received<SettingsGroups["anilist"]>
export type NotificationSettings = Received<SettingsGroups["notifications"]>

export type AutoDownloaderSettings = Received<{
    enabled: boolean
    /** Minutes between two checks, at least 15. */
    interval: number
    /** The torrent provider that is asked by default. */
    provider: string
    /** Otherwise what is found waits in the queue. */
    downloadAutomatically: boolean
    enableEnhancedQueries: boolean
    /** Torrent and media must name the same season. */
    enableSeasonCheck: boolean
    useDebrid: boolean
}>

export type ServerSettings = Received<{
    library: LibrarySettings
    covena: CovenaSettings
    manga: MangaSettings
    mediaPlayer: MediaPlayerSettings
    torrent: TorrentSettings
    discord: DiscordSettings
    anilist: AnilistSettings
    notifications: NotificationSettings
    autoDownloader: AutoDownloaderSettings
    /** When the settings last changed. */
    updatedAt: string
}>
