/*
 * Draws the top of a media page while its data loads. A banner block is fixed behind the content,
 * and the blocks for the cover, text and buttons lie above it in the normal flow. Both components
 * read the theme settings: one setting removes the banner, and another changes how it treats the
 * sidebar. The content is centred on small screens and aligned to the left from the `lg`
 * breakpoint up.
 */
import { useThemeSettings } from "@/core/state/theme-settings"
import { Skeleton } from "@/ui/feedback/skeleton"
import { cn } from "@/ui/foundation/class-names"
import { TRANSPARENT_SIDEBAR_BANNER_CLASS } from "@/ui/foundation/transparent-sidebar-banner"

/** Placeholder for the top of an anime or manga page: banner, cover, title, details and buttons. */
export function MediaEntryPageLoadingDisplay() {
    // With a custom page background there is no banner block, which would otherwise lie over the
    // top of that background.
    const { libraryScreenCustomBackgroundImage } = useThemeSettings()
    // The content needs `relative z-5`, because the positioned banner could otherwise be painted
    // over it. The banner takes up no space, so `min-h-124` reserves slightly more than its height
    // of `h-120`.
    return (
        <div data-media-entry-page-loading-display className="relative min-h-124 overflow-hidden">
            {!libraryScreenCustomBackgroundImage && <BannerPlaceholder />}
            <div className="relative z-5 space-y-8 px-gutter py-8">
                <div className="flex flex-col items-center gap-8 lg:flex-row lg:items-start">
                    <Skeleton className="aspect-6/8 h-auto max-w-[150px] shrink-0 rounded-md sm:max-w-[200px] lg:max-w-[230px]" />
                    <div className="flex w-full flex-col items-center gap-3 lg:items-start lg:pt-6">
                        <Skeleton className="h-9 w-2/3 max-w-xl rounded-lg" />
                        <Skeleton className="h-5 w-1/2 max-w-sm rounded-lg opacity-70" />
                        <div className="flex gap-3">
                            <Skeleton className="h-6 w-28 rounded-lg" />
                            <Skeleton className="h-6 w-20 rounded-lg opacity-70" />
                        </div>
                        <div className="flex gap-3">
                            <Skeleton className="h-7 w-14 rounded-lg" />
                            <Skeleton className="h-7 w-10 rounded-lg opacity-70" />
                        </div>
                    </div>
                </div>
                <div className="flex flex-wrap items-center justify-center gap-3 lg:justify-start">
                    <Skeleton className="size-8 rounded-lg" />
                    <Skeleton className="h-7 w-16 rounded-lg opacity-70" />
                    <Skeleton className="size-8 rounded-lg opacity-70" />
                    <Skeleton className="size-8 rounded-lg opacity-70" />
                </div>
                <div className="flex justify-center gap-2 lg:justify-start">
                    <Skeleton className="h-9 w-28 rounded-lg" />
                    <Skeleton className="h-9 w-36 rounded-lg opacity-70" />
                    <Skeleton className="h-9 w-32 rounded-lg opacity-70" />
                </div>
            </div>
        </div>
    )
}

/**
 * Being fixed, this stays in place when the page scrolls, and the parent's `overflow-hidden`
 * doesn't clip it.
 */
function BannerPlaceholder() {
    const { disableSidebarTransparency } = useThemeSettings()
    // The order of the layers matters. The top gradient comes before the skeleton and needs `z-1`
    // to be painted over it. The bottom gradient comes after the skeleton, so it lies on top
    // without a z-index.
    return (
        <div className="__header fixed top-0 left-0 h-120 w-full">
            <div
                className={cn(
                    "relative h-120 w-full overflow-hidden",
                    !disableSidebarTransparency && TRANSPARENT_SIDEBAR_BANNER_CLASS,
                )}
            >
                <div className="fade-from-t absolute inset-x-0 top-0 z-1 h-48" />
                <Skeleton className="size-full rounded-none opacity-70" />
                <div className="absolute inset-x-0 bottom-0 h-88 bg-linear-to-t from-background via-30% via-background/80 to-transparent" />
            </div>
        </div>
    )
}
