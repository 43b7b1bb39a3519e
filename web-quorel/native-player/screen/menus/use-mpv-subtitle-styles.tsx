import { useAtom } from "jotai"
import { useState } from "react"
import { mpvCoreSettingsAtom } from "@/core/state/mpv-core-settings"
import { PlayerMenuTextInput } from "@/player/controls/player-menu-parts"
import { MenuCaption } from "@/player/interface/settings-menu/menu-caption"
import type { SubtitleStyles } from "@/player/interface/settings-menu/subtitle-style-menu"
import { Button } from "@/ui/feedback/button"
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
            <FontChoice key={values.fontName} stored={values.fontName} onSave={(fontName) => onChange({ fontName })} />
        ),
    }
}

function FontChoice({ stored, onSave }: { stored: string; onSave: (fontName: string) => void }) {
    const [fontName, setFontName] = useState(stored)
    return (
        <div className="space-y-3 px-2">
            <MenuCaption>Font Family</MenuCaption>
            <PlayerMenuTextInput
                label="Font Name"
                help="Example: Noto Sans JP"
                value={fontName}
                onValueChange={setFontName}
            />
            <Button intent="gray-subtle" size="sm" onClick={() => onSave(fontName)}>
                Save
            </Button>
        </div>
    )
}
