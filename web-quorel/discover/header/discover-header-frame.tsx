import type { ComponentProps } from "react"
import { useThemeSettings } from "@/core/state/theme-settings"
import { Skeleton } from "@/ui/feedback/skeleton"
import { cn } from "@/ui/foundation/class-names"
import { BannerFrame } from "@/ui/layout/banner-frame"

/** As high as the discover header, whatever is in it. */
export function DiscoverHeaderFrame({ className, ...rest }: ComponentProps<"div">) {
    const { hideTopNavbar, mediaPageBannerSize } = useThemeSettings()
    const isSmall = mediaPageBannerSize === "small"
    return (
        <div
            {...rest}
            className={cn(
                // On a phone, a strip of the picture.
                "h-24",
                // Up into the page's own margin, from which the details keep their distance.
                isSmall ? "lg:-mt-4" : "lg:-mt-8",
                isSmall === hideTopNavbar ? "lg:h-112" : isSmall ? "lg:h-96" : "lg:h-128",
                className,
            )}
        />
    )
}

/** Stands in for the header until there is something to show. */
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
