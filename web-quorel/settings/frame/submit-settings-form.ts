import type { SettingsGroups } from "@/core/records/server-settings"
import type { ThemeSettings } from "@/core/records/theme-settings"
import { type SettingsFormValues, SPOILER_SETTINGS } from "@/core/state/settings-form"

export interface SettingsSteps {
    saveSettings: (change: Partial<SettingsFormValues>) => Promise<{ sent: SettingsGroups } | undefined>
    saveTheme: (change: Partial<ThemeSettings>) => Promise<unknown>
}

/** Saves the changed settings step by step. If a step fails, the following ones are skipped. */
export async function submitSettingsForm(
    change: Partial<SettingsFormValues>,
    { saveSettings, saveTheme }: SettingsSteps,
): Promise<void> {
    const changed = Object.entries(change)
    const settings = changed.filter(([name]) => !isSpoilerSetting(name))
    const spoilers = changed.filter(([name]) => isSpoilerSetting(name))

    const saved = settings.length > 0 ? await saveSettings(Object.fromEntries(settings)) : undefined
    if (spoilers.length > 0) await saveTheme(Object.fromEntries(spoilers))
    if (saved) await setDesktopUpdateChannel(saved.sent.library.updateChannel)
}

const isSpoilerSetting = (name: string) => SPOILER_SETTINGS.some((spoiler) => spoiler === name)

/**
 * Sets the desktop application's update channel to the server's, which another device may have chosen. A failure is
 * only logged, because the server has already saved all settings.
 */
async function setDesktopUpdateChannel(updateChannel: string): Promise<void> {
    try {
        await window.desktopBridge?.quorelSettings.set({ updateChannel })
    } catch (error) {
        console.error("The update channel could not be set", error)
    }
}
