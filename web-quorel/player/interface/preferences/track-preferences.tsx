/*
 * Renders the default language and ignored track name fields, followed by any fields that the
 * caller adds. Nothing is stored here: values come from `preferences`, and each change is reported
 * through `onEdit`.
 */
import type { ReactNode } from "react"
import { TextInput } from "@/ui/fields/text-input"
import { PLAYER_TEXT_FIELD_PROPS } from "./player-text-field-props"
import type { PlayerPreferences } from "./use-preference-edits"

interface TrackPreferencesProps {
    preferences: PlayerPreferences
    /**
     * Gets an object with the one changed preference, not the full set.
     */
    onEdit: (changed: Partial<PlayerPreferences>) => void
    /**
     * Placed last in the same stack, so these fields get the same spacing as the ones above.
     */
    children?: ReactNode
}

/**
 * The comma-separated lists stay plain strings here. They are neither split nor trimmed, so spaces
 * and unfinished entries survive while the user types.
 */
export function TrackPreferences({ preferences, onEdit, children }: TrackPreferencesProps) {
    // Each handler's parameter name is also the key that it reports, through the shorthand `{
    // preferredAudioLanguage }`. Renaming a parameter would therefore edit a different preference.
    return (
        <div className="space-y-5">
            <h3 className="text-lg">Defaults</h3>
            <div className="grid gap-5 sm:grid-cols-2">
                <TextInput
                    {...PLAYER_TEXT_FIELD_PROPS}
                    label="Preferred Subtitle Language"
                    placeholder="eng,jpn,spa"
                    value={preferences.preferredSubtitleLanguage}
                    onValueChange={(preferredSubtitleLanguage) => onEdit({ preferredSubtitleLanguage })}
                />
                <TextInput
                    {...PLAYER_TEXT_FIELD_PROPS}
                    label="Preferred Audio Language"
                    placeholder="jpn,eng,kor"
                    value={preferences.preferredAudioLanguage}
                    onValueChange={(preferredAudioLanguage) => onEdit({ preferredAudioLanguage })}
                />
            </div>
            <TextInput
                {...PLAYER_TEXT_FIELD_PROPS}
                label="Ignored Subtitle Names"
                placeholder="e.g. signs & songs,signs/songs"
                help="Subtitle tracks that will not be selected by default if they match the preferred languages. Separate multiple names with commas."
                value={preferences.preferredSubtitleBlacklist}
                onValueChange={(preferredSubtitleBlacklist) => onEdit({ preferredSubtitleBlacklist })}
            />
            {children}
        </div>
    )
}
