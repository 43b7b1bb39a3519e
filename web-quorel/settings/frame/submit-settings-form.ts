import type { SettingsGroups } from "@/core/records/server-settings"
import type { ServerStatus } from "@/core/records/server-status"
import type { ThemeSettings } from "@/core/records/theme-settings"
import { buildSettingsFromForm, type SettingsFormValues, SPOILER_SETTINGS } from "@/core/state/settings-form"
import { pickThemeChanges } from "../theme-changes"

export interface SettingsSteps {
    saveSettings: (settings: SettingsGroups) => Promise<unknown>
    saveTheme: (changes: Partial<ThemeSettings>) => Promise<unknown>
}

/** Each step waits for the one before; a refused one ends them. */
export async function submitSettingsForm(
    values: SettingsFormValues,
    { themeSettings }: ServerStatus,
    { saveSettings, saveTheme }: SettingsSteps,
): Promise<void> {
    await saveSettings(buildSettingsFromForm(values))

    const spoilers = Object.fromEntries(SPOILER_SETTINGS.map((name) => [name, values[name]]))
    const changes = pickThemeChanges(themeSettings, spoilers)
    if (Object.keys(changes).length > 0) await saveTheme(changes)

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
