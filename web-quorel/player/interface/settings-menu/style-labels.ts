import type { VideoCoreCaptionCustomization, VideoCoreSubtitleCustomization } from "@/core/state/video-core-settings"
import {
    CAPTION_FONT_SIZE_OPTIONS,
    CAPTION_TEXT_SHADOW_OPTIONS,
    getCaptionCustomizationValue,
} from "../../logic/caption-styles"
import { PLAYER_COLOR_OPTIONS } from "../../logic/player-colors"
import {
    getSubtitleCustomizationValue,
    SUBTITLE_FONT_SIZE_OPTIONS,
    SUBTITLE_OUTLINE_OPTIONS,
    SUBTITLE_SHADOW_OPTIONS,
} from "../../logic/subtitle-styles"

type Options = readonly { label: string; value: unknown }[]

const SUBTITLE_STYLES: { [Field in keyof VideoCoreSubtitleCustomization]?: Options } = {
    fontSize: SUBTITLE_FONT_SIZE_OPTIONS,
    outline: SUBTITLE_OUTLINE_OPTIONS,
    shadow: SUBTITLE_SHADOW_OPTIONS,
    primaryColor: PLAYER_COLOR_OPTIONS,
    outlineColor: PLAYER_COLOR_OPTIONS,
    backColor: PLAYER_COLOR_OPTIONS,
}

const CAPTION_STYLES: { [Field in keyof VideoCoreCaptionCustomization]?: Options } = {
    fontSize: CAPTION_FONT_SIZE_OPTIONS,
    textShadow: CAPTION_TEXT_SHADOW_OPTIONS,
    backgroundColor: PLAYER_COLOR_OPTIONS,
    textShadowColor: PLAYER_COLOR_OPTIONS,
    textColor: PLAYER_COLOR_OPTIONS,
}

/** What the menu calls a style's value; nothing for one that it doesn't offer. */
export function getSubtitleStyleLabel(
    styles: VideoCoreSubtitleCustomization,
    field: keyof VideoCoreSubtitleCustomization,
): string {
    return findLabel(SUBTITLE_STYLES[field], getSubtitleCustomizationValue(styles, field))
}

export function getCaptionStyleLabel(
    styles: VideoCoreCaptionCustomization,
    field: keyof VideoCoreCaptionCustomization,
): string {
    const value = getCaptionCustomizationValue(styles, field)
    if (field === "backgroundOpacity") return `${(Number(value) * 100).toFixed(0)}%`
    return findLabel(CAPTION_STYLES[field], value)
}

function findLabel(options: Options = [], value: unknown): string {
    return options.find((option) => option.value === value)?.label ?? ""
}
