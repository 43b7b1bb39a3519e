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

/**
 * How the banner settings change the banner, or the cover that replaces a missing banner. Settings that aren't listed
 * change nothing.
 */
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

/** How far the page is scrolled. */
export type BannerStep = "at-banner" | "past-banner" | "far-past-banner"

export function getBannerStep(scrollTop: number): BannerStep {
    if (scrollTop > 300) return "far-past-banner"
    return scrollTop > 100 ? "past-banner" : "at-banner"
}

/**
 * Returns the banner's opacity, which decreases as the page scrolls over the banner. With a custom background image,
 * the banner scrolls with the page and doesn't fade.
 */
export function getBannerOpacity(
    { isDimmed }: BannerTreatment,
    step: BannerStep,
    { enableMediaPageBlurredBackground, libraryScreenCustomBackgroundImage }: ThemeSettings,
): number {
    if (libraryScreenCustomBackgroundImage || step === "at-banner") return 1
    if (enableMediaPageBlurredBackground) return 0
    return step === "far-past-banner" && !isDimmed ? 0.05 : 0.15
}
