import type { ComponentProps } from "react"
import type { AnimeMedia } from "@/core/records/anime-media"
import { useThemeSettings } from "@/core/state/theme-settings"
import { cn } from "@/ui/foundation/class-names"
import { isPastBanner, useScroll } from "@/ui/foundation/use-scroll"
import { BannerFrame } from "@/ui/layout/banner-frame"
import { BannerPicture } from "@/ui/layout/banner-picture"

export interface SpotlightBannerProps extends ComponentProps<"div"> {
    media: AnimeMedia | null | undefined
    /** Replaces the media's own images. */
    customPicture?: string
    isTransitioning: boolean
    shouldBlurBanner: boolean
    /** Hides the image while the children, such as a trailer, play in its place. */
    isPictureHidden?: boolean
}

/** Shows the media's banner or cover, with edges that fade into the page. */
export function SpotlightBanner({
    media,
    customPicture,
    isTransitioning,
    shouldBlurBanner,
    isPictureHidden,
    className,
    children,
    ...rest
}: SpotlightBannerProps) {
    const { mediaPageBannerSize } = useThemeSettings()
    const isScrolledAway = useScroll(isPastBanner)
    const picture = customPicture || media?.bannerImage || media?.coverImage?.extraLarge
    return (
        <BannerFrame
            {...rest}
            className={cn("h-72 lg:h-140", mediaPageBannerSize === "small" && "lg:h-120", className)}
        >
            <div className="fade-in absolute inset-0 animate-in overflow-hidden duration-1200">
                <div
                    className={cn(
                        "absolute inset-0 transition-[opacity,translate,scale] duration-1000 ease-glide motion-reduce:transition-none",
                        isScrolledAway && "opacity-5",
                        isTransitioning && "motion-safe:-translate-x-1 motion-safe:scale-101",
                    )}
                >
                    {picture && (
                        <div
                            className={cn(
                                "absolute inset-0 transition-opacity duration-500",
                                isPictureHidden && "opacity-0",
                            )}
                        >
                            <BannerPicture src={picture} className={media?.bannerImage ? undefined : "opacity-35"} />
                        </div>
                    )}
                    {shouldBlurBanner && <div className="absolute inset-0 backdrop-blur-2xl" />}
                    {children}
                    <div
                        className={cn(
                            "absolute inset-0 bg-background opacity-0 transition-opacity duration-1000 motion-reduce:transition-none",
                            isTransitioning && "opacity-70 duration-300",
                        )}
                    />
                </div>
                <div className="fade-from-t absolute inset-x-0 top-0 h-32 opacity-50" />
                <div className="fade-from-b absolute inset-x-0 bottom-0 h-96" />
                <div className="fade-under-text absolute inset-0 hidden lg:block" />
                <div className="fade-from-r absolute inset-y-0 right-0 w-96 opacity-70" />
            </div>
            <div className="fade-from-t absolute inset-x-0 top-full h-20" />
        </BannerFrame>
    )
}
