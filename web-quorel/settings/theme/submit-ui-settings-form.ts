/*
 * Submits the UI settings: it refuses a light background, applies the custom CSS on this device
 * and then sends the changed values.
 */
import { colord } from "colord"
import { toast } from "@/core/browser/toast"
import type { ThemeSettings } from "@/core/records/theme-settings"
import type { CustomCSS } from "@/core/state/custom-css"
import type { UiSettingsFormValues } from "./ui-settings-form-schema"

export interface UiSettingsSteps {
    saveTheme: (change: Partial<ThemeSettings>) => Promise<unknown>
    applyCustomCSS: (styleSheets: CustomCSS) => void
}

export async function submitUiSettingsForm(
    change: Partial<UiSettingsFormValues>,
    { backgroundColor, customCSS, mobileCustomCSS }: UiSettingsFormValues,
    { saveTheme, applyCustomCSS }: UiSettingsSteps,
): Promise<void> {
    if (isLight(backgroundColor)) {
        const refusal = "Tovarin does not support light themes"
        toast.error(refusal)
        // Rejects the promise, so the caller learns that nothing was applied or saved.
        throw new Error(refusal)
    }
    // Runs even if nothing changed, and before the request, so a failed save leaves the style
    // sheets applied.
    applyCustomCSS({ customCSS, mobileCustomCSS })
    if (Object.keys(change).length > 0) await saveTheme(change)
}

/** Whether the perceived brightness of a color is at least half of the maximum. */
function isLight(color: string): boolean {
    // #070707 gives 7 and passes; #808080 gives 128, above the limit of 127.5.
    const { r, g, b } = colord(color).toRgb()
    return (299 * r + 587 * g + 114 * b) / 1000 >= 255 / 2
}
