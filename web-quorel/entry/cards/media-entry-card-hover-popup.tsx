import type { ComponentProps } from "react"
import { useThemeSettings } from "@/core/state/theme-settings"
import { cn } from "@/ui/foundation/class-names"

export type MediaEntryCardHoverPopupProps = Omit<ComponentProps<"div">, "className"> & { shouldRenderPopup: boolean }

export function MediaEntryCardHoverPopup({ shouldRenderPopup, children, ...rest }: MediaEntryCardHoverPopupProps) {
    const { enableMediaCardBlurredBackground } = useThemeSettings()
    return (
        <div
            {...rest}
            data-media-entry-card-hover-popup
            data-state={shouldRenderPopup ? "open" : "closed"}
            className={cn(
                "absolute -top-[5%] -left-[1.5%] z-2 hidden h-[105%] w-[103%] overflow-hidden rounded-2xl border border-white/10",
                shouldRenderPopup && [
                    "shadow-float transition-opacity duration-150 lg:block starting:opacity-0",
                    "group-has-[>a:focus-visible]/media-entry-card:border-white/40",
                    // Hide the popup if its content failed to render, so that the card remains usable.
                    "has-[>[data-media-entry-card-hover-popup-content]:empty]:invisible",
                ],
                enableMediaCardBlurredBackground ? "bg-gray-950/90 backdrop-blur-xl" : "bg-(image:--sheen) bg-popup",
            )}
        >
            {shouldRenderPopup && (
                <>
                    {enableMediaCardBlurredBackground && (
                        <div
                            data-media-entry-card-hover-popup-image-blur-gradient
                            className="absolute inset-x-0 top-0 h-1/2 bg-linear-to-b from-background to-transparent"
                        />
                    )}
                    <div
                        data-media-entry-card-hover-popup-content
                        className="relative flex h-full flex-col justify-between"
                    >
                        {children}
                    </div>
                </>
            )}
        </div>
    )
}

export function MediaEntryCardHoverPopupBody({ className, ...rest }: ComponentProps<"div">) {
    return (
        <div
            {...rest}
            data-media-entry-card-hover-popup-body
            className={cn("flex flex-col gap-2.5 select-none", className)}
        />
    )
}

export function MediaEntryCardHoverPopupFooter({ className, ...rest }: ComponentProps<"div">) {
    return (
        <div
            {...rest}
            data-media-entry-card-hover-popup-footer
            className={cn("flex items-center gap-1.5 [&_button]:relative", className)}
        />
    )
}
