import type { ComponentProps } from "react"
import { zeroRightClassName } from "react-remove-scroll-bar"
import { useThemeSettings } from "@/core/state/theme-settings"
import { cn } from "@/ui/foundation/class-names"
import { TRANSPARENT_SIDEBAR_BANNER_CLASS } from "@/ui/foundation/transparent-sidebar-banner"

/** Positions a banner at the top, behind the page. If the sidebar is transparent, the banner also extends under it. */
export function BannerFrame({ className, children, ...rest }: ComponentProps<"div">) {
    const { disableSidebarTransparency, libraryScreenCustomBackgroundImage } = useThemeSettings()
    return (
        <div
            {...rest}
            className={cn(
                // Keeps the banner's width when a dialog hides the scrollbar.
                zeroRightClassName,
                "pointer-events-none inset-x-0 top-0 lg:left-20",
                libraryScreenCustomBackgroundImage ? "absolute" : "fixed",
                className,
            )}
        >
            <div className={cn("relative h-full", !disableSidebarTransparency && TRANSPARENT_SIDEBAR_BANNER_CLASS)}>
                {children}
                {!disableSidebarTransparency && (
                    <div className="fade-from-l absolute inset-y-0 left-0 hidden w-1/5 opacity-70 lg:block" />
                )}
            </div>
        </div>
    )
}
