import { useAtom, type WritableAtom } from "jotai"
import {
    videoCoreChapterMarkersAtom,
    videoCoreHighlightOpEdChaptersAtom,
    videoCoreIncreaseSaturationAtom,
} from "@/core/state/video-core-settings"
import { Switch } from "@/ui/fields/switch"

/**
 * Settings for the player's appearance. Set `canSaturate` to false for players that don't support "Increase
 * Saturation", such as the native player.
 */
export function PlayerAppearanceSection({ canSaturate = true }: { canSaturate?: boolean }) {
    return (
        <div className="space-y-2 px-2">
            <PreferenceSwitch label="Show Chapter Markers" preferenceAtom={videoCoreChapterMarkersAtom} />
            <PreferenceSwitch label="Highlight Skipped Chapters" preferenceAtom={videoCoreHighlightOpEdChaptersAtom} />
            {canSaturate && (
                <PreferenceSwitch label="Increase Saturation" preferenceAtom={videoCoreIncreaseSaturationAtom} />
            )}
        </div>
    )
}

interface PreferenceSwitchProps {
    label: string
    preferenceAtom: WritableAtom<boolean, [boolean], unknown>
}

function PreferenceSwitch({ label, preferenceAtom }: PreferenceSwitchProps) {
    const [value, setValue] = useAtom(preferenceAtom)
    return <Switch label={label} side="right" size="sm" value={value} onValueChange={setValue} />
}
