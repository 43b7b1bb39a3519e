import type { Received } from "./received"
import { TorrentClientKind } from "./torrent-client-kind"

export const DEFAULT_TORRENT_CLIENT = TorrentClientKind.QBITTORRENT

/** Debrid services. If none is selected, the debrid settings contain "none" or an empty string. */
export const DebridProviderKind = {
    TORBOX: "torbox",
    REALDEBRID: "realdebrid",
    ALLDEBRID: "alldebrid",
    PREMIUMIZE: "premiumize",
} as const

/** A setting. Its value has the type of `default` or `required`, or is a list if `listOf` is set. */
export interface ServerSetting {
    default?: string | number | boolean
    /** Initial value of a required form field, which has no `default`. An empty string is valid. */
    required?: string | number
    /** Type of the items, if the value is a list. Lists are empty by default. */
    listOf?: "string" | "number"
    /** Name in the flat settings form, if it differs from the member's name. */
    formName?: string
    /** True if the first-run wizard saves the value from its form. Otherwise, it saves `firstRun` or the default. */
    asked?: true
    firstRun?: number | boolean
    /**
     * True for selects with an option such as "None". The form stores this option as "-", the server as an empty
     * string.
     */
    hasNoneOption?: true
    /** True if 0 means that the setting was never saved. */
    zeroIsUnset?: true
}

/**
 * The server's settings by group. The record's type, the settings form and the first-run wizard's request are derived
 * from this table. It excludes the auto downloader's settings, which are edited separately.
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
        dohProvider: { default: "", hasNoneOption: true },
        openTorrentClientOnStart: { default: false },
        openWebURLOnStart: { default: false },
        refreshLibraryOnStart: { default: false },
        autoPlayNextEpisode: { default: false },
        enableWatchContinuity: { default: false, asked: true },
        libraryPaths: { listOf: "string" },
        autoSyncOfflineLocalData: { default: false },
        scannerMatchingThreshold: { default: 0.5, firstRun: 0 },
        scannerMatchingAlgorithm: { default: "", hasNoneOption: true },
        autoSyncToLocalAccount: { default: false },
        autoSaveCurrentMediaOffline: { default: false },
        useFallbackMetadataProvider: { default: false },
        scannerUseLegacyMatching: { default: false },
        scannerConfig: { default: "" },
        updateChannel: { default: "github" },
        enableExtensionSecureMode: { default: false },
        defaultPlaybackSource: { default: "", hasNoneOption: true },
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
        defaultMangaProvider: { default: "", hasNoneOption: true },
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

/** The values of all settings in the table, by group. */
export type SettingsGroups = {
    -readonly [Group in keyof SettingsTable]: {
        -readonly [Member in keyof SettingsTable[Group]]: SettingValue<SettingsTable[Group][Member]>
    }
}

export type LibrarySettings = Received<SettingsGroups["library"]>
/** Settings for connections to other servers. */
export type CovenaSettings = Received<SettingsGroups["covena"]>
export type MangaSettings = Received<SettingsGroups["manga"]>
export type MediaPlayerSettings = Received<SettingsGroups["mediaPlayer"]>
export type TorrentSettings = Received<SettingsGroups["torrent"]>
export type DiscordSettings = Received<SettingsGroups["discord"]>
export type AnilistSettings = Received<SettingsGroups["anilist"]>
export type NotificationSettings = Received<SettingsGroups["notifications"]>

export type AutoDownloaderSettings = Received<{
    enabled: boolean
    /** Minutes between checks, at least 15. */
    interval: number
    /** ID of the torrent provider that rules use by default. */
    provider: string
    /** If false, matching torrents are only added to the queue. */
    downloadAutomatically: boolean
    enableEnhancedQueries: boolean
    /** Whether a torrent's name must contain the same season number as the anime's title. */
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
    updatedAt: string
}>
