/*
 * Stacks the header, the toolbar and empty spacers that leave room for a banner drawn elsewhere.
 * The theme settings and the first layout item decide which spacers appear.
 */
import type { ReactNode } from "react"
import type { HomeItem } from "@/core/records/home-item"
import { useThemeSettings } from "@/core/state/theme-settings"
import { isHeaderItem } from "./home-layout"

interface HomeTopProps {
    layout: HomeItem[]
    hasEntries: boolean
    header: ReactNode
    toolbar: ReactNode
}

/** The header and the toolbar, with space for a background banner. */
export function HomeTop({ layout: [first], hasEntries, header, toolbar }: HomeTopProps) {
    const { libraryScreenBannerType, libraryScreenCustomBannerImage, hideTopNavbar } = useThemeSettings()
    // This space goes above the toolbar, and only if there are entries.
    const hasPicture =
        libraryScreenBannerType === "dynamic" &&
        hasEntries &&
        (first?.type === "anime-continue-watching" || first?.type === "manga-library")
    // This space goes below the toolbar. An empty layout counts as having no header item. Both
    // spacers are taller when the top navbar is hidden.
    const hasCustomPicture =
        libraryScreenBannerType === "custom" && libraryScreenCustomBannerImage && !(first && isHeaderItem(first))
    return (
        <>
            {header}
            <div data-library-toolbar-top-padding className="h-12 lg:hidden" />
            {hasPicture && <div data-library-toolbar-top-padding className={hideTopNavbar ? "h-40" : "h-28"} />}
            {toolbar}
            {hasCustomPicture && (
                <div data-custom-library-banner-top-spacer className={hideTopNavbar ? "h-56" : "h-40"} />
            )}
        </>
    )
}
