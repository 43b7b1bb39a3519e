import { useState } from "react"
import { useOpenInExplorer } from "@/core/api/explorer"
import { pathUtils } from "@/core/browser/file-paths"
import { useServerStatus } from "@/core/state/server-status"
import type { VideoCoreSubtitleCustomization } from "@/core/state/video-core-settings"
import { Button } from "@/ui/feedback/button"
import { PlayerMenuTextInput } from "../../controls/player-menu-parts"
import { PLAYER_COLOR_OPTIONS } from "../../logic/player-colors"
import {
    getSubtitleCustomizationValue,
    SUBTITLE_BACK_OPACITY_OPTIONS,
    SUBTITLE_FONT_SIZE_OPTIONS,
    SUBTITLE_OUTLINE_OPTIONS,
    SUBTITLE_SHADOW_OPTIONS,
} from "../../logic/subtitle-styles"
import { VideoCoreMenuSubOption } from "../video-core-menu"
import { VideoCoreMenuSelectOptions } from "../video-core-menu-select-options"
import { MenuCaption, MenuNote } from "./menu-caption"
import { ON_OFF_OPTIONS } from "./on-off-options"
import { getSubtitleStyleLabel } from "./style-labels"
import { useSubtitleSettings } from "./use-subtitle-settings"

export const SUBTITLE_STYLES = "Subtitle Styles"

const LONGEST_FONT_NAME = 10

type Field = keyof VideoCoreSubtitleCustomization

function useSubtitleStyles() {
    const { settings, change } = useSubtitleSettings()
    const styles = settings.subtitleCustomization
    const changeStyles = (changes: Partial<VideoCoreSubtitleCustomization>) =>
        change({ subtitleCustomization: { ...styles, ...changes } })
    return { styles, changeStyles }
}

export function SubtitleStylesSection() {
    const { styles, changeStyles } = useSubtitleStyles()
    return (
        <>
            <MenuNote>Subtitle customization will not override ASS/SSA tracks that contain multiple styles.</MenuNote>
            <VideoCoreMenuSelectOptions
                options={ON_OFF_OPTIONS}
                value={styles.enabled ? 1 : 0}
                onValueChange={(value: number) => changeStyles({ enabled: value === 1 })}
            />
            {styles.enabled && (
                <>
                    <MenuCaption>Options</MenuCaption>
                    <SubtitleStyleOptions />
                </>
            )}
        </>
    )
}

/** The rows of the styles, or the one that is open. */
export function SubtitleStyleOptions() {
    const { styles } = useSubtitleStyles()
    const label = (...fields: Field[]) => fields.map((field) => getSubtitleStyleLabel(styles, field)).join(", ")
    const { fontName = "" } = styles
    const fontLabel = fontName.length > LONGEST_FONT_NAME ? `${fontName.slice(0, 11)}...` : fontName || "Default"
    return (
        <>
            <VideoCoreMenuSubOption parentId={SUBTITLE_STYLES} title="Font" value={fontLabel}>
                <FontChoice />
            </VideoCoreMenuSubOption>
            <VideoCoreMenuSubOption parentId={SUBTITLE_STYLES} title="Font Size" value={label("fontSize")}>
                <StyleChoice caption="Font Size" field="fontSize" options={SUBTITLE_FONT_SIZE_OPTIONS} />
            </VideoCoreMenuSubOption>
            <VideoCoreMenuSubOption parentId={SUBTITLE_STYLES} title="Text Color" value={label("primaryColor")}>
                <StyleChoice field="primaryColor" options={PLAYER_COLOR_OPTIONS} />
            </VideoCoreMenuSubOption>
            <VideoCoreMenuSubOption parentId={SUBTITLE_STYLES} title="Outline" value={label("outline", "outlineColor")}>
                <StyleChoice caption="Outline Width" field="outline" options={SUBTITLE_OUTLINE_OPTIONS} />
                <StyleChoice caption="Outline Color" field="outlineColor" options={PLAYER_COLOR_OPTIONS} />
            </VideoCoreMenuSubOption>
            <VideoCoreMenuSubOption parentId={SUBTITLE_STYLES} title="Shadow" value={label("shadow", "backColor")}>
                <StyleChoice caption="Shadow Depth" field="shadow" options={SUBTITLE_SHADOW_OPTIONS} />
                <StyleChoice
                    caption="Shadow Opacity"
                    field="backColorOpacity"
                    options={SUBTITLE_BACK_OPACITY_OPTIONS}
                />
                <StyleChoice caption="Shadow Color" field="backColor" options={PLAYER_COLOR_OPTIONS} />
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
    const { styles, changeStyles } = useSubtitleStyles()
    return (
        <>
            {caption && <MenuCaption>{caption}</MenuCaption>}
            <VideoCoreMenuSelectOptions
                options={options}
                value={getSubtitleCustomizationValue(styles, field)}
                onValueChange={(value) => changeStyles({ [field]: value })}
            />
        </>
    )
}

function FontChoice() {
    const { styles, changeStyles } = useSubtitleStyles()
    const [fontName, setFontName] = useState(styles.fontName ?? "")
    const dataDir = useServerStatus()?.dataDir
    const { mutate: openInExplorer } = useOpenInExplorer()
    return (
        <div className="space-y-3 px-2">
            <MenuCaption>Custom Font</MenuCaption>
            <p className="text-white/60 text-xs">
                Place the font file in the{" "}
                <button
                    type="button"
                    className="cursor-pointer text-white underline focus-ring"
                    onClick={() => openInExplorer({ path: pathUtils.normalize(`${dataDir}/assets`) })}
                >
                    Tovarin assets directory
                </button>
                . The file name must match the font name exactly.
            </p>
            <PlayerMenuTextInput
                label="File Name"
                help="Example: Noto Sans JP.woff2"
                value={fontName}
                onValueChange={setFontName}
            />
            <Button intent="gray-subtle" size="sm" onClick={() => changeStyles({ fontName })}>
                Save
            </Button>
        </div>
    )
}
