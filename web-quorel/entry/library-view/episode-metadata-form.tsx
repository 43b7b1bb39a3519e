import { useState } from "react"
import { pickChanges } from "@/core/api/record-change"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { EpisodeType, LocalFileMetadata } from "@/core/records/local-file"
import { Field } from "@/ui/form/field"
import { Form } from "@/ui/form/form"
import { buildFormSchema } from "@/ui/form/form-schema"
import { LockableFieldset } from "@/ui/form/lockable-fieldset"

/** Describes which episode a file contains. */
export const EPISODE_METADATA_FORM_SCHEMA = buildFormSchema(({ z }) =>
    z.object({
        episode: z.number("Enter a number").min(0),
        aniDBEpisode: z
            .string()
            .trim()
            .transform((name) => name.toUpperCase()),
        type: z.custom<EpisodeType>(),
    }),
)

const TYPES: { value: EpisodeType; label: string }[] = [
    { value: "main", label: "Main" },
    { value: "special", label: "Special" },
    { value: "nc", label: "NC/Other" },
]

export interface EpisodeMetadataFormProps {
    episode: AnimeEntryEpisode
    isSaving: boolean
    /** Called with only the changed values. */
    onSave: (metadata: LocalFileMetadata) => void
}

export function EpisodeMetadataForm({ episode: { fileMetadata }, isSaving, onSave }: EpisodeMetadataFormProps) {
    const [initial] = useState(() => ({
        episode: fileMetadata?.episode ?? undefined,
        aniDBEpisode: fileMetadata?.aniDBEpisode ?? "",
        type: fileMetadata?.type ?? undefined,
    }))
    return (
        <Form
            schema={EPISODE_METADATA_FORM_SCHEMA}
            defaultValues={initial}
            onSubmit={(values) => onSave(pickChanges(initial, values))}
            onError={(errors) => console.error("Invalid episode metadata", errors)}
        >
            <LockableFieldset isLocked={isSaving} className="space-y-3">
                <Field.Number
                    name="episode"
                    label="Episode number"
                    help="Relative episode number. If movie, episode number = 1"
                    formatOptions={{ maximumFractionDigits: 0 }}
                    required
                />
                <Field.Text name="aniDBEpisode" label="AniDB episode" help="Specials typically contain the letter S" />
                <Field.Select name="type" label="Type" options={TYPES} />
                <Field.Submit className="w-full" loading={isSaving}>
                    Save
                </Field.Submit>
            </LockableFieldset>
        </Form>
    )
}
