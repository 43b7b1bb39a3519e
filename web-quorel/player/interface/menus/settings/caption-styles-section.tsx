import type { VideoCoreCaptionCustomization } from "@/core/state/video-core-settings"
import {
    CAPTION_BACKGROUND_OPACITY_OPTIONS,
    CAPTION_FONT_SIZE_OPTIONS,
    CAPTION_TEXT_SHADOW_OPTIONS,
    getCaptionCustomizationValue,
} from "../../../logic/caption-styles"
import { PLAYER_COLOR_OPTIONS } from "../../../logic/player-colors"
import { VideoCoreMenuSubOption } from "../menu-option"
import { VideoCoreMenuSelectOptions } from "../menu-select-options"
import { MenuHeading, MenuNote } from "./menu-heading"
import { getCaptionStyleLabel } from "./style-labels"
import { useSubtitleSettings } from "./use-subtitle-settings"

export const CAPTION_STYLES = "Caption Styles"

type Field = keyof VideoCoreCaptionCustomization

export function CaptionStylesSection() {
    return (
        <>
            <MenuNote>This only applies to non-ASS subtitles.</MenuNote>
            <MenuHeading>Options</MenuHeading>
            <CaptionStyleOptions />
        </>
    )
}

/** Renders the menu rows for the caption styles. While a row's subsection is open, renders only the subsection. */
export function CaptionStyleOptions() {
    const { captionCustomization } = useSubtitleSettings().settings
    const label = (...fields: Field[]) =>
        fields.map((field) => getCaptionStyleLabel(captionCustomization, field)).join(", ")
    return (
        <>
            <VideoCoreMenuSubOption parentId={CAPTION_STYLES} title="Font Size" value={label("fontSize")}>
                <StyleChoice field="fontSize" options={CAPTION_FONT_SIZE_OPTIONS} />
            </VideoCoreMenuSubOption>
            <VideoCoreMenuSubOption parentId={CAPTION_STYLES} title="Text Color" value={label("textColor")}>
                <StyleChoice field="textColor" options={PLAYER_COLOR_OPTIONS} />
            </VideoCoreMenuSubOption>
            <VideoCoreMenuSubOption
                parentId={CAPTION_STYLES}
                title="Background"
                value={label("backgroundOpacity", "backgroundColor")}
            >
                <StyleChoice
                    caption="Background Opacity"
                    field="backgroundOpacity"
                    options={CAPTION_BACKGROUND_OPACITY_OPTIONS}
                />
                <StyleChoice caption="Background Color" field="backgroundColor" options={PLAYER_COLOR_OPTIONS} />
            </VideoCoreMenuSubOption>
            <VideoCoreMenuSubOption
                parentId={CAPTION_STYLES}
                title="Shadow"
                value={label("textShadow", "textShadowColor")}
            >
                <StyleChoice caption="Text shadow" field="textShadow" options={CAPTION_TEXT_SHADOW_OPTIONS} />
                <StyleChoice caption="Shadow Color" field="textShadowColor" options={PLAYER_COLOR_OPTIONS} />
            </VideoCoreMenuSubOption>
        </>
    )
}

interface StyleChoiceProps {
    field: Field
    options: readonly { label: string; value: string | number }[]
    caption?: string
}

function StyleChoice({ field, options, caption }: StyleChoiceProps) {
    const { settings, change } = useSubtitleSettings()
    const { captionCustomization: styles } = settings
    return (
        <>
            {caption && <MenuHeading>{caption}</MenuHeading>}
            <VideoCoreMenuSelectOptions
                options={options}
                value={getCaptionCustomizationValue(styles, field)}
                onValueChange={(value) => change({ captionCustomization: { ...styles, [field]: value } })}
            />
        </>
    )
}
