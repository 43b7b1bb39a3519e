import type { StoredThemeSettings } from "../records/server-status"
import type { ThemeSettings } from "../records/theme-settings"
import { appStore } from "../state/app-store"
import { serverStatusAtom } from "../state/server-status"
import { readThemeSettings } from "../state/theme-settings"
import { API_ENDPOINTS } from "./endpoints"
import { useRecordChange } from "./record-change"
import { loadStatus } from "./status"
import { invalidate, success } from "./success-steps"

type ThemeChange = Partial<ThemeSettings>

interface UpdateThemeRequest {
    /** All theme settings, because the server replaces the whole record. */
    theme: StoredThemeSettings
}

export function useUpdateTheme() {
    return useRecordChange(API_ENDPOINTS.THEME.UpdateTheme, {
        record: "theme",
        build: mergeThemeChange,
        onSuccess: [showTheme, invalidate("STATUS", "GetStatus"), success("UI settings saved")],
    })
}

/** Success shows no toast, because the settings page shows one for everything that it saves. */
export function useSaveThemeWithSettings() {
    return useRecordChange(API_ENDPOINTS.THEME.UpdateTheme, {
        record: "theme",
        about: ["settings-page"],
        build: mergeThemeChange,
        onSuccess: [showTheme, invalidate("STATUS", "GetStatus")],
    })
}

/**
 * Merges a change into the stored theme. The ID is required, because the server uses it to find the record to replace.
 */
async function mergeThemeChange(change: ThemeChange): Promise<UpdateThemeRequest> {
    const stored = (await loadStatus())?.themeSettings
    const theme = { ...readThemeSettings(stored), ...change, id: stored?.id ?? 0 }
    // An opacity of 0 means that the setting was never saved, so use full opacity instead.
    theme.libraryScreenCustomBannerOpacity ||= 100
    theme.libraryScreenCustomBackgroundOpacity ||= 100
    return { theme }
}

/** Shows the saved theme without waiting for the status to be refetched. */
function showTheme(_: unknown, { theme }: UpdateThemeRequest): void {
    appStore.set(serverStatusAtom, (status) => ({ ...status, themeSettings: theme }))
}
