/*
 * Puts a banner, and optionally a blurred copy of it, behind the content of a media page. The
 * theme and the presence of a banner give a treatment, and the scroll position gives a step. Both
 * are passed to the banner, which derives its opacity from them, while the blurred background
 * becomes visible as the banner fades. Both layers use the same picture.
 */
import type { ReactNode } from "react"
import { useThemeSettings } from "@/core/state/theme-settings"
import { cn } from "@/ui/foundation/class-names"
import { useScroll } from "@/ui/foundation/use-scroll"
import { BannerFrame } from "@/ui/layout/banner-frame"
import { BannerPicture } from "@/ui/layout/banner-picture"
import {
    type BannerStep,
    type BannerTreatment,
    getBannerOpacity,
    getBannerStep,
    getBannerTreatment,
} from "./banner-treatment"
import { MediaPageHeaderBlurredBackground } from "./media-page-header-blurred-background"

export interface MediaPageHeaderProps {
    /**
     * Decides which treatment applies. The cover doesn't count as a banner, so a cover used in its
     * place is blurred under "blur-when-unavailable".
     */
    backgroundImage?: string | null
    /** Used if there is no banner. */
    coverImage?: string | null
    children: ReactNode
}

/** The header of an anime's or manga's page. Its children are displayed over the banner. */
export function MediaPageHeader({ backgroundImage, coverImage, children }: MediaPageHeaderProps) {
    const theme = useThemeSettings()
    // Reduces the scroll position to one of three steps, which is all that the banner and the
    // background need. The CSS transitions smooth the change from one to the next.
    const step = useScroll(getBannerStep)
    const treatment = getBannerTreatment(theme, !!backgroundImage)
    // `||` makes an empty banner address fall back to the cover, in line with the `!!` above. If
    // both are missing, the banner keeps its frame and gradients without a picture.
    const picture = backgroundImage || coverImage
    // A hidden banner leaves the top of the page empty, so the blurred background is shown there
    // without waiting for the page to scroll. With a custom background image, the space is already
    // filled, and the blurred background appears after 100px as usual.
    const isBannerMissing = treatment.isHidden && !theme.libraryScreenCustomBackgroundImage
    return (
        <div
            data-media-page-header
            // Fade in with a transition. An `animate-in` animation would position the fixed banner relative to this
            // element instead of the window.
            className="__meta-page-header group/header relative transition-opacity duration-180 ease-out starting:opacity-0"
        >
            <Banner picture={picture} treatment={treatment} step={step} />
            {theme.enableMediaPageBlurredBackground && (
                <MediaPageHeaderBlurredBackground
                    picture={picture}
                    isVisible={step !== "at-banner" || isBannerMissing}
                />
            )}
            {children}
        </div>
    )
}

interface BannerProps {
    picture: string | null | undefined
    treatment: BannerTreatment
    step: BannerStep
}

/**
 * Renders the frame even if the banner is hidden, because its top gradient is still displayed. The
 * picture, its overlays and the gradient below the frame are left out. Inside the frame, the order
 * matters: the blur has to follow the picture to affect it, and the gradients are painted over
 * both.
 */
function Banner({ picture, treatment, step }: BannerProps) {
    const theme = useThemeSettings()
    // `isDimmed` works in two places: it lowers the picture's own opacity to 30%, and it keeps the
    // frame at 0.15 instead of 0.05 when the page is scrolled past 300px. The two multiply, so the
    // picture ends up at about 0.045.
    const { isBlurred, isDimmed, isHidden } = treatment
    return (
        <BannerFrame
            data-media-page-header-banner
            className={cn(
                "h-80 transition-opacity duration-300",
                isHidden ? "mask-b-to-100% mask-no-clip" : "bg-background",
                theme.mediaPageBannerSize === "small" ? "lg:h-104" : "lg:h-120",
                theme.libraryScreenCustomBackgroundImage && "-top-20 lg:left-0",
            )}
            style={{ opacity: getBannerOpacity(treatment, step, theme) }}
        >
            {!isHidden && (
                <div data-media-page-header-banner-image-container className="absolute inset-0 overflow-hidden">
                    {picture && (
                        <BannerPicture
                            data-media-page-header-banner-image
                            src={picture}
                            className={cn("object-center duration-220 ease-out", isDimmed && "opacity-30")}
                        />
                    )}
                    {isBlurred && (
                        <div data-media-page-header-banner-blur className="absolute inset-0 backdrop-blur-2xl" />
                    )}
                    <div
                        data-media-page-header-banner-left-gradient
                        className="fade-under-text absolute inset-0 hidden origin-left opacity-95 transition-[opacity,scale] duration-500 ease-out [--text-end:66rem] group-hover/header:scale-x-105 group-hover/header:opacity-100 lg:block"
                    />
                    <div
                        data-media-page-header-banner-right-gradient
                        className="absolute inset-0 hidden origin-left bg-linear-to-r from-25% from-background to-75% to-transparent opacity-50 transition-[opacity,scale] duration-500 ease-out group-hover/header:scale-x-110 group-hover/header:opacity-65 lg:block"
                    />
                    <div data-media-page-header-banner-dim className="absolute inset-0 bg-background/70 lg:hidden" />
                    <div
                        data-media-page-header-banner-bottom-gradient
                        className="fade-from-b absolute inset-x-0 bottom-0 h-[70%]"
                    />
                </div>
            )}
            <div
                data-media-page-header-banner-top-gradient
                className="fade-from-t absolute inset-x-0 top-0 h-32 opacity-40"
            />
            {!isHidden && (
                <div
                    data-media-page-header-banner-bottom-gradient
                    className="fade-from-t absolute inset-x-0 top-full h-20"
                />
            )}
        </BannerFrame>
    )
}
