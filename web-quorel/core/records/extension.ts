import type { Received } from "./received"

export type ExtensionType =
    "plugin" | "anime-torrent-provider" | "manga-provider" | "onlinestream-provider" | "custom-source"

/** What a torrent provider's smart search takes. */
export type SmartSearchFilter = "query" | "episodeNumber" | "resolution" | "batch" | "bestReleases" | "search"

/** What a provider can do; each type has a few of them. */
export type ExtensionCapabilities = Received<{
    supportsMultiScanlator: boolean
    supportsMultiLanguage: boolean
    /** A torrent provider of type "main" may be the default one. */
    type: string
    canSmartSearch: boolean
    smartSearchFilters: SmartSearchFilter[]
    supportsAdult: boolean
    supportsAnime: boolean
    supportsManga: boolean
}>

export type ExtensionUserConfigField = Received<{
    /** The value's key. */
    name: string
    label: string
    type: "text" | "switch" | "select"
    /** "true" or "false" for a switch. */
    default: string
    options: Received<{ value: string; label: string }>[]
}>

/** The settings that an extension asks its user for. */
export type ExtensionUserConfig = Received<{
    version: number
    fields: ExtensionUserConfigField[]
}>

export type Extension = Received<{
    id: string
    name: string
    version: string
    /** "builtin" when it came with the server. */
    manifestURI: string
    type: ExtensionType
    /** The language that its code is written in. */
    language: string
    /** The language of its content. */
    lang: string
    description: string
    author: string
    icon: string
    website: string
    /** The address of its documentation. */
    readme: string
    notes: string
    /** Its code. */
    payload: string
    userConfig: ExtensionUserConfig
    settings: ExtensionCapabilities
    /** An online streaming provider has dubbed episodes. */
    supportsDub: boolean
    /** The title of its tab on an anime's page. */
    tabName: string
}>

export type InvalidExtension = Received<{
    id: string
    path: string
    code:
        | "invalid_manifest"
        | "invalid_semver_constraint"
        | "invalid_payload"
        /** It waits for the user to grant its permissions. */
        | "plugin_permissions_not_granted"
    reason: string
    /** As far as it could be read. */
    extension: Extension
    /** A permission a line. */
    pluginPermissionDescription: string
}>

export type ExtensionUpdate = Received<{
    extensionID: string
    manifestURI: string
    /** The new version. */
    version: string
    /** The new code. */
    payload: string
}>

export type AllExtensions = Received<{
    extensions: Extension[]
    disabledExtensions: Extension[]
    /** They failed to load. */
    invalidExtensions: InvalidExtension[]
    /** Their user settings are missing or wrong. */
    invalidUserConfigExtensions: InvalidExtension[]
    /** Those that use unsafe flags. */
    unsafeExtensions: { [extensionId: string]: unknown }
    hasUpdate: ExtensionUpdate[]
}>

export type PluginSettings = Received<{
    pinnedTrayPluginIds: string[]
}>

export type ExtensionUserConfigData = Received<{
    userConfig: ExtensionUserConfig
    savedUserConfig: Received<{
        values: { [field: string]: string }
    }>
}>

export type ExtensionPlaygroundResult = Received<{
    /** A log entry a line. */
    logs: string
    value: string
}>

export interface GetAllExtensionsRequest {
    /** Also looks for updates. */
    withUpdates: boolean
}

export interface FetchExternalExtensionDataRequest {
    manifestUri: string
}

export interface InstallExternalExtensionRequest {
    manifestUri: string
}

export type InstallExternalExtensionReply = Received<{
    /** For the user. */
    message: string
}>

export interface InstallExternalExtensionRepositoryRequest {
    /** An address or JSON text. */
    repositoryUri: string
    /** Without it the extensions are only listed. */
    install: boolean
}

export type InstallExternalExtensionRepositoryReply = Received<{
    extensions: Extension[]
}>

export interface UninstallExternalExtensionRequest {
    id: string
}

export interface UpdateExtensionCodeRequest {
    id: string
    payload: string
}

export interface ReloadExternalExtensionRequest {
    id: string
}

export interface SetExternalExtensionDisabledRequest {
    id: string
    disabled: boolean
}

export interface SaveExtensionUserConfigRequest {
    id: string
    version: number
    values: { [field: string]: string }
}

export interface SetPluginSettingsPinnedTraysRequest {
    pinnedTrayPluginIds: string[]
}

export interface GrantPluginPermissionsRequest {
    id: string
    /** Empty, or "CODE:" and the code that the server asked to confirm. */
    clientId: string
}

export interface RunExtensionPlaygroundCodeRequest {
    params: {
        type: ExtensionType
        language: string
        code: string
        function: string
        inputs: { [name: string]: unknown }
    }
}
