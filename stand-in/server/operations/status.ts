import type { ServerStatus } from "@/core/records/server-status"
import { PICTURES_ADDRESS } from "../library/pictures"
import type { Call, Operations } from "../operation"
import { serverSettings } from "./settings"
import { themeSettings } from "./theme"

/** Members that a test has set, whatever the server would say. */
export const statusChanges = (): ServerStatus => ({})

const OPERATING_SYSTEMS: Partial<Record<NodeJS.Platform, string>> = { win32: "windows", darwin: "darwin" }

export function readStatus({ state, client }: Call): ServerStatus {
    const portrait = `${PICTURES_ADDRESS}faces/2.webp`
    return {
        serverReady: true,
        serverHasPassword: Boolean(state.options.password),
        isOffline: false,
        updating: false,
        version: "3.1.0",
        versionName: "Lantern",
        os: OPERATING_SYSTEMS[process.platform] ?? "linux",
        dataDir: state.options.dataFolder,
        isDesktopSidecar: state.options.isDesktopSidecar,
        clientDevice: "desktop",
        clientPlatform: client.platform,
        clientUserAgent: client.userAgent,
        showChangelogTour: "",
        user: { viewer: { name: "Tomoko", avatar: { large: portrait, medium: portrait } }, isSimulated: false },
        settings: state.get(serverSettings),
        debridSettings: { enabled: false, provider: "", includeDebridStreamInLibrary: false },
        torrentstreamSettings: { enabled: true, includeInLibrary: false },
        mediastreamSettings: { transcodeEnabled: false },
        themeSettings: state.get(themeSettings),
        featureFlags: { builtinTorrentClient: true, dummyDebrid: false },
        disabledFeatures: [],
        ...state.get(statusChanges),
    }
}

export const statusOperations: Operations<"STATUS"> = {
    GetStatus: readStatus,
}
