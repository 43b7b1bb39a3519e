import { Trash2 } from "lucide-react"
import { anilistDateToLocalDate, localDateToAnilistDate } from "@/core/api/anilist-dates"
import { useUpdateAnimeEntryRepeat } from "@/core/api/anime-entries"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EditAnilistListEntryRequest, EntryListData, EntryType, ListStatus } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"
import { Button, IconButton } from "@/ui/feedback/button"
import { NumberInput } from "@/ui/fields/number-input"
import { Field } from "@/ui/form/field"
import { Form, useFormContext } from "@/ui/form/form"
import { buildFormSchema } from "@/ui/form/form-schema"
import { cn } from "@/ui/foundation/class-names"
import { useStatePer } from "@/ui/foundation/use-state-per"
import { Disclosure, DisclosureContent, DisclosureItem, DisclosureTrigger } from "@/ui/layout/disclosure"

const BEST_SCORE = 10
const SCORE_RULE = "Must be between 0 and 10"

const LIST_ENTRY_SCHEMA = buildFormSchema(({ z, presets }) =>
    z.object({
        status: z.custom<ListStatus>().nullish(),
        // Who types 85 means 8.5, and has to hear of it before the field makes 10 of that.
        score: z.number().min(0, SCORE_RULE).max(BEST_SCORE, SCORE_RULE).nullish(),
        progress: z.number().min(0).nullish(),
        startedAt: presets.datePicker.nullish(),
        completedAt: presets.datePicker.nullish(),
    }),
)

/** The form shows scores out of ten; list entries hold them out of a hundred. */
const SCORE_SCALE = 10

const SCORE_FORMAT = { maximumFractionDigits: 1, useGrouping: false }
const COUNT_FORMAT = { maximumFractionDigits: 0 }

const MOST_REPEATS = 1000

export interface AnilistMediaEntryFormProps {
    media: AnimeMedia | MangaMedia
    listData: EntryListData
    type: EntryType
    onSave: (request: EditAnilistListEntryRequest) => Promise<unknown>
    isSaving: boolean
    onDelete: () => void
    isDeleting: boolean
}

/** Starts from the list entry as it is, and holds the user's changes until they are saved. */
export function AnilistMediaEntryForm({
    media,
    listData,
    type,
    onSave,
    isSaving,
    onDelete,
    isDeleting,
}: AnilistMediaEntryFormProps) {
    const mediaId = media.id ?? 0
    const savedRepeat = listData.repeat ?? 0
    const [repeat, setRepeat] = useStatePer<number | undefined>(savedRepeat, savedRepeat)
    const { mutate: updateRepeat } = useUpdateAnimeEntryRepeat(mediaId)
    const isReleased = media.status !== "NOT_YET_RELEASED"

    return (
        <Form
            schema={LIST_ENTRY_SCHEMA}
            // An invalid form can't be sent, so it has to say why before.
            mode="onChange"
            defaultValues={{
                status: listData.status,
                score: listData.score ? listData.score / SCORE_SCALE : undefined,
                progress: listData.progress,
                startedAt: listData.startedAt ? anilistDateToLocalDate(listData.startedAt) : undefined,
                completedAt: listData.completedAt ? anilistDateToLocalDate(listData.completedAt) : undefined,
            }}
            onSubmit={({ status, score, progress, startedAt, completedAt }) => {
                const newRepeat = repeat ?? 0
                if (newRepeat !== savedRepeat) updateRepeat({ mediaId, repeat: newRepeat })
                return onSave({
                    mediaId,
                    status: status || "PLANNING",
                    score: Math.round((score ?? 0) * SCORE_SCALE),
                    progress: progress ?? 0,
                    startedAt: localDateToAnilistDate(startedAt),
                    completedAt: localDateToAnilistDate(completedAt),
                    type,
                })
            }}
            onError={(errors) => console.error("Invalid list entry", errors)}
            stackClass="space-y-5"
        >
            <div className={cn("grid gap-x-4 gap-y-5", isReleased && "sm:grid-cols-3")}>
                <AnilistMediaEntryStatusField media={media} type={type} />
                {isReleased && (
                    <>
                        <Field.Number
                            name="score"
                            label="Score"
                            min={0}
                            max={BEST_SCORE}
                            formatOptions={SCORE_FORMAT}
                        />
                        <Field.Number
                            name="progress"
                            label="Progress"
                            min={0}
                            max={getMostProgress(media, type)}
                            formatOptions={COUNT_FORMAT}
                        />
                        <Field.DatePicker name="startedAt" label="Start date" />
                        <Field.DatePicker name="completedAt" label="Completion date" />
                        <NumberInput
                            label={type === "anime" ? "Total rewatches" : "Total rereads"}
                            min={0}
                            max={MOST_REPEATS}
                            formatOptions={COUNT_FORMAT}
                            value={repeat}
                            onValueChange={(count) => setRepeat(Number.isNaN(count) ? undefined : count)}
                        />
                    </>
                )}
            </div>
            <div className="flex items-center justify-between gap-2">
                <DeleteControl onDelete={onDelete} isDeleting={isDeleting} />
                <Field.Submit disableIfInvalid disabled={isDeleting} loading={isSaving}>
                    Save
                </Field.Submit>
            </div>
        </Form>
    )
}

const STATUS_LABELS: { value: ListStatus; anime: string; manga: string }[] = [
    { value: "CURRENT", anime: "Watching", manga: "Reading" },
    { value: "PLANNING", anime: "Planning", manga: "Planning" },
    { value: "PAUSED", anime: "Paused", manga: "Paused" },
    { value: "COMPLETED", anime: "Completed", manga: "Completed" },
    { value: "DROPPED", anime: "Dropped", manga: "Dropped" },
    { value: "REPEATING", anime: "Repeating", manga: "Repeating" },
]

export function AnilistMediaEntryStatusField({ media, type }: Pick<AnilistMediaEntryFormProps, "media" | "type">) {
    const { setValue } = useFormContext()
    const offered =
        media.status === "NOT_YET_RELEASED" ? STATUS_LABELS.filter(({ value }) => value === "PLANNING") : STATUS_LABELS
    return (
        <Field.Select
            // The form's code may come after the panel has given the focus away.
            autoFocus
            name="status"
            label="Status"
            options={offered.map((status) => ({ value: status.value, label: status[type] }))}
            onChange={(status) => {
                if (type === "anime" && status === "COMPLETED" && media.episodes) setValue("progress", media.episodes)
            }}
        />
    )
}

/** Absent while nobody knows. */
function getMostProgress(media: AnimeMedia | MangaMedia, type: EntryType): number | undefined {
    if (type === "manga") return ("chapters" in media && media.chapters) || undefined
    const nextEpisode = media.nextAiringEpisode?.episode
    return nextEpisode ? nextEpisode - 1 : media.episodes || undefined
}

function DeleteControl({ onDelete, isDeleting }: Pick<AnilistMediaEntryFormProps, "onDelete" | "isDeleting">) {
    return (
        <Disclosure type="single" collapsible itemClass="flex items-center gap-2">
            <DisclosureItem value="delete">
                <DisclosureTrigger>
                    <IconButton aria-label="Delete" intent="alert-subtle" icon={<Trash2 />} />
                </DisclosureTrigger>
                <DisclosureContent className="p-0.5">
                    <Button intent="alert" loading={isDeleting} onClick={onDelete}>
                        Confirm
                    </Button>
                </DisclosureContent>
            </DisclosureItem>
        </Disclosure>
    )
}
