/*
 * Supplies the choices for styling subtitles and the values that apply where the user has set
 * none. `getSubtitleCustomizationValue` lays the user's customization over the defaults and reads
 * one field of the result.
 */
import type { VideoCoreSubtitleCustomization } from "@/core/state/video-core-settings"
import { dropMissing } from "./drop-missing"

/** Values for the field `FontSize` of an ASS style. */
export const SUBTITLE_FONT_SIZE_OPTIONS = [
    { label: "Small", value: 54 },
    { label: "Medium", value: 62 },
    { label: "Large", value: 72 },
    { label: "Extra Large", value: 82 },
]

export const SUBTITLE_OUTLINE_OPTIONS = [
    { label: "None", value: 0 },
    { label: "Small", value: 2 },
    { label: "Medium", value: 3 },
    { label: "Large", value: 4 },
]

export const SUBTITLE_SHADOW_OPTIONS = [
    { label: "None", value: 0 },
    { label: "Small", value: 1 },
    { label: "Medium", value: 2 },
    { label: "Large", value: 3 },
]

/** Transparency values: 0 is opaque, 255 is invisible. */
export const SUBTITLE_BACK_OPACITY_OPTIONS = [
    { label: "100%", value: 0 },
    { label: "80%", value: 64 },
    { label: "70%", value: 77 },
    { label: "50%", value: 150 },
    { label: "25%", value: 200 },
    { label: "0%", value: 255 },
]

/**
 * The size and the outline match the options labeled "Medium". `backColorOpacity` is a
 * transparency despite its name, so 0 makes the back color opaque.
 */
export const SUBTITLE_CUSTOMIZATION_DEFAULTS: Required<VideoCoreSubtitleCustomization> = {
    enabled: false,
    fontName: "",
    fontSize: 62,
    primaryColor: "#FFFFFF",
    outlineColor: "#000000",
    backColor: "#000000",
    backColorOpacity: 0,
    outline: 3,
    shadow: 0,
}

export function getSubtitleCustomizationValue<Field extends keyof VideoCoreSubtitleCustomization>(
    customization: VideoCoreSubtitleCustomization | null | undefined,
    field: Field,
): Required<VideoCoreSubtitleCustomization>[Field] {
    // The order of the spreads lets the user's values win. A field that is present but undefined
    // would overwrite its default too, hence `dropMissing`.
    return { ...SUBTITLE_CUSTOMIZATION_DEFAULTS, ...dropMissing(customization) }[field]
}
