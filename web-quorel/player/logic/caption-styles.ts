/*
 * Defines the choices for the look of captions and the values that apply where the user has chosen
 * nothing. A stored customization may be absent or partial, so values should be read with
 * `getCaptionCustomizationValue`, which lays it over the defaults.
 */
import type { VideoCoreCaptionCustomization } from "@/core/state/video-core-settings"
import { dropMissing } from "./drop-missing"

/** Font sizes in percent of the caption overlay's height. */
export const CAPTION_FONT_SIZE_OPTIONS = [
    { label: "Small", value: 4 },
    { label: "Medium", value: 5 },
    { label: "Large", value: 5.7 },
    { label: "Extra Large", value: 6.1 },
]

/** Blur radii in pixels. */
export const CAPTION_TEXT_SHADOW_OPTIONS = [
    { label: "None", value: 0 },
    { label: "Small", value: 2 },
    { label: "Medium", value: 4 },
    { label: "Large", value: 6 },
]

/**
 * Fractions from 0 to 1.
 */
export const CAPTION_BACKGROUND_OPACITY_OPTIONS = [
    { label: "0%", value: 0 },
    { label: "25%", value: 0.25 },
    { label: "50%", value: 0.5 },
    { label: "70%", value: 0.7 },
    { label: "80%", value: 0.8 },
    { label: "100%", value: 1 },
]

/**
 * `Required` makes the compiler demand a default for each field, including ones added later.
 */
export const CAPTION_CUSTOMIZATION_DEFAULTS: Required<VideoCoreCaptionCustomization> = {
    fontSize: 5,
    textColor: "#FFFFFF",
    backgroundColor: "#000000",
    textShadow: 4,
    textShadowColor: "#000000",
    backgroundOpacity: 0.7,
}

/**
 * Only null and undefined fall back to the default. A `backgroundOpacity` of 0 stays 0, whereas
 * null gives 0.7.
 */
export function getCaptionCustomizationValue<Field extends keyof VideoCoreCaptionCustomization>(
    customization: VideoCoreCaptionCustomization | null | undefined,
    field: Field,
): Required<VideoCoreCaptionCustomization>[Field] {
    return { ...CAPTION_CUSTOMIZATION_DEFAULTS, ...dropMissing(customization) }[field]
}
