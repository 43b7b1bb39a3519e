import type { ExtensionType } from "@/core/records/extension"
import { ONLINE_PROVIDERS } from "../library/online-providers"
import { EXTENSION_IN_DEVELOPMENT, publishedExtensions, type SampleExtension } from "../library/published-extensions"
import { RequestFailure } from "../request-failure"
import type { ServerState } from "../server-state"

const INSTALLED = [
    "harbour-bell",
    "watch-diary",
    "rainy-day-picker",
    "old-clock",
    "poster-wall",
    EXTENSION_IN_DEVELOPMENT,
    "curious-gull",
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
const DISABLED = ["poster-wall", EXTENSION_IN_DEVELOPMENT, "curious-gull"]
/** Installed versions of extensions for which an update is available. */
const OLD_VERSIONS: Record<string, string> = {
    "harbour-bell": "1.3.2",
    "watch-diary": "0.9.1",
    "paper-harbour": "2.9.0",
}

/** Risky features that these extensions use, by extension ID. */
export const UNSAFE_FLAGS: Record<string, string[]> = {
    "watch-diary": ["files-outside-the-library"],
    "rainy-day-picker": ["requests-to-any-address"],
}

export interface Installed {
    extension: SampleExtension
    isDisabled: boolean
    /** True if the server can't run the extension's code. */
    isBroken: boolean
    permissions: "granted" | "missing"
    /** Code that the client's page must return before the permissions are granted. */
    code?: string
    /** Values of the extension's settings. Undefined if the user hasn't saved any. */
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
    isDisabled: DISABLED.includes(extension.id),
    isBroken: extension.id === "old-clock",
    permissions: extension.id === "rainy-day-picker" ? "missing" : "granted",
    ...(extension.id === "harbour-bell" && { values: { volume: "40" } }),
})

export const install = (extension: SampleExtension): Installed => ({
    extension: { ...extension },
    isDisabled: false,
    isBroken: false,
    permissions: "granted",
})

export const isRunning = ({ isDisabled, isBroken, permissions }: Installed) =>
    !isDisabled && !isBroken && permissions === "granted"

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

export function findInstalled(state: ServerState, id: string): Installed {
    const installed = state.get(installedExtensions).all.find(({ extension }) => extension.id === id)
    if (!installed) throw new RequestFailure(404, `There is no extension "${id}"`)
    return installed
}
