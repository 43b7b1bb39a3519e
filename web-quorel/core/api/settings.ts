import type { MediaPlayerSettings, ServerSettings, SettingsGroups } from "../records/server-settings"
import type { ServerStatus } from "../records/server-status"
import { anilistLoginModalOpenAtom } from "../state/anilist-login-modal"
import { appStore } from "../state/app-store"
import { queryClient } from "../state/query-client"
import {
    buildSettingsFormDefaults,
    buildSettingsFromForm,
    type GettingStartedPayload,
    type SettingsFormValues,
} from "../state/settings-form"
import { API_ENDPOINTS } from "./endpoints"
import { mutation, query } from "./hook-factories"
import { requireRecord, useRecordChange } from "./record-change"
import { loadStatus, showStatus } from "./status"
import { invalidate, success, withoutWaiting } from "./success-steps"

/** One setting with its new value, such as "mediaPlayer.mpvVortaEnabled" with true. */
export type PatchSettingRequest = {
    [Group in keyof SettingsGroups & string]: {
        [Member in keyof SettingsGroups[Group] & string]: {
            path: `${Group}.${Member}`
            value: SettingsGroups[Group][Member]
        }
    }[keyof SettingsGroups[Group] & string]
}[keyof SettingsGroups & string]

/** The server keeps all of its settings in one record, and several operations write into it. */
export const SERVER_SETTINGS_RECORD = "settings"

/** The status carries the settings too. */
export const refetchSettings = [invalidate("SETTINGS", "GetSettings"), invalidate("STATUS", "GetStatus")]

/** What the library shows depends on some of the settings. */
const refetchSettingsAndLibrary = [
    ...refetchSettings,
    withoutWaiting(invalidate("ANIME_COLLECTION", "GetLibraryCollection")),
    withoutWaiting(invalidate("ANIME_ENTRIES", "GetMissingEpisodes")),
]

export const useGetSettings = query("SETTINGS", "GetSettings").returns<ServerSettings>()

export const useGettingStarted = mutation("SETTINGS", "GettingStarted").sends<GettingStartedPayload, ServerStatus>({
    onSuccess: [...refetchSettings, () => appStore.set(anilistLoginModalOpenAtom, true)],
})

/** Says nothing of its success: it is a part of what its senders save. */
export function useSaveSettings() {
    return useRecordChange(API_ENDPOINTS.SETTINGS.SaveSettings, {
        record: SERVER_SETTINGS_RECORD,
        build: async (change: Partial<SettingsFormValues>) =>
            buildSettingsFromForm({ ...buildSettingsFormDefaults({ settings: await loadSettings() }), ...change }),
        onSuccess: [showStatus, showSettings],
        refetches: refetchSettingsAndLibrary,
    })
}

export function usePatchSetting() {
    return useRecordChange(API_ENDPOINTS.SETTINGS.PatchSetting, {
        record: SERVER_SETTINGS_RECORD,
        build: (change: PatchSettingRequest) => change,
        onSuccess: [showStatus, showSettings, success("Settings updated")],
        refetches: refetchSettingsAndLibrary,
    })
}

/** The reply already says what the refetch will. */
function showSettings(status: ServerStatus | undefined): void {
    if (status) queryClient.setQueryData([API_ENDPOINTS.SETTINGS.GetSettings.key], status.settings)
}

/** The changed settings, or what makes them of those that the server has now. */
type MediaPlayerChange = MediaPlayerSettings | ((current: MediaPlayerSettings) => MediaPlayerSettings)

export function useSaveMediaPlayerSettings() {
    return useRecordChange(API_ENDPOINTS.SETTINGS.SaveMediaPlayerSettings, {
        record: SERVER_SETTINGS_RECORD,
        build: async (change: MediaPlayerChange) => {
            const current = (await loadSettings()).mediaPlayer ?? {}
            return { mediaPlayer: { ...current, ...(typeof change === "function" ? change(current) : change) } }
        },
        refetches: refetchSettings,
    })
}

/** What the server has now, for a change of one of its groups. */
export async function loadSettings(): Promise<ServerSettings> {
    return requireRecord((await loadStatus())?.settings)
}
