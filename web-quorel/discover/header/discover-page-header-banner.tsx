/*
 * Draws the banner picture of the displayed media and, on request, mounts a trailer over it. The
 * caller owns the trailer's state: `showTrailer` mounts the embed, its load and error events go
 * back through the callbacks, and `trailerLoaded` finally swaps the picture for the video.
 */
import type { AnimeMedia } from "@/core/records/anime-media"
import { getPlayableTrailerId, TrailerEmbed } from "@/entry/media/trailer-embed"
import { SpotlightBanner } from "@/entry/spotlight/spotlight-banner"
import { cn } from "@/ui/foundation/class-names"

export interface DiscoverPageHeaderBannerProps {
    media: AnimeMedia
    isTransitioning: boolean
    shouldBlurBanner: boolean
    showTrailer: boolean
    /**
     * Set by the header a second after the load event, not at the event itself. Until then the
     * video is mounted but transparent, and the picture stays visible.
     */
    trailerLoaded: boolean
    onTrailerLoad: () => void
    onTrailerError: () => void
}

/** The media's banner. A trailer can play in its place. */
export function DiscoverPageHeaderBanner({
    media,
    showTrailer,
    trailerLoaded,
    onTrailerLoad,
    onTrailerError,
    ...look
}: DiscoverPageHeaderBannerProps) {
    // Falsy if no trailer is wanted or none is playable, and then only the picture is drawn.
    const trailerId = showTrailer && getPlayableTrailerId(media.trailer)
    return (
        <SpotlightBanner data-discover-page-header-banner-image media={media} isPictureHidden={trailerLoaded} {...look}>
            {trailerId && (
                // Larger than the banner, to cut off the black bars around the video.
                <div
                    className={cn(
                        "absolute inset-0 transition-opacity duration-500 lg:scale-180 2xl:scale-250",
                        !trailerLoaded && "opacity-0",
                    )}
                >
                    <TrailerEmbed trailerId={trailerId} isBanner onLoad={onTrailerLoad} onError={onTrailerError} />
                </div>
            )}
        </SpotlightBanner>
    )
}
