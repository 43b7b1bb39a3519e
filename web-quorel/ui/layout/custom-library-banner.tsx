/*
 * Shows the user's banner image behind the top of a page, with gradients that blend its edges into
 * the surroundings. The theme settings decide whether it appears and whether it is fixed to the
 * window or scrolls with the page, and the props adapt it to the screen it is on. The scroll state
 * dims the fixed form once the user is past it. The banner itself is out of the normal flow, so a
 * separate spacer makes room for it above the content.
 */
import { fullWidthClassName } from "react-remove-scroll-bar"
import { getAssetUrl } from "@/core/api/asset-urls"
import { useThemeSettings } from "@/core/state/theme-settings"
import { cn } from "@/ui/foundation/class-names"
import { isPastBanner, useScroll } from "@/ui/foundation/use-scroll"

export interface CustomLibraryBannerProps {
    /** Whether to show a faint version that takes up no space on the page. */
    discrete?: boolean
    /**
     * On the library screen an image isn't enough: the banner type must also be "custom". Other
     * screens ignore the type.
     */
    isLibraryScreen?: boolean
    /**
     * Leaves out the spacer, so the banner doesn't push the home screen's content down.
     */
    isHomeScreen?: boolean
}

/** The user's custom banner image at the top of a page. */
export function CustomLibraryBanner({ discrete, isLibraryScreen, isHomeScreen }: CustomLibraryBannerProps) {
    const theme = useThemeSettings()
    // Both hooks must stay above the early returns below, because React needs the same hooks in
    // the same order on every render.
    const isScrolledAway = useScroll(isPastBanner)

    const image = theme.libraryScreenCustomBannerImage
    // A page background makes the banner `absolute` instead of `fixed`, so it scrolls away with
    // the page. It therefore needs neither the dimming after scrolling nor the class that makes up
    // for a hidden scrollbar.
    const hasPageBackground = !!theme.libraryScreenCustomBackgroundImage
    if (!image) return null
    if (isLibraryScreen && theme.libraryScreenBannerType !== "custom") return null
    // The faint version gives way entirely to a page background, while the full version is still
    // drawn over it.
    if (discrete && hasPageBackground) return null

    // If true, the banner starts at the window's left edge and gets a gradient there on `lg`
    // screens. If false, it starts further right on those screens, at `left-20`.
    const isUnderSidebar = !theme.disableSidebarTransparency
    // The opacity setting is a percentage, so 40 becomes 0.4. If the division gives NaN, the image
    // is fully opaque.
    return (
        <>
            {!discrete && !isHomeScreen && (
                <div data-custom-library-banner-top-spacer className={theme.hideTopNavbar ? "h-56" : "h-40"} />
            )}
            <div
                data-custom-library-banner-container
                className={cn(
                    "-top-8 right-0 left-0 h-120 transition-opacity duration-1000",
                    hasPageBackground ? "absolute" : "fixed",
                    !isUnderSidebar && "lg:left-20",
                    discrete && "opacity-20",
                    isScrolledAway && !hasPageBackground && "opacity-5",
                )}
            >
                {isUnderSidebar && !discrete && (
                    <div
                        data-custom-library-banner-top-gradient
                        className="fade-from-l absolute inset-y-0 left-0 z-1 hidden w-80 opacity-70 lg:block"
                    />
                )}
                <div
                    data-custom-library-banner-bottom-gradient
                    className="fade-from-t absolute inset-x-0 top-full z-1 h-20"
                />
                <div
                    data-custom-library-banner-inner-container
                    className={cn(
                        "relative h-120 motion-safe:animate-in fade-in fill-mode-backwards delay-200 duration-1000",
                        // Keeps the image's width when a dialog hides the scrollbar.
                        !hasPageBackground && fullWidthClassName,
                    )}
                >
                    <div
                        data-custom-library-banner-image
                        className="size-full bg-cover bg-no-repeat"
                        style={{
                            backgroundImage: `url("${getAssetUrl(image)}")`,
                            backgroundPosition: theme.libraryScreenCustomBannerPosition,
                            opacity: theme.libraryScreenCustomBannerOpacity / 100 || 1,
                        }}
                    />
                    {!discrete && <div className="fade-under-text absolute inset-0 [--text-end:24rem] max-lg:hidden" />}
                    <div
                        className={cn(
                            "fade-from-t absolute inset-x-0 top-0 h-20",
                            discrete ? "opacity-70" : "opacity-40",
                        )}
                    />
                    <div
                        className={cn(
                            "absolute inset-x-0 bottom-0",
                            discrete
                                ? "h-160 bg-linear-to-t from-background via-background/80 to-transparent"
                                : "fade-from-b h-80",
                        )}
                    />
                </div>
            </div>
        </>
    )
}
