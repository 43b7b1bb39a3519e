import { useAtomValue, useSetAtom } from "jotai"
import { useLayoutEffect } from "react"
import { usePathname } from "@/core/navigation/router"
import type { EntryType } from "@/core/records/list-entry"
import { useThemeSettings } from "@/core/state/theme-settings"
import { DiscoverHeaderFeed } from "./discover-header-feed"
import { DiscoverHeaderFrame, DiscoverHeaderSkeleton } from "./discover-header-frame"
import { DiscoverPageHeaderBanner } from "./discover-page-header-banner"
import { DiscoverPageHeaderDetails } from "./discover-page-header-details"
import {
    discoverHeaderFadingAtom,
    discoverHeaderHoveredAtom,
    discoverHeaderMediaAtom,
    discoverPageTypeAtom,
    type HeaderMedia,
} from "./header-state"
import { useBannerTrailer } from "./use-banner-trailer"

export interface DiscoverPageHeaderProps {
    /** Whether to show trending anime or trending manga. If undefined, only the previous banner is shown. */
    feed?: EntryType
}

/** A slideshow of trending anime or manga. */
export function DiscoverPageHeader({ feed }: DiscoverPageHeaderProps) {
    const shown = useAtomValue(discoverHeaderMediaAtom)
    useFirstTabAfterHome()
    return (
        <>
            {feed && <DiscoverHeaderFeed key={feed} type={feed} />}
            {shown ? <ShownMedia shown={shown} feed={feed} /> : <DiscoverHeaderSkeleton />}
        </>
    )
}

function ShownMedia({ shown: { type, media }, feed }: DiscoverPageHeaderProps & { shown: HeaderMedia }) {
    const { mediaPageBannerType } = useThemeSettings()
    const isFading = useAtomValue(discoverHeaderFadingAtom)
    const isHovered = useAtomValue(discoverHeaderHoveredAtom)
    const trailer = useBannerTrailer(media, isHovered && !isFading)
    return (
        // Don't animate this element: the banner would lose its fixed position. The children fade in instead.
        // Clip panels that slide in from the side, so that they don't widen the page. Don't clip them in an element
        // without a height, because Safari wouldn't draw them.
        <DiscoverHeaderFrame data-discover-page-header className="__header overflow-x-clip">
            <DiscoverPageHeaderBanner
                media={media}
                isTransitioning={isFading}
                shouldBlurBanner={mediaPageBannerType === "blur-when-unavailable" && !media.bannerImage}
                {...trailer}
            />
            {feed && (
                <div className="relative z-5 hidden lg:block">
                    <DiscoverPageHeaderDetails media={media} type={type} feed={feed} />
                </div>
            )}
        </DiscoverHeaderFrame>
    )
}

/** Resets the discover page to its first tab when the header is shown on the home screen. */
function useFirstTabAfterHome(): void {
    const isHome = usePathname() === "/"
    const setPageType = useSetAtom(discoverPageTypeAtom)
    useLayoutEffect(() => {
        if (isHome) setPageType("anime")
    }, [isHome, setPageType])
}
