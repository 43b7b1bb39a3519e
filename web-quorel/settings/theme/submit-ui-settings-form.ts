import { colord } from "colord"
import { toast } from "@/core/browser/toast"
import type { CustomCSS } from "@/core/state/custom-css"
import { readUiSettingsForm, type UiSettingsFormValues } from "./ui-settings-form-schema"

export interface UiSettingsSteps {
    saveTheme: (changes: UiSettingsFormValues) => Promise<unknown>
    applyCustomCSS: (styleSheets: CustomCSS) => void
    markAsSaved: () => void
    reloadPage: () => void
}

export async function submitUiSettingsForm(
    values: UiSettingsFormValues,
    saved: { enableColorSettings: boolean },
    { saveTheme, applyCustomCSS, markAsSaved, reloadPage }: UiSettingsSteps,
): Promise<void> {
    if (isLight(values.backgroundColor)) {
        toast.error("Tovarin does not support light themes")
        return
    }
    const { customCSS, mobileCustomCSS, enableColorSettings } = values
    const saving = saveTheme(readUiSettingsForm(values))
    applyCustomCSS({ customCSS, mobileCustomCSS })
    await saving

    markAsSaved()
    if (saved.enableColorSettings && !enableColorSettings) reloadPage()
}

/** By the brightness that the eye perceives. The colour library rounds it, and so takes some darker grays for light. */
function isLight(color: string): boolean {
    const { r, g, b } = colord(color).toRgb()
    return (299 * r + 587 * g + 114 * b) / 1000 >= 255 / 2
}
