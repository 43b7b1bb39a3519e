import type { ReactNode } from "react"
import type { VideoCoreSubtitleCustomization } from "@/core/state/video-core-settings"
import { PLAYER_COLOR_OPTIONS } from "../../../logic/player-colors"
import { SUBTITLE_OUTLINE_OPTIONS, SUBTITLE_SHADOW_OPTIONS } from "../../../logic/subtitle-styles"
import { VideoCoreMenuSubOption } from "../menu-option"
import { VideoCoreMenuSelectOptions } from "../menu-select-options"
import { MenuHeading } from "./menu-heading"
import { ON_OFF_OPTIONS } from "./on-off-options"

export const SUBTITLE_STYLES = "Subtitle Styles"

const LONGEST_FONT_NAME = 10

type Options = readonly { label: string; value: string | number }[]

/** The current subtitle styles, and the options that the player's menu offers. */
export interface SubtitleStyles {
    values: Required<VideoCoreSubtitleCustomization>
    onChange: (changes: Partial<VideoCoreSubtitleCustomization>) => void
    fontSizeOptions: Options
    fontSizeLabel: string
    backOpacityOptions: Options
    /** Lets the user choose a font. */
    fontChoice: ReactNode
}

/** Returns a summary for the menu row that opens the styles. */
export function describeStyles({ enabled, fontName }: { enabled: boolean; fontName?: string }): string {
    if (!enabled) return "Off"
    return fontName ? "On, Font" : "On"
}

/** Lets the user turn custom subtitle styles on or off. While they are on, also shows menu rows to change them. */
export function SubtitleStyleSwitch({ styles }: { styles: SubtitleStyles }) {
    const { enabled } = styles.values
    return (
        <>
            <VideoCoreMenuSelectOptions
                options={ON_OFF_OPTIONS}
                value={enabled ? 1 : 0}
                onValueChange={(value: number) => styles.onChange({ enabled: value === 1 })}
            />
            {enabled && (
                <>
                    <MenuHeading>Options</MenuHeading>
                    <SubtitleStyleRows styles={styles} />
                </>
            )}
        </>
    )
}

/** Renders the menu rows for the subtitle styles. While a row's subsection is open, renders only the subsection. */
export function SubtitleStyleRows({ styles }: { styles: SubtitleStyles }) {
    const { fontName, primaryColor, outline, outlineColor, shadow, backColor } = styles.values
    const fontLabel = fontName.length > LONGEST_FONT_NAME ? `${fontName.slice(0, 11)}...` : fontName || "Default"
    const colorLabel = (color: string) => findLabel(PLAYER_COLOR_OPTIONS, color)
    return (
        <>
            <VideoCoreMenuSubOption parentId={SUBTITLE_STYLES} title="Font" value={fontLabel}>
                {styles.fontChoice}
            </VideoCoreMenuSubOption>
            <VideoCoreMenuSubOption parentId={SUBTITLE_STYLES} title="Font Size" value={styles.fontSizeLabel}>
                <StyleChoice styles={styles} field="fontSize" options={styles.fontSizeOptions} />
            </VideoCoreMenuSubOption>
            <VideoCoreMenuSubOption parentId={SUBTITLE_STYLES} title="Text Color" value={colorLabel(primaryColor)}>
                <StyleChoice styles={styles} field="primaryColor" options={PLAYER_COLOR_OPTIONS} />
            </VideoCoreMenuSubOption>
            <VideoCoreMenuSubOption
                parentId={SUBTITLE_STYLES}
                title="Outline"
                value={`${findLabel(SUBTITLE_OUTLINE_OPTIONS, outline)}, ${colorLabel(outlineColor)}`}
            >
                <StyleChoice
                    styles={styles}
                    caption="Outline Width"
                    field="outline"
                    options={SUBTITLE_OUTLINE_OPTIONS}
                />
                <StyleChoice
                    styles={styles}
                    caption="Outline Color"
                    field="outlineColor"
                    options={PLAYER_COLOR_OPTIONS}
                />
            </VideoCoreMenuSubOption>
            <VideoCoreMenuSubOption
                parentId={SUBTITLE_STYLES}
                title="Shadow"
                value={`${findLabel(SUBTITLE_SHADOW_OPTIONS, shadow)}, ${colorLabel(backColor)}`}
            >
                <StyleChoice styles={styles} caption="Shadow Depth" field="shadow" options={SUBTITLE_SHADOW_OPTIONS} />
                <StyleChoice
                    styles={styles}
                    caption="Shadow Opacity"
                    field="backColorOpacity"
                    options={styles.backOpacityOptions}
                />
                <StyleChoice styles={styles} caption="Shadow Color" field="backColor" options={PLAYER_COLOR_OPTIONS} />
            </VideoCoreMenuSubOption>
        </>
    )
}

interface StyleChoiceProps {
    styles: SubtitleStyles
    field: keyof VideoCoreSubtitleCustomization
    options: Options
    caption?: string
}

function StyleChoice({ styles, field, options, caption }: StyleChoiceProps) {
    return (
        <>
            {caption && <MenuHeading>{caption}</MenuHeading>}
            <VideoCoreMenuSelectOptions
                options={options}
                value={styles.values[field]}
                onValueChange={(value) => styles.onChange({ [field]: value })}
            />
        </>
    )
}

/** Returns an empty string if no option has the value. */
export function findLabel(options: readonly { label: string; value: unknown }[], value: unknown): string {
    return options.find((option) => option.value === value)?.label ?? ""
}
