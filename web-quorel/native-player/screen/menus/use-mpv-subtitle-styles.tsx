import { useAtom } from "jotai"
import { mpvCoreSettingsAtom } from "@/core/state/mpv-core-settings"
import { FontNameField } from "@/player/interface/menus/settings/font-name-field"
import { MenuHeading } from "@/player/interface/menus/settings/menu-heading"
import type { SubtitleStyles } from "@/player/interface/menus/settings/subtitle-style-menu"
import { MPV_SUBTITLE_BACK_OPACITIES, MPV_SUBTITLE_FONT_SIZES } from "../../playback/subtitle-style-presets"

export function useMpvSubtitleStyles(): SubtitleStyles {
    const [{ subtitleCustomization: values }, setSettings] = useAtom(mpvCoreSettingsAtom)
    const onChange: SubtitleStyles["onChange"] = (changes) =>
        setSettings((settings) => ({
            ...settings,
            subtitleCustomization: { ...settings.subtitleCustomization, ...changes },
        }))
    return {
        values,
        onChange,
        fontSizeOptions: MPV_SUBTITLE_FONT_SIZES,
        fontSizeLabel: `${values.fontSize}px`,
        backOpacityOptions: MPV_SUBTITLE_BACK_OPACITIES,
        fontChoice: (
            <div className="space-y-3 px-2">
                <MenuHeading>Font Family</MenuHeading>
                <FontNameField
                    key={values.fontName}
                    label="Font Name"
                    help="Example: Noto Sans JP"
                    stored={values.fontName}
                    onSave={(fontName) => onChange({ fontName })}
                />
            </div>
        ),
    }
}
