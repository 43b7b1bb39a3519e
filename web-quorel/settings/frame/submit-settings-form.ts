import { buildThemeUpdate, type UpdateThemeRequest } from "@/core/api/theme"
import type { SettingsGroups } from "@/core/records/server-settings"
import type { ServerStatus } from "@/core/records/server-status"
import { buildSettingsFromForm, type SettingsFormValues, SPOILER_SETTINGS } from "@/core/state/settings-form"
import { readThemeSettings } from "@/core/state/theme-settings"

export interface SettingsSteps {
    saveSettings: (settings: SettingsGroups) => Promise<unknown>
    saveTheme: (request: UpdateThemeRequest) => Promise<unknown>
}

/** Each step waits for the one before; a refused one ends them. */
export async function submitSettingsForm(
    values: SettingsFormValues,
    { themeSettings }: ServerStatus,
    { saveSettings, saveTheme }: SettingsSteps,
): Promise<void> {
    await saveSettings(buildSettingsFromForm(values))

    const theme = readThemeSettings(themeSettings)
    if (SPOILER_SETTINGS.some((name) => theme[name] !== values[name])) {
        const spoilers = Object.fromEntries(SPOILER_SETTINGS.map((name) => [name, values[name]]))
        await saveTheme(buildThemeUpdate(themeSettings, spoilers))
    }
    await setDesktopUpdateChannel(values.updateChannel || "github")
}

/** By then, the server has everything: a failure leaves nothing unsaved. */
async function setDesktopUpdateChannel(updateChannel: string): Promise<void> {
    const desktop = window.desktopBridge?.quorelSettings
    try {
        await desktop?.set({ ...(await desktop.get()), updateChannel })
    } catch (error) {
        console.error("The update channel could not be set", error)
    }
}
