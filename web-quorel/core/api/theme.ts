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
    /** The whole record. */
    theme: StoredThemeSettings
}

export function useUpdateTheme() {
    return useRecordChange(API_ENDPOINTS.THEME.UpdateTheme, {
        record: "theme",
        build: layOverTheme,
        onSuccess: [showTheme, invalidate("STATUS", "GetStatus"), success("UI settings saved")],
    })
}

/** Says nothing of its success: it is a part of what the settings page saves. */
export function useSaveThemeWithSettings() {
    return useRecordChange(API_ENDPOINTS.THEME.UpdateTheme, {
        record: "theme",
        about: ["settings-page"],
        build: layOverTheme,
        onSuccess: [showTheme, invalidate("STATUS", "GetStatus")],
    })
}

/** The server replaces the record by its id. */
async function layOverTheme(change: ThemeChange): Promise<UpdateThemeRequest> {
    const stored = (await loadStatus())?.themeSettings
    const theme = { ...readThemeSettings(stored), ...change, id: stored?.id ?? 0 }
    // Nothing is ever quite transparent: 0 stands for a setting that was never made.
    theme.libraryScreenCustomBannerOpacity ||= 100
    theme.libraryScreenCustomBackgroundOpacity ||= 100
    return { theme }
}

/** Shows what the server has taken, before its status is asked for. */
function showTheme(_: unknown, { theme }: UpdateThemeRequest): void {
    appStore.set(serverStatusAtom, (status) => ({ ...status, themeSettings: theme }))
}
