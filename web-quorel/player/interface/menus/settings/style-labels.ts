import type { VideoCoreCaptionCustomization } from "@/core/state/video-core-settings"
import {
    CAPTION_FONT_SIZE_OPTIONS,
    CAPTION_TEXT_SHADOW_OPTIONS,
    getCaptionCustomizationValue,
} from "../../../logic/caption-styles"
import { PLAYER_COLOR_OPTIONS } from "../../../logic/player-colors"
import { findLabel } from "./subtitle-style-menu"

const CAPTION_STYLES: {
    [Field in keyof VideoCoreCaptionCustomization]?: readonly { label: string; value: unknown }[]
} = {
    fontSize: CAPTION_FONT_SIZE_OPTIONS,
    textShadow: CAPTION_TEXT_SHADOW_OPTIONS,
    backgroundColor: PLAYER_COLOR_OPTIONS,
    textShadowColor: PLAYER_COLOR_OPTIONS,
    textColor: PLAYER_COLOR_OPTIONS,
}

/** Returns the menu's label for a style's current value. May be empty if the menu doesn't offer that value. */
export function getCaptionStyleLabel(
    styles: VideoCoreCaptionCustomization,
    field: keyof VideoCoreCaptionCustomization,
): string {
    const value = getCaptionCustomizationValue(styles, field)
    if (field === "backgroundOpacity") return `${(Number(value) * 100).toFixed(0)}%`
    return findLabel(CAPTION_STYLES[field] ?? [], value)
}
