import { buildThemeUpdate, type UpdateThemeRequest } from "@/core/api/theme"
import type { SettingsGroups } from "@/core/records/server-settings"
import type { ServerStatus } from "@/core/records/server-status"
import { THEME_SETTINGS_DEFAULTS, type ThemeSettings } from "@/core/records/theme-settings"
import { buildSettingsFromForm, type SettingsFormValues, SPOILER_SETTINGS } from "@/core/state/settings-form"

export interface SettingsSteps {
    saveSettings: (settings: SettingsGroups) => Promise<unknown>
    saveTheme: (request: UpdateThemeRequest) => Promise<unknown>
    /** The form's values are the saved ones. */
    markAsSaved: () => void
}

/** Each step waits for the one before; a refused one ends them, and the form keeps what was edited. */
export async function submitSettingsForm(
    values: SettingsFormValues,
    { themeSettings }: ServerStatus,
    { saveSettings, saveTheme, markAsSaved }: SettingsSteps,
): Promise<void> {
    await saveSettings(buildSettingsFromForm(values))

    const theme = { ...THEME_SETTINGS_DEFAULTS, ...themeSettings } as ThemeSettings
    if (SPOILER_SETTINGS.some((name) => theme[name] !== values[name])) {
        const spoilers = Object.fromEntries(SPOILER_SETTINGS.map((name) => [name, values[name]]))
        await saveTheme(buildThemeUpdate(themeSettings, { ...theme, ...spoilers }))
    }
    markAsSaved()

    const desktop = window.desktopBridge?.quorelSettings
    if (desktop) await desktop.set({ ...(await desktop.get()), updateChannel: values.updateChannel || "github" })
}
