/*
 * Two parts of the player's settings menu that let the user restyle subtitles: a section with a
 * note and a switch, and the rows of options. Both build the same styles object through
 * useSubtitleStyles, so they show the same values and save by the same path. That path runs from a
 * control through onChange to the change function of useSubtitleSettings. FontChoice is created
 * inside the styles object, so the rows receive it as a finished element.
 */
import { useOpenInExplorer } from "@/core/api/explorer"
import { pathUtils } from "@/core/browser/file-paths"
import { useServerStatus } from "@/core/state/server-status"
import type { VideoCoreSubtitleCustomization } from "@/core/state/video-core-settings"
import { dropMissing } from "../../../logic/drop-missing"
import {
    SUBTITLE_BACK_OPACITY_OPTIONS,
    SUBTITLE_CUSTOMIZATION_DEFAULTS,
    SUBTITLE_FONT_SIZE_OPTIONS,
} from "../../../logic/subtitle-styles"
import { FontNameField } from "./font-name-field"
import { MenuHeading, MenuNote } from "./menu-heading"
import { findLabel, SubtitleStyleRows, SubtitleStyleSwitch, type SubtitleStyles } from "./subtitle-style-menu"
import { useSubtitleSettings } from "./use-subtitle-settings"

function useSubtitleStyles(): SubtitleStyles {
    const { settings, change } = useSubtitleSettings()
    // The stored values are spread after the defaults, so a stored value wins and a default shows
    // through wherever the spread has no entry.
    const values = { ...SUBTITLE_CUSTOMIZATION_DEFAULTS, ...dropMissing(settings.subtitleCustomization) }
    // Changes are merged into the stored customization, not into values, so saving one field
    // doesn't write the defaults of the others. The nested object has to be spread here because
    // change only merges top-level settings and would otherwise lose the other stored fields.
    const onChange = (changes: Partial<VideoCoreSubtitleCustomization>) =>
        change({ subtitleCustomization: { ...settings.subtitleCustomization, ...changes } })
    return {
        values,
        onChange,
        fontSizeOptions: SUBTITLE_FONT_SIZE_OPTIONS,
        fontSizeLabel: findLabel(SUBTITLE_FONT_SIZE_OPTIONS, values.fontSize),
        backOpacityOptions: SUBTITLE_BACK_OPACITY_OPTIONS,
        fontChoice: <FontChoice stored={values.fontName} onSave={(fontName) => onChange({ fontName })} />,
    }
}

export function SubtitleStylesSection() {
    return (
        <>
            <MenuNote>Subtitle customization will not override ASS/SSA tracks that contain multiple styles.</MenuNote>
            <SubtitleStyleSwitch styles={useSubtitleStyles()} />
        </>
    )
}

export function SubtitleStyleOptions() {
    return <SubtitleStyleRows styles={useSubtitleStyles()} />
}

function FontChoice({ stored, onSave }: { stored: string; onSave: (fontName: string) => void }) {
    const dataDir = useServerStatus()?.dataDir
    const { mutate: openInExplorer } = useOpenInExplorer()
    return (
        <div className="space-y-3 px-2">
            <MenuHeading>Custom Font</MenuHeading>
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
            <FontNameField label="File Name" help="Example: Noto Sans JP.woff2" stored={stored} onSave={onSave} />
        </div>
    )
}
