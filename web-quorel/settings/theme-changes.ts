import isEqual from "fast-deep-equal"
import type { StoredThemeSettings } from "@/core/records/server-status"
import type { ThemeSettings } from "@/core/records/theme-settings"
import { readThemeSettings } from "@/core/state/theme-settings"

/** Of a form's theme settings, those that the stored record doesn't have. */
export function pickThemeChanges(
    record: StoredThemeSettings | null | undefined,
    settings: Partial<ThemeSettings>,
): Partial<ThemeSettings> {
    const stored: { [setting: string]: unknown } = { ...readThemeSettings(record) }
    return Object.fromEntries(Object.entries(settings).filter(([name, value]) => !isEqual(value, stored[name])))
}
