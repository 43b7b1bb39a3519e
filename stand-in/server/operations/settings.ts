import {
    type AutoDownloaderSettings,
    type MediaPlayerSettings,
    SERVER_SETTINGS,
    type ServerSettings,
} from "@/core/records/server-settings"
import type { Call, Operations } from "../operation"
import { RequestFailure } from "../request-failure"
import { readStatus, statusChanges } from "./status"
import { serverSettings } from "./stored-settings"

/** Saves groups of settings. Groups that aren't sent stay unchanged. */
function save({ state }: Call, groups: ServerSettings) {
    Object.assign(state.get(serverSettings), groups, { updatedAt: new Date().toISOString() })
}

const settingsGroups = (sent: ServerSettings): ServerSettings =>
    Object.fromEntries(Object.entries(sent).filter(([name]) => Object.hasOwn(SERVER_SETTINGS, name)))

export const settingsOperations: Operations<"SETTINGS"> = {
    GetSettings: ({ state }) => state.get(serverSettings),
    GettingStarted(call, payload: ServerSettings) {
        save(call, settingsGroups(payload))
        // A test may have removed the settings from the status to show the first-run wizard, so restore them.
        delete call.state.get(statusChanges).settings
        return readStatus(call)
    },
    SaveSettings(call, groups: ServerSettings) {
        save(call, settingsGroups(groups))
        return readStatus(call)
    },
    PatchSetting(call, { path, value }: { path: string; value: unknown }) {
        const [name = "", member = ""] = path.split(".")
        const groups: Record<string, object> = SERVER_SETTINGS
        if (!Object.hasOwn(groups, name) || !Object.hasOwn(groups[name] ?? {}, member)) {
            throw new RequestFailure(400, `There is no setting ${path}`)
        }
        const group = call.state.get(serverSettings)[name as keyof typeof SERVER_SETTINGS]
        save(call, { [name]: { ...group, [member]: value } })
        return readStatus(call)
    },
    SaveAutoDownloaderSettings: (call, autoDownloader: AutoDownloaderSettings) => save(call, { autoDownloader }),
    SaveMediaPlayerSettings: (call, { mediaPlayer }: { mediaPlayer: MediaPlayerSettings }) =>
        save(call, { mediaPlayer }),
}
