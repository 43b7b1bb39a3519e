import type {
    AutoDownloaderSettings,
    MediaPlayerSettings,
    ServerSettings,
    SettingsGroups,
} from "../records/server-settings"
import type { ServerStatus } from "../records/server-status"
import { anilistLoginModalOpenAtom } from "../state/anilist-login-modal"
import { appStore } from "../state/app-store"
import { queryClient } from "../state/query-client"
import type { GettingStartedPayload } from "../state/settings-form"
import { API_ENDPOINTS } from "./endpoints"
import { mutation, query } from "./hook-factories"
import { showStatus } from "./status"
import { invalidate, success } from "./success-steps"

/** One setting with its new value, such as "mediaPlayer.mpvVortaEnabled" with true. */
export type PatchSettingRequest = {
    [Group in keyof SettingsGroups & string]: {
        [Member in keyof SettingsGroups[Group] & string]: {
            path: `${Group}.${Member}`
            value: SettingsGroups[Group][Member]
        }
    }[keyof SettingsGroups[Group] & string]
}[keyof SettingsGroups & string]

/** The status carries the settings too. */
const refetchSettings = [invalidate("SETTINGS", "GetSettings"), invalidate("STATUS", "GetStatus")]

/** What the library shows depends on some of the settings. */
const refetchSettingsAndLibrary = [
    ...refetchSettings,
    invalidate("ANIME_COLLECTION", "GetLibraryCollection"),
    invalidate("ANIME_ENTRIES", "GetMissingEpisodes"),
]

export const useGetSettings = query("SETTINGS", "GetSettings").returns<ServerSettings>()

export const useGettingStarted = mutation("SETTINGS", "GettingStarted").sends<GettingStartedPayload, ServerStatus>({
    onSuccess: [...refetchSettings, () => appStore.set(anilistLoginModalOpenAtom, true)],
})

export const useSaveSettings = mutation("SETTINGS", "SaveSettings").sends<SettingsGroups, ServerStatus>({
    onSuccess: [showStatus, showSettings, ...refetchSettingsAndLibrary, success("Settings saved")],
})

export const usePatchSetting = mutation("SETTINGS", "PatchSetting").sends<PatchSettingRequest, ServerStatus>({
    onSuccess: [showStatus, showSettings, ...refetchSettingsAndLibrary, success("Settings updated")],
})

/** The reply already says what the refetch will. */
function showSettings(status: ServerStatus | undefined): void {
    if (status) queryClient.setQueryData([API_ENDPOINTS.SETTINGS.GetSettings.key], status.settings)
}

export const useSaveAutoDownloaderSettings = mutation(
    "SETTINGS",
    "SaveAutoDownloaderSettings",
).sends<AutoDownloaderSettings>({
    onSuccess: [...refetchSettings, success("Settings saved")],
})

export const useSaveMediaPlayerSettings = mutation("SETTINGS", "SaveMediaPlayerSettings").sends<{
    mediaPlayer: MediaPlayerSettings
}>({
    onSuccess: refetchSettings,
})
