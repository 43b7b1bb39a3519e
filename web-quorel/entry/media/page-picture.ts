import type { ThemeSettings } from "@/core/records/theme-settings"

/** True if the user's background image is so opaque that text on it needs a panel to be readable. */
export function needsPanelOverBackground({
    libraryScreenCustomBackgroundImage,
    libraryScreenCustomBackgroundOpacity,
}: ThemeSettings): boolean {
    return !!libraryScreenCustomBackgroundImage && libraryScreenCustomBackgroundOpacity > 5
}
