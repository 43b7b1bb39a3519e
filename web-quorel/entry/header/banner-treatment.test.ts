/*
 * Checks the two halves of the banner logic: which treatment a setting gives with and without a
 * banner, and which opacity follows from the treatment, the scroll position and the theme.
 */
import { expect, test } from "vitest"
import { THEME_SETTINGS_DEFAULTS } from "@/core/records/theme-settings"
import { getBannerOpacity, getBannerStep, getBannerTreatment } from "./banner-treatment"

// Each case lists just the flags that are true; the rest are filled in as false below. The last
// setting is an unknown one and must leave the banner plain.
test.each([
    ["default", false, {}],
    ["blur-when-unavailable", true, {}],
    ["blur-when-unavailable", false, { isBlurred: true }],
    ["dim-when-unavailable", false, { isDimmed: true }],
    ["hide-when-unavailable", false, { isHidden: true }],
    ["dim", true, { isDimmed: true }],
    ["hide", true, { isHidden: true }],
    ["of a later version", true, {}],
])(
    "returns the banner treatment for the setting %s (the media has a banner: %s)",
    (mediaPageBannerType, hasBanner, expected) => {
        const treatment = getBannerTreatment({ ...THEME_SETTINGS_DEFAULTS, mediaPageBannerType }, hasBanner)
        expect(treatment).toEqual({ isBlurred: false, isDimmed: false, isHidden: false, ...expected })
    },
)

const blurredBackground = { enableMediaPageBlurredBackground: true }
const ownBackground = { libraryScreenCustomBackgroundImage: "sky.png" }

// 100 and 101 lie on both sides of the first limit, and 301 is just past the second. A dimmed
// banner stays at 0.15 there instead of dropping to 0.05.
test.each([
    [100, "default", {}, 1],
    [101, "default", {}, 0.15],
    [301, "default", {}, 0.05],
    [301, "dim", {}, 0.15],
    [101, "default", blurredBackground, 0],
    [301, "default", ownBackground, 1],
])(
    "scrolled by %s px with the banner type %s and the settings %j, the banner has an opacity of %s",
    (scrollTop, mediaPageBannerType, settings, opacity) => {
        const theme = { ...THEME_SETTINGS_DEFAULTS, mediaPageBannerType, ...settings }
        expect(getBannerOpacity(getBannerTreatment(theme, true), getBannerStep(scrollTop), theme)).toBe(opacity)
    },
)
