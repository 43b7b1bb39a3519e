/*
 * Renders the chapter pattern and screenshot folder fields without keeping any state. Values and
 * error texts come from the parent, and each change goes back to it through `onEdit`.
 */
import { TextInput } from "@/ui/fields/text-input"
import { DirectorySelector } from "@/ui/form/directory-selector"
import { PLAYER_TEXT_FIELD_PROPS } from "./player-text-field-props"
import type { PlayerPreferences } from "./use-preference-edits"

interface GeneralPreferencesProps {
    skipPatterns: string
    /**
     * Shown as given. The check itself happens in `PreferenceTabs`, which leaves this undefined
     * for valid patterns.
     */
    skipPatternsError?: string
    screenshotDir: string
    screenshotDirError?: string
    /**
     * Receives just the changed property, for example `{ screenshotDir: "/shots" }`, so the
     * receiver has to merge it into the other preferences.
     */
    onEdit: (changed: Partial<PlayerPreferences>) => void
}

export function GeneralPreferences({
    skipPatterns,
    skipPatternsError,
    screenshotDir,
    screenshotDirError,
    onEdit,
}: GeneralPreferencesProps) {
    // Both fields are controlled, so typed text stays only if the parent passes the edited value
    // back.
    return (
        <div className="space-y-5">
            <TextInput
                {...PLAYER_TEXT_FIELD_PROPS}
                label="Extra Chapters to Skip"
                placeholder="^Intro$,^Outro$,^Preview$"
                help="Comma-separated regular expressions matched case-insensitively. Existing opening and ending rules remain active."
                error={skipPatternsError}
                value={skipPatterns}
                onValueChange={(changed) => onEdit({ skipPatterns: changed })}
            />
            <DirectorySelector
                label="Screenshot Directory"
                help="Configure the directory where screenshots will be saved"
                error={screenshotDirError}
                value={screenshotDir}
                onSelect={(changed) => onEdit({ screenshotDir: changed })}
            />
        </div>
    )
}
