import type { Received } from "./received"

export type ExtensionType =
    "plugin" | "anime-torrent-provider" | "manga-provider" | "onlinestream-provider" | "custom-source"

/** Filters that a torrent provider's smart search can support. */
export type SmartSearchFilter = "query" | "episodeNumber" | "resolution" | "batch" | "bestReleases" | "search"

/** Capabilities of an extension. Which members are set depends on the extension's type. */
export type ExtensionCapabilities = Received<{
    supportsMultiScanlator: boolean
    supportsMultiLanguage: boolean
    /** "main" for torrent providers that users can select in the setting `torrentProvider`. */
    type: string
    canSmartSearch: boolean
    smartSearchFilters: SmartSearchFilter[]
    supportsAdult: boolean
    supportsAnime: boolean
    supportsManga: boolean
}>

export type ExtensionUserConfigField = Received<{
    /** Key under which the field's value is saved. */
    name: string
    label: string
    type: "text" | "switch" | "select"
    /** "true" or "false" for switches. */
    default: string
    options: Received<{ value: string; label: string }>[]
}>

/** Describes the settings that an extension offers to the user. */
export type ExtensionUserConfig = Received<{
    version: number
    fields: ExtensionUserConfigField[]
}>

export type Extension = Received<{
    id: string
    name: string
    version: string
    /** "builtin" for extensions that are part of the server. */
    manifestURI: string
    type: ExtensionType
    /** Programming language of the extension's code. */
    language: string
    /** Language of the content that the extension provides. */
    lang: string
    description: string
    author: string
    icon: string
    website: string
    /** URL of the documentation. */
    readme: string
    notes: string
    /** The extension's code. */
    payload: string
    userConfig: ExtensionUserConfig
    settings: ExtensionCapabilities
    /** Whether an online streaming provider has dubbed episodes. */
    supportsDub: boolean
    /** Title of the extension's tab on anime pages. */
    tabName: string
}>

export type InvalidExtension = Received<{
    id: string
    path: string
    code: "invalid_manifest" | "invalid_semver_constraint" | "invalid_payload" | "plugin_permissions_not_granted"
    reason: string
    /** Can be incomplete, for example if the extension's manifest is invalid. */
    extension: Extension
    /** The permissions that the plugin requests, one per line. */
    pluginPermissionDescription: string
}>

export type ExtensionUpdate = Received<{
    extensionID: string
    manifestURI: string
    version: string
    /** The new version's code. */
    payload: string
}>

export type AllExtensions = Received<{
    extensions: Extension[]
    disabledExtensions: Extension[]
    /** Extensions that failed to load. */
    invalidExtensions: InvalidExtension[]
    /** Extensions whose user settings are missing or invalid. */
    invalidUserConfigExtensions: InvalidExtension[]
    /** Extensions that use unsafe flags. "Update all" skips them. */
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
    /** One log entry per line. */
    logs: string
    value: string
}>

export interface GetAllExtensionsRequest {
    withUpdates: boolean
}

export interface FetchExternalExtensionDataRequest {
    manifestUri: string
}

export interface InstallExternalExtensionRequest {
    manifestUri: string
}

export type InstallExternalExtensionReply = Received<{
    message: string
}>

export interface InstallExternalExtensionRepositoryRequest {
    /** URL or JSON text of the repository. */
    repositoryUri: string
    /** If false, the server returns the repository's extensions without installing them. */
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
    /**
     * Not a client ID, despite the name. Empty in the first request. If the server then asks for confirmation, repeat
     * the request with "CODE:" followed by the code that the server sent.
     */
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
