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

/** A setting's path and new value, such as "mediaPlayer.mpvVortaEnabled" and true. */
export type PatchSettingRequest = {
    [Group in keyof SettingsGroups & string]: {
        [Member in keyof SettingsGroups[Group] & string]: {
            path: `${Group}.${Member}`
            value: SettingsGroups[Group][Member]
        }
    }[keyof SettingsGroups[Group] & string]
}[keyof SettingsGroups & string]

/** Name of the record that contains most of the server's settings. Several operations change it. */
export const SERVER_SETTINGS_RECORD = "settings"

/** The status is refetched because it contains the settings. */
export const refetchSettings = [invalidate("SETTINGS", "GetSettings"), invalidate("STATUS", "GetStatus")]

/** The library is refetched because its contents depend on some settings. */
const refetchSettingsAndLibrary = [
    ...refetchSettings,
    withoutWaiting(invalidate("ANIME_COLLECTION", "GetLibraryCollection")),
    withoutWaiting(invalidate("ANIME_ENTRIES", "GetMissingEpisodes")),
]

export const useGetSettings = query("SETTINGS", "GetSettings").returns<ServerSettings>()

export const useGettingStarted = mutation("SETTINGS", "GettingStarted").sends<GettingStartedPayload, ServerStatus>({
    onSuccess: [...refetchSettings, () => appStore.set(anilistLoginModalOpenAtom, true)],
})

/** Success shows no toast, because the callers save other data at the same time and show one toast for everything. */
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

/** Caches the settings from the response, so that screens show them before the refetch has finished. */
function showSettings(status: ServerStatus | undefined): void {
    if (status) queryClient.setQueryData([API_ENDPOINTS.SETTINGS.GetSettings.key], status.settings)
}

/** The changed settings, or a function that derives them from the server's current ones. */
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

/** Loads the server's current settings. Throws an error if there are none. */
export async function loadSettings(): Promise<ServerSettings> {
    return requireRecord((await loadStatus())?.settings)
}
