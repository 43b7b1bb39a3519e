import type { ThemeSettings } from "@/core/records/theme-settings"

/** The user's own picture behind the page is strong enough to make bare texts hard to read. */
export function needsPanelOverPagePicture({
    libraryScreenCustomBackgroundImage,
    libraryScreenCustomBackgroundOpacity,
}: ThemeSettings): boolean {
    return !!libraryScreenCustomBackgroundImage && libraryScreenCustomBackgroundOpacity > 5
}
