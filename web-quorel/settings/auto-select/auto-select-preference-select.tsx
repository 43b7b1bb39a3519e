/*
 * Renders a labelled dropdown for one auto-select preference. The options come from the shared
 * label table, minus those in `without`, and the caller holds the value and receives each choice.
 */
import type { AutoSelectPreference } from "@/core/records/torrent"
import { Select } from "@/ui/fields/select"
import { PREFERENCE_LABELS } from "./auto-select-preferences"

interface AutoSelectPreferenceSelectProps {
    label: string
    value: AutoSelectPreference
    onChange: (value: AutoSelectPreference) => void
    without?: AutoSelectPreference[]
}

/**
 * `Object.keys` returns plain strings, hence the cast. Options appear in the table's order, from
 * "Neutral" to "Never".
 */
const PREFERENCES = Object.keys(PREFERENCE_LABELS) as AutoSelectPreference[]

export function AutoSelectPreferenceSelect({ label, value, onChange, without = [] }: AutoSelectPreferenceSelectProps) {
    return (
        <Select
            label={label}
            options={PREFERENCES.filter((preference) => !without.includes(preference)).map((preference) => ({
                value: preference,
                label: PREFERENCE_LABELS[preference],
            }))}
            value={value}
            onValueChange={(chosen) => onChange(chosen as AutoSelectPreference)}
        />
    )
}
