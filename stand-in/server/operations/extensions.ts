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
import { ONLINE_PROVIDERS } from "../library/online-providers"
import { extensionIcon, publishedExtensions, type SampleExtension } from "../library/published-extensions"
import { type Call, FileReply, type Operations } from "../operation"
import { RequestFailure } from "../request-failure"
import type { ServerState } from "../server-state"

const INSTALLED = [
    "harbour-bell",
    "watch-diary",
    "rainy-day-picker",
    "old-clock",
    "poster-wall",
    "tidewire",
    "lantern-bay",
    "local-manga",
    "paper-harbour",
    "tsubame-shelf",
    "night-signal",
    "ferry-stream",
    "rooftop-antenna",
    "canal-nueve",
    "attic-shelf",
    "short-films",
]
/** These were installed a while ago. */
const OLD_VERSIONS: Record<string, string> = { "harbour-bell": "1.3.2", "paper-harbour": "2.9.0" }

const PERMISSIONS = `The plugin wants to:
• Network: ask a weather service for your town's weather
• Domain: https://weather.example:443
• AniList: read your planning list
* It can't change your lists.`

interface Installed {
    extension: SampleExtension
    isDisabled: boolean
    /** The server can't run its code. */
    isBroken: boolean
    permissions: "granted" | "missing"
    /** What the server has told the client's page, to see that a person is there. */
    code?: string
    /** The user's settings; absent until they are saved. */
    values?: { [field: string]: string }
}

export const installedExtensions = ({ guestNumber }: ServerState) => ({
    all: publishedExtensions
        .filter(({ id }) => INSTALLED.includes(id) && !(guestNumber && id === ONLINE_PROVIDERS.withDeadVideos))
        .map(installFirst),
    pinnedTrayPluginIds: [] as string[],
})

const installFirst = (extension: SampleExtension): Installed => ({
    ...install({ ...extension, version: OLD_VERSIONS[extension.id] ?? extension.version }),
    isDisabled: extension.id === "poster-wall",
    isBroken: extension.id === "old-clock",
    permissions: extension.id === "rainy-day-picker" ? "missing" : "granted",
    ...(extension.id === "harbour-bell" && { values: { volume: "40" } }),
})

const install = (extension: SampleExtension): Installed => ({
    extension: { ...extension },
    isDisabled: false,
    isBroken: false,
    permissions: "granted",
})

const isRunning = ({ isDisabled, isBroken, permissions }: Installed) =>
    !isDisabled && !isBroken && permissions === "granted"

/** Those that run. */
export const runningExtensions = (state: ServerState, type?: ExtensionType): SampleExtension[] =>
    state
        .get(installedExtensions)
        .all.filter((each) => isRunning(each) && (!type || each.extension.type === type))
        .map(({ extension }) => extension)

export function findProvider(state: ServerState, type: ExtensionType, id: string): SampleExtension {
    const provider = runningExtensions(state, type).find((extension) => extension.id === id)
    if (!provider) throw new RequestFailure(400, `There is no ${type} "${id}"`)
    return provider
}

function find(state: ServerState, id: string): Installed {
    const installed = state.get(installedExtensions).all.find(({ extension }) => extension.id === id)
    if (!installed) throw new RequestFailure(404, `There is no extension "${id}"`)
    return installed
}

function findPublished(manifestUri: string): SampleExtension {
    const extension = publishedExtensions.find(({ manifestURI }) => manifestURI === manifestUri)
    if (!extension || manifestUri === "builtin") throw new RequestFailure(404, `There is no manifest at ${manifestUri}`)
    return extension
}

/** The clients read their lists anew. */
const tellOfReload = ({ push }: Call) => push("extensions-reloaded", null)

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
        unsafeExtensions: {},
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

/** A setting without a default is the user's to fill in. */
const lacksSettings = ({ extension, values }: Installed) =>
    Boolean(extension.userConfig?.fields?.some(({ name, default: value }) => !value && !values?.[name ?? ""]))

/** A first request gives the code to the page's socket; only a page that shows it can send it back. */
function grantPermissions(call: Call, { id, clientId }: GrantPluginPermissionsRequest): boolean {
    const installed = find(call.state, id)
    if (!installed.code || clientId !== `CODE:${installed.code}`) {
        installed.code = String(randomInt(100_000, 1_000_000))
        call.push("grant-plugin-permission-check", `${id}$$$${installed.code}`)
        return false
    }
    installed.code = undefined
    installed.permissions = "granted"
    tellOfReload(call)
    return true
}

/** A repository lists manifests; the sample one has every extension that is published. */
function readRepository(repositoryUri: string): SampleExtension[] {
    const repository = parseJson(repositoryUri)
    if (typeof repository === "object")
        return (repository as { urls?: string[] } | null)?.urls?.map(findPublished) ?? []
    if (!repositoryUri.endsWith("/extensions.json")) {
        throw new RequestFailure(404, `There is no repository at ${repositoryUri}`)
    }
    return publishedExtensions.filter(({ manifestURI }) => manifestURI !== "builtin")
}

export const extensionsOperations: Operations<"EXTENSIONS"> = {
    GetAllExtensions: ({ state }, { withUpdates }: GetAllExtensionsRequest) => describeAll(state, withUpdates),
    GetExtensionUpdateData: ({ state }) => readUpdates(state),
    ListExtensionData: ({ state }) => runningExtensions(state),
    ListMangaProviderExtensions: ({ state }) => runningExtensions(state, "manga-provider"),
    ListOnlinestreamProviderExtensions: ({ state }) => runningExtensions(state, "onlinestream-provider"),
    ListAnimeTorrentProviderExtensions: ({ state }) => runningExtensions(state, "anime-torrent-provider"),
    ListCustomSourceExtensions: ({ state }) => runningExtensions(state, "custom-source"),
    // Plugins draw these themselves, and here none of them runs.
    ListAnimeEntryEpisodeTabExtensions: () => [],
    ListDevelopmentModeExtensions: () => [],
    GetMarketplaceExtensions({ query }) {
        const address = query.get("marketplace")
        return address
            ? readRepository(address)
            : publishedExtensions.filter(({ manifestURI }) => manifestURI !== "builtin")
    },
    GetExtensionPayload: ({ state, params }) => find(state, params.id).extension.payload,
    FetchExternalExtensionData: (_, { manifestUri }: FetchExternalExtensionDataRequest) => findPublished(manifestUri),
    InstallExternalExtension(call, { manifestUri }: InstallExternalExtensionRequest) {
        const published = findPublished(manifestUri)
        installNewest(call.state, published)
        tellOfReload(call)
        return { message: `Installed ${published.name} ${published.version}` }
    },
    InstallExternalExtensionRepository(call, request: InstallExternalExtensionRepositoryRequest) {
        const extensions = readRepository(request.repositoryUri)
        if (request.install) {
            for (const extension of extensions) installNewest(call.state, extension)
            tellOfReload(call)
        }
        return { extensions }
    },
    UninstallExternalExtension(call, { id }: UninstallExternalExtensionRequest) {
        const installed = find(call.state, id)
        if (installed.extension.manifestURI === "builtin")
            throw new RequestFailure(400, `"${id}" is part of the server`)
        const extensions = call.state.get(installedExtensions)
        extensions.all = extensions.all.filter((each) => each !== installed)
        tellOfReload(call)
    },
    UpdateExtensionCode(call, { id, payload }: UpdateExtensionCodeRequest) {
        const installed = find(call.state, id)
        installed.extension.payload = payload
        installed.isBroken = false
        tellOfReload(call)
    },
    ReloadExternalExtension(call, { id }: ReloadExternalExtensionRequest) {
        find(call.state, id)
        tellOfReload(call)
    },
    SetExternalExtensionDisabled(call, { id, disabled }: SetExternalExtensionDisabledRequest) {
        find(call.state, id).isDisabled = disabled
        tellOfReload(call)
    },
    GetExtensionUserConfig({ state, params }) {
        const { extension, values = {} } = find(state, params.id)
        return { userConfig: extension.userConfig, savedUserConfig: { values } }
    },
    SaveExtensionUserConfig(call, { id, values }: SaveExtensionUserConfigRequest) {
        find(call.state, id).values = values
        tellOfReload(call)
    },
    GetPluginSettings({ state }) {
        const { pinnedTrayPluginIds } = state.get(installedExtensions)
        return { pinnedTrayPluginIds }
    },
    SetPluginSettingsPinnedTrays({ state }, settings: SetPluginSettingsPinnedTraysRequest) {
        Object.assign(state.get(installedExtensions), settings)
    },
    GrantPluginPermissions: grantPermissions,
    RunExtensionPlaygroundCode(_, { params }: RunExtensionPlaygroundCodeRequest) {
        const logs = [`Called ${params.function}`, `Inputs: ${JSON.stringify(params.inputs)}`]
        return { logs: [...logs, "The stand-in server runs no extension's code"].join("\n"), value: "null" }
    },
}

export const extensionIconOperations = {
    GetExtensionIcon({ params }: Call<"name">) {
        const icon = extensionIcon(params.name)
        if (!icon) throw new RequestFailure(404, `There is no icon ${params.name}`)
        return new FileReply(icon.body, icon.type)
    },
}
