import { Switch } from "@/ui/fields/switch"
import { TextInput } from "@/ui/fields/text-input"
import { TYPED_INSIDE } from "../../controls/preferences/typed-inside"
import type { PlayerPreferences } from "./use-preference-edits"

interface TrackPreferencesProps {
    preferences: PlayerPreferences
    onEdit: (changed: Partial<PlayerPreferences>) => void
    isWebPlayer: boolean
}

/** Which tracks play by themselves, and how. */
export function TrackPreferences({ preferences, onEdit, isWebPlayer }: TrackPreferencesProps) {
    return (
        <div className="space-y-5">
            <h3 className="text-lg">Defaults</h3>
            <div className="grid gap-5 sm:grid-cols-2">
                <TextInput
                    {...TYPED_INSIDE}
                    label="Preferred Subtitle Language"
                    placeholder="eng,jpn,spa"
                    value={preferences.preferredSubtitleLanguage}
                    onValueChange={(preferredSubtitleLanguage) => onEdit({ preferredSubtitleLanguage })}
                />
                <TextInput
                    {...TYPED_INSIDE}
                    label="Preferred Audio Language"
                    placeholder="jpn,eng,kor"
                    value={preferences.preferredAudioLanguage}
                    onValueChange={(preferredAudioLanguage) => onEdit({ preferredAudioLanguage })}
                />
            </div>
            <TextInput
                {...TYPED_INSIDE}
                label="Ignored Subtitle Names"
                placeholder="e.g. signs & songs,signs/songs"
                help="Subtitle tracks that will not be selected by default if they match the preferred lanauges. Separate multiple names with commas."
                value={preferences.preferredSubtitleBlacklist}
                onValueChange={(preferredSubtitleBlacklist) => onEdit({ preferredSubtitleBlacklist })}
            />
            {isWebPlayer && (
                <>
                    <h3 className="text-lg">Rendering</h3>
                    <Switch
                        side="right"
                        label="Convert Soft Subs to ASS"
                        help="The player will convert other subtitle formats (SRT, VTT, ...) to ASS. In case your language is not supported, you can add a new font or disable this feature. Reloading the player is required after changing this setting."
                        value={preferences.useLibassRenderer}
                        onValueChange={(useLibassRenderer) => onEdit({ useLibassRenderer })}
                    />
                </>
            )}
        </div>
    )
}
