import type { ThemeSettings } from "@/core/records/theme-settings"

export interface BannerTreatment {
    isBlurred: boolean
    isDimmed: boolean
    isHidden: boolean
}

const PLAIN: BannerTreatment = { isBlurred: false, isDimmed: false, isHidden: false }
const BLURRED = { ...PLAIN, isBlurred: true }
const DIMMED = { ...PLAIN, isDimmed: true }
const HIDDEN = { ...PLAIN, isHidden: true }

/** How the user wants banners: with a picture of their own, and where the cover stands in for one. */
const TREATMENTS: { [type: string]: { withBanner: BannerTreatment; withoutBanner: BannerTreatment } } = {
    "blur-when-unavailable": { withBanner: PLAIN, withoutBanner: BLURRED },
    "dim-when-unavailable": { withBanner: PLAIN, withoutBanner: DIMMED },
    "hide-when-unavailable": { withBanner: PLAIN, withoutBanner: HIDDEN },
    blur: { withBanner: BLURRED, withoutBanner: BLURRED },
    dim: { withBanner: DIMMED, withoutBanner: DIMMED },
    hide: { withBanner: HIDDEN, withoutBanner: HIDDEN },
}

export function getBannerTreatment({ mediaPageBannerType }: ThemeSettings, hasBanner: boolean): BannerTreatment {
    return TREATMENTS[mediaPageBannerType]?.[hasBanner ? "withBanner" : "withoutBanner"] ?? PLAIN
}

/** How far the page has been scrolled over its banner. */
export type BannerStep = "at-banner" | "past-banner" | "far-past-banner"

export function getBannerStep(scrollTop: number): BannerStep {
    if (scrollTop > 300) return "far-past-banner"
    return scrollTop > 100 ? "past-banner" : "at-banner"
}

/** The banner steps back behind the page, but not where it scrolls along with a background of the user's own. */
export function getBannerOpacity(
    { isDimmed }: BannerTreatment,
    step: BannerStep,
    { enableMediaPageBlurredBackground, libraryScreenCustomBackgroundImage }: ThemeSettings,
): number {
    if (libraryScreenCustomBackgroundImage || step === "at-banner") return 1
    if (enableMediaPageBlurredBackground) return 0
    return step === "far-past-banner" && !isDimmed ? 0.05 : 0.15
}
