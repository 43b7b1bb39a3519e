/*
 * A select for the resolution that automatic selection prefers, used by the debrid and torrent
 * streaming forms under different field names.
 */
import { NO_CHOICE } from "@/core/state/settings-form"
import { Field } from "@/ui/form/field"

/**
 * `NO_CHOICE` represents the stored empty string.
 */
const RESOLUTIONS = [
    { value: NO_CHOICE, label: "Highest" },
    { value: "480", label: "480p" },
    { value: "720", label: "720p" },
    { value: "1080", label: "1080p" },
]

export function PreferredResolutionField({ name }: { name: string }) {
    return (
        <Field.Select
            name={name}
            label="Preferred resolution"
            help="If auto-select is enabled, Tovarin will try to find torrents with this resolution."
            options={RESOLUTIONS}
        />
    )
}
