/*
 * Shows the banner behind the header for the current episode. The transition and blur flags go
 * through to the spotlight banner unchanged.
 */
import { getAssetUrl } from "@/core/api/asset-urls"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { useThemeSettings } from "@/core/state/theme-settings"
import { SpotlightBanner } from "@/entry/spotlight/spotlight-banner"

export interface ContinueWatchingHeaderBannerProps {
    episode: AnimeEntryEpisode
    isTransitioning: boolean
    shouldBlurBanner: boolean
}

/** The anime's banner, or the custom banner from the theme settings. */
export function ContinueWatchingHeaderBanner({ episode, ...look }: ContinueWatchingHeaderBannerProps) {
    const { libraryScreenBannerType, libraryScreenCustomBannerImage } = useThemeSettings()
    // Needs both the "custom" type and an image. If either is missing, no custom picture is passed
    // and the banner has just the anime to go by.
    const customBanner = libraryScreenBannerType === "custom" && libraryScreenCustomBannerImage
    return (
        <SpotlightBanner
            data-continue-watching-header-banner-image
            media={episode.baseAnime}
            customPicture={customBanner ? getAssetUrl(customBanner) : undefined}
            {...look}
        />
    )
}
