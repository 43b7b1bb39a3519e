import { useThemeSettings } from "@/core/state/theme-settings"
import { cn } from "@/ui/foundation/class-names"
import { isPastBanner, useScroll } from "@/ui/foundation/use-scroll"
import { BannerFrame } from "@/ui/layout/banner-frame"
import { BannerPicture } from "@/ui/layout/banner-picture"

interface LibraryBannerProps {
    picture?: string
    /** True while the image fades out before the next one appears. */
    isLeaving?: boolean
    isDimmed?: boolean
    className?: string
}

/** A background image for a library. Scrolling down fades it and zooms in slightly. */
export function LibraryBanner({ picture, isLeaving, isDimmed, className }: LibraryBannerProps) {
    const { libraryScreenCustomBackgroundImage } = useThemeSettings()
    const isScrolledAway = useScroll(isPastBanner)
    const zoom = useScroll((scrollTop) => Math.min(1 + scrollTop * 0.0002, 1.03))
    return (
        <BannerFrame
            data-library-header-container
            className={cn("LIB_HEADER_CONTAINER h-88", libraryScreenCustomBackgroundImage && "-top-8 h-100", className)}
        >
            <div
                data-library-header-banner-top-gradient
                className="fade-from-t absolute inset-x-0 top-0 z-1 h-40 opacity-70"
            />
            <div
                data-library-header-inner-container
                className="LIB_HEADER_INNER_CONTAINER fade-in relative h-full animate-in overflow-hidden fill-mode-backwards delay-200 duration-1000"
            >
                <div
                    data-library-header-image-container
                    className={cn(
                        "absolute inset-0 transition-[opacity,scale] duration-700 motion-reduce:scale-100!",
                        isScrolledAway ? "opacity-5" : isDimmed && "opacity-15",
                    )}
                    style={{ scale: zoom }}
                >
                    {picture && (
                        <BannerPicture
                            data-library-header-banner-image
                            src={picture}
                            className={cn(isLeaving && "opacity-40")}
                        />
                    )}
                </div>
                <div className="fade-under-text absolute inset-0 [--text-end:24rem] max-lg:hidden" />
                <div
                    data-library-header-banner-inner-container-top-gradient
                    className="fade-from-t absolute inset-x-0 top-0 h-20 opacity-50"
                />
                <div
                    data-library-header-banner-inner-container-bottom-gradient
                    className="fade-from-b absolute inset-x-0 bottom-0 h-full lg:h-72"
                />
            </div>
            <div
                data-library-header-banner-bottom-gradient
                data-library-header-banner-bottom-fade
                className="LIB_HEADER_IMG_BOTTOM_FADE fade-from-t absolute inset-x-0 top-full h-20"
            />
        </BannerFrame>
    )
}
