import type { ComponentProps } from "react"
import { useThemeSettings } from "@/core/state/theme-settings"
import { Skeleton } from "@/ui/feedback/skeleton"
import { cn } from "@/ui/foundation/class-names"
import { BannerFrame } from "@/ui/layout/banner-frame"

/** Gives the discover header and its placeholder the same height. */
export function DiscoverHeaderFrame({ className, ...rest }: ComponentProps<"div">) {
    const { hideTopNavbar, mediaPageBannerSize } = useThemeSettings()
    const isSmall = mediaPageBannerSize === "small"
    return (
        <div
            {...rest}
            className={cn(
                // Narrow windows need less height, because the title and description are hidden there.
                "h-24",
                // Extends up into the page's top padding.
                isSmall ? "lg:-mt-4" : "lg:-mt-8",
                isSmall === hideTopNavbar ? "lg:h-112" : isSmall ? "lg:h-96" : "lg:h-128",
                className,
            )}
        />
    )
}

/** Placeholder for the header until its media have loaded. */
export function DiscoverHeaderSkeleton() {
    const { mediaPageBannerSize } = useThemeSettings()
    return (
        <DiscoverHeaderFrame aria-hidden="true">
            <BannerFrame className={cn("h-72 lg:h-140", mediaPageBannerSize === "small" && "lg:h-120")}>
                <Skeleton className="size-full rounded-none" />
                <div className="fade-from-b absolute inset-x-0 bottom-0 h-96" />
            </BannerFrame>
        </DiscoverHeaderFrame>
    )
}
