import { colord } from "colord"
import { toast } from "@/core/browser/toast"
import type { ServerStatus } from "@/core/records/server-status"
import type { ThemeSettings } from "@/core/records/theme-settings"
import type { CustomCSS } from "@/core/state/custom-css"
import { pickThemeChanges } from "../theme-changes"
import { readUiSettingsForm, type UiSettingsFormValues } from "./ui-settings-form-schema"

export interface UiSettingsSteps {
    saveTheme: (changes: Partial<ThemeSettings>) => Promise<unknown>
    applyCustomCSS: (styleSheets: CustomCSS) => void
}

export async function submitUiSettingsForm(
    values: UiSettingsFormValues,
    { themeSettings }: ServerStatus,
    { saveTheme, applyCustomCSS }: UiSettingsSteps,
): Promise<void> {
    if (isLight(values.backgroundColor)) {
        const refusal = "Tovarin does not support light themes"
        toast.error(refusal)
        throw new Error(refusal)
    }
    const { customCSS, mobileCustomCSS } = values
    applyCustomCSS({ customCSS, mobileCustomCSS })
    await saveTheme(pickThemeChanges(themeSettings, readUiSettingsForm(values)))
}

/** By the brightness that the eye perceives. The colour library rounds it, and so takes some darker grays for light. */
function isLight(color: string): boolean {
    const { r, g, b } = colord(color).toRgb()
    return (299 * r + 587 * g + 114 * b) / 1000 >= 255 / 2
}
