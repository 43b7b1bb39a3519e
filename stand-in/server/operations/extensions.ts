import { randomInt } from "node:crypto"
import type {
    AllExtensions,
    ExtensionType,
    ExtensionUpdate,
    FetchExternalExtensionDataRequest,
    GetAllExtensionsRequest,
    GrantPluginPermissionsRequest,
    InstallExternalExtensionRepositoryRequest,
    InstallExternalExtensionRequest,
    InvalidExtension,
    ReloadExternalExtensionRequest,
    RunExtensionPlaygroundCodeRequest,
    SaveExtensionUserConfigRequest,
    SetExternalExtensionDisabledRequest,
    SetPluginSettingsPinnedTraysRequest,
    UninstallExternalExtensionRequest,
    UpdateExtensionCodeRequest,
} from "@/core/records/extension"
import { parseJson } from "../json"
import {
    EXTENSION_IN_DEVELOPMENT,
    extensionIcon,
    publishedExtensions,
    type SampleExtension,
} from "../library/published-extensions"
import { type Call, FileReply, type Operations } from "../operation"
import { reloadPlugin } from "../plugins/running-plugins"
import { RequestFailure } from "../request-failure"
import type { ServerState } from "../server-state"
import {
    findInstalled,
    type Installed,
    install,
    installedExtensions,
    isRunning,
    runningExtensions,
    UNSAFE_FLAGS,
} from "./installed-extensions"
import { runPlaygroundCode } from "./playground"

const PERMISSIONS = `The plugin wants to:
• Network: ask a weather service for your town's weather
• Domain: https://weather.example:443
• Folder: keep the forecasts in C:\\Media\\Weather
• AniList: read your planning list
* It can't change your lists.`

/** True if the extension is neither built into the server nor developed on this machine. */
const isOffered = ({ manifestURI }: SampleExtension) => manifestURI?.startsWith("https:")

function findPublished(manifestUri: string): SampleExtension {
    const extension = publishedExtensions.filter(isOffered).find(({ manifestURI }) => manifestURI === manifestUri)
    if (!extension) throw new RequestFailure(404, `There is no manifest at ${manifestUri}`)
    return extension
}

/** Duration in ms of the simulated reload after an extension has changed. */
const RELOAD_TIME = 300

const reload = () => ({ timer: undefined as NodeJS.Timeout | undefined })

/** Returns the running extensions, or only the built-in ones while the others are being reloaded. */
function listExtensions(state: ServerState, type?: ExtensionType) {
    const isReloading = !!state.get(reload).timer
    return runningExtensions(state, type).filter(({ manifestURI }) => !isReloading || manifestURI === "builtin")
}

function reloadExtensions(call: Call, ...ids: string[]) {
    const running = call.state.get(reload)
    clearTimeout(running.timer)
    running.timer = setTimeout(() => {
        running.timer = undefined
        call.push("extensions-reloaded", null)
    }, RELOAD_TIME).unref()
    for (const id of ids) reloadPlugin(call, id)
}

function installNewest(state: ServerState, published: SampleExtension) {
    const { all } = state.get(installedExtensions)
    const installed = all.find(({ extension }) => extension.id === published.id)
    if (installed) installed.extension = { ...published }
    else all.push(install(published))
}

function readUpdates(state: ServerState): ExtensionUpdate[] {
    return state.get(installedExtensions).all.flatMap(({ extension }) => {
        const newest = publishedExtensions.find(({ id }) => id === extension.id)
        if (!newest || newest.version === extension.version) return []
        const { id: extensionID, manifestURI, version, payload } = newest
        return [{ extensionID, manifestURI, version, payload: `${payload}\n// Changed in ${version}\n` }]
    })
}

function describeAll(state: ServerState, withUpdates: boolean): AllExtensions {
    const { all } = state.get(installedExtensions)
    const enabled = all.filter(({ isDisabled }) => !isDisabled)
    return {
        extensions: runningExtensions(state),
        disabledExtensions: all.filter(({ isDisabled }) => isDisabled).map(({ extension }) => extension),
        invalidExtensions: enabled.filter((each) => !isRunning(each)).map(describeFault),
        invalidUserConfigExtensions: enabled.filter(lacksSettings).map(({ extension }) => ({
            id: extension.id,
            path: pathOf(extension),
            code: "invalid_manifest",
            reason: "user config is missing",
            extension,
        })),
        unsafeExtensions: Object.fromEntries(
            all.flatMap(({ extension: { id } }) => (UNSAFE_FLAGS[id] ? [[id, UNSAFE_FLAGS[id]]] : [])),
        ),
        hasUpdate: withUpdates ? readUpdates(state) : [],
    }
}

const pathOf = ({ id }: SampleExtension) => `/data/extensions/${id}.json`

function describeFault({ extension, isBroken }: Installed): InvalidExtension {
    const about = { id: extension.id, path: pathOf(extension), extension }
    if (isBroken) return { ...about, code: "invalid_payload", reason: "SyntaxError: Unexpected end of input (line 14)" }
    return {
        ...about,
        code: "plugin_permissions_not_granted",
        reason: "The plugin's permissions are not granted",
        pluginPermissionDescription: PERMISSIONS,
    }
}

/** True if the user hasn't filled in a setting that has no default. */
const lacksSettings = ({ extension, values }: Installed) =>
    Boolean(extension.userConfig?.fields?.some(({ name, default: value }) => !value && !values?.[name ?? ""]))

/**
 * Checks that the client's page sent the request: the first request makes the server send a code to the page, and the
 * second one must return this code.
 */
function grantPermissions(call: Call, { id, clientId }: GrantPluginPermissionsRequest): boolean {
    const installed = findInstalled(call.state, id)
    if (!installed.code || clientId !== `CODE:${installed.code}`) {
        installed.code = String(randomInt(100_000, 1_000_000))
        call.push("grant-plugin-permission-check", `${id}$$$${installed.code}`)
        return false
    }
    installed.code = undefined
    installed.permissions = "granted"
    // Reload only this plugin, without sending `extensions-reloaded`.
    reloadPlugin(call, id)
    return true
}

/** Returns the extensions in a repository. The sample repository contains every extension that can be installed. */
function readRepository(repositoryUri: string): SampleExtension[] {
    const repository = parseJson(repositoryUri)
    if (typeof repository === "object")
        return (repository as { urls?: string[] } | null)?.urls?.map(findPublished) ?? []
    if (!repositoryUri.endsWith("/extensions.json")) {
        throw new RequestFailure(404, `There is no repository at ${repositoryUri}`)
    }
    return publishedExtensions.filter(isOffered)
}

export const extensionsOperations: Operations<"EXTENSIONS"> = {
    GetAllExtensions: ({ state }, { withUpdates }: GetAllExtensionsRequest) => describeAll(state, withUpdates),
    GetExtensionUpdateData: ({ state }) => readUpdates(state),
    ListExtensionData: ({ state }) => listExtensions(state),
    ListMangaProviderExtensions: ({ state }) => listExtensions(state, "manga-provider"),
    ListOnlinestreamProviderExtensions: ({ state }) => listExtensions(state, "onlinestream-provider"),
    ListAnimeTorrentProviderExtensions: ({ state }) => listExtensions(state, "anime-torrent-provider"),
    ListCustomSourceExtensions: ({ state }) => listExtensions(state, "custom-source"),
    ListAnimeEntryEpisodeTabExtensions: ({ state }) => listExtensions(state, "plugin").filter(({ tabName }) => tabName),
    ListDevelopmentModeExtensions: ({ state }) =>
        listExtensions(state, "plugin").filter(({ id }) => id === EXTENSION_IN_DEVELOPMENT),
    GetMarketplaceExtensions({ query }) {
        const address = query.get("marketplace")
        return address ? readRepository(address) : publishedExtensions.filter(isOffered)
    },
    GetExtensionPayload: ({ state, params }) => findInstalled(state, params.id).extension.payload,
    FetchExternalExtensionData: (_, { manifestUri }: FetchExternalExtensionDataRequest) => findPublished(manifestUri),
    InstallExternalExtension(call, { manifestUri }: InstallExternalExtensionRequest) {
        const published = findPublished(manifestUri)
        installNewest(call.state, published)
        reloadExtensions(call, published.id)
        return { message: `Installed ${published.name} ${published.version}` }
    },
    InstallExternalExtensionRepository(call, request: InstallExternalExtensionRepositoryRequest) {
        const extensions = readRepository(request.repositoryUri)
        if (request.install) {
            for (const extension of extensions) installNewest(call.state, extension)
            reloadExtensions(call, ...extensions.map(({ id }) => id))
        }
        return { extensions }
    },
    UninstallExternalExtension(call, { id }: UninstallExternalExtensionRequest) {
        const installed = findInstalled(call.state, id)
        if (installed.extension.manifestURI === "builtin")
            throw new RequestFailure(400, `"${id}" is part of the server`)
        const extensions = call.state.get(installedExtensions)
        extensions.all = extensions.all.filter((each) => each !== installed)
        reloadExtensions(call, id)
    },
    UpdateExtensionCode(call, { id, payload }: UpdateExtensionCodeRequest) {
        const installed = findInstalled(call.state, id)
        installed.extension.payload = payload
        installed.isBroken = false
        reloadExtensions(call, id)
    },
    ReloadExternalExtension(call, { id }: ReloadExternalExtensionRequest) {
        findInstalled(call.state, id)
        reloadExtensions(call, id)
    },
    SetExternalExtensionDisabled(call, { id, disabled }: SetExternalExtensionDisabledRequest) {
        findInstalled(call.state, id).isDisabled = disabled
        reloadExtensions(call, id)
    },
    GetExtensionUserConfig({ state, params }) {
        const { extension, values = {} } = findInstalled(state, params.id)
        return { userConfig: extension.userConfig, savedUserConfig: { values } }
    },
    SaveExtensionUserConfig(call, { id, values }: SaveExtensionUserConfigRequest) {
        findInstalled(call.state, id).values = values
        reloadExtensions(call, id)
    },
    GetPluginSettings({ state }) {
        const { pinnedTrayPluginIds } = state.get(installedExtensions)
        return { pinnedTrayPluginIds }
    },
    SetPluginSettingsPinnedTrays({ state }, settings: SetPluginSettingsPinnedTraysRequest) {
        Object.assign(state.get(installedExtensions), settings)
    },
    GrantPluginPermissions: grantPermissions,
    RunExtensionPlaygroundCode: ({ state }, request: RunExtensionPlaygroundCodeRequest) =>
        runPlaygroundCode(state, request),
}

export const extensionIconOperations = {
    GetExtensionIcon({ params }: Call<"name">) {
        const icon = extensionIcon(params.name)
        if (!icon) throw new RequestFailure(404, `There is no icon ${params.name}`)
        return new FileReply(icon.body, icon.type)
    },
}
