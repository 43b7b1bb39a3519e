import { Trash2 } from "lucide-react"
import { useRef, useState } from "react"
import type { z } from "zod"
import { anilistDateToLocalDate, localDateToAnilistDate } from "@/core/api/anilist-dates"
import { useDeleteAnilistListEntry, useEditAnilistListEntry, useUpdateAnimeEntryRepeat } from "@/core/api/list-entry"
import { toast } from "@/core/browser/toast"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryListData, EntryType, ListStatus } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"
import { normalizeListData } from "@/library/collection/normalize-list-data"
import { Button, IconButton } from "@/ui/feedback/button"
import { EditedForm } from "@/ui/form/edited-form"
import { NO_EDITS, withEdit } from "@/ui/form/edits"
import { Field } from "@/ui/form/field"
import { buildFormSchema } from "@/ui/form/form-schema"
import { cn } from "@/ui/foundation/class-names"
import { Disclosure, DisclosureContent, DisclosureItem, DisclosureTrigger } from "@/ui/layout/disclosure"

const BEST_SCORE = 10
const SCORE_RULE = "Must be between 0 and 10"

const LIST_ENTRY_SCHEMA = buildFormSchema(({ z, presets }) =>
    z.object({
        status: z.custom<ListStatus>().nullish(),
        // A score above 10, such as 85 instead of 8.5, must be corrected by the user, because limiting it to 10 would
        // save a wrong score.
        score: z.number().min(0, SCORE_RULE).max(BEST_SCORE, SCORE_RULE).nullish(),
        progress: z.number().min(0).nullish(),
        startedAt: presets.datePicker.nullish(),
        completedAt: presets.datePicker.nullish(),
        repeat: z.number().nullish(),
    }),
)

/** The form shows scores from 0 to 10, but list entries store them from 0 to 100. */
const SCORE_SCALE = 10

const SCORE_FORMAT = { maximumFractionDigits: 1, useGrouping: false }
const COUNT_FORMAT = { maximumFractionDigits: 0 }

const MAX_REPEATS = 1000

type ListEntryValues = z.input<typeof LIST_ENTRY_SCHEMA>

/** Returns every field, even if its value is undefined, because `EditedForm` doesn't reset missing fields. */
function toFormValues(listData: EntryListData | null | undefined): ListEntryValues {
    const { status, score, progress, startedAt, completedAt, repeat } = listData ?? {}
    return {
        status: status ?? undefined,
        score: score ? score / SCORE_SCALE : undefined,
        progress: progress ?? undefined,
        startedAt: startedAt ? anilistDateToLocalDate(startedAt) : undefined,
        completedAt: completedAt ? anilistDateToLocalDate(completedAt) : undefined,
        repeat: repeat ?? 0,
    }
}

function toListEntry({ status, score, progress, startedAt, completedAt }: ListEntryValues) {
    return {
        status: status || "PLANNING",
        score: Math.round((score ?? 0) * SCORE_SCALE),
        progress: progress ?? 0,
        startedAt: localDateToAnilistDate(startedAt),
        completedAt: localDateToAnilistDate(completedAt),
    }
}

export interface AnilistMediaEntryFormProps {
    media: AnimeMedia | MangaMedia
    /**
     * The server's current entry, or the last known one if it can't be loaded. Null or undefined if the media isn't on
     * a list.
     */
    listData?: EntryListData | null
    type: EntryType
    onSaved: (listData: EntryListData) => void
    onDeleted: () => void
}

/** Edits a list entry. Saving overwrites only the fields that the user has changed. */
export function AnilistMediaEntryForm({ media, listData, type, onSaved, onDeleted }: AnilistMediaEntryFormProps) {
    const mediaId = media.id ?? 0
    const { mutateAsync: edit } = useEditAnilistListEntry(mediaId, type, {
        showToast: false,
        lastKnown: listData ?? null,
    })
    const { mutateAsync: updateRepeat } = useUpdateAnimeEntryRepeat(mediaId)
    const deletion = useDeleteAnilistListEntry(mediaId, type, onDeleted)
    const isReleased = media.status !== "NOT_YET_RELEASED"

    const stored = toFormValues(listData)
    const [edits, setEdits] = useState(NO_EDITS)
    /**
     * The edits before the user selected "Completed", which also sets the progress to the last episode. Used to restore
     * the progress if the user selects another status, unless the user has typed a progress or saved since.
     */
    const changesBeforeEnd = useRef<Partial<ListEntryValues>>(undefined)

    function setProgress(progress: ListEntryValues["progress"]): void {
        setEdits((current) => withEdit(current, stored, "progress", progress))
    }

    function followStatus(status: string): void {
        if (type === "anime" && status === "COMPLETED" && media.episodes) {
            changesBeforeEnd.current = { ...edits.sent, ...edits.unsaved }
            setProgress(media.episodes)
        } else if (changesBeforeEnd.current) {
            setProgress({ ...stored, ...changesBeforeEnd.current }.progress)
            changesBeforeEnd.current = undefined
        }
    }

    async function save(values: ListEntryValues, changes: Partial<ListEntryValues>) {
        const sendRepeat = "repeat" in changes && updateRepeat({ mediaId, repeat: changes.repeat ?? 0 })
        // Save the repeat count first, because `edit` also reloads the entry, which must include the new count. If
        // saving the count fails, still save the other fields.
        await Promise.allSettled([sendRepeat])
        await edit((current) => toListEntry(current ? { ...toFormValues(current), ...changes } : values))
        // Throws if the repeat count wasn't saved, so that the form keeps the edits.
        await sendRepeat
        changesBeforeEnd.current = undefined
        onSaved({ ...normalizeListData(toListEntry(values)), repeat: values.repeat })
        toast.success("Entry updated")
    }

    return (
        <EditedForm
            schema={LIST_ENTRY_SCHEMA}
            // Validate while the user types, because the submit button is disabled while the form is invalid, and the
            // user must see why.
            mode="onChange"
            stored={stored}
            edits={edits}
            setEdits={setEdits}
            save={save}
            onError={(errors) => console.error("Invalid list entry", errors)}
            stackClass="space-y-5"
        >
            <div className={cn("grid gap-x-4 gap-y-5", isReleased && "sm:grid-cols-3")}>
                <AnilistMediaEntryStatusField media={media} type={type} onChange={followStatus} />
                {isReleased && (
                    <>
                        <Field.Number
                            name="score"
                            label="Score"
                            min={0}
                            max={BEST_SCORE}
                            clampValueOnBlur={false}
                            formatOptions={SCORE_FORMAT}
                        />
                        <Field.Number
                            name="progress"
                            label="Progress"
                            min={0}
                            max={getMostProgress(media, type)}
                            onChange={() => {
                                changesBeforeEnd.current = undefined
                            }}
                            formatOptions={COUNT_FORMAT}
                        />
                        <Field.DatePicker name="startedAt" label="Start date" />
                        <Field.DatePicker name="completedAt" label="Completion date" />
                        <Field.Number
                            name="repeat"
                            label={type === "anime" ? "Total rewatches" : "Total rereads"}
                            min={0}
                            max={MAX_REPEATS}
                            formatOptions={COUNT_FORMAT}
                        />
                    </>
                )}
            </div>
            <div className="flex items-center justify-between gap-2">
                <DeleteControl onDelete={() => deletion.mutate({ mediaId, type })} isDeleting={deletion.isPending} />
                <Field.Submit disableIfInvalid disabled={deletion.isPending}>
                    Save
                </Field.Submit>
            </div>
        </EditedForm>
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

interface AnilistMediaEntryStatusFieldProps extends Pick<AnilistMediaEntryFormProps, "media" | "type"> {
    onChange: (status: string) => void
}

export function AnilistMediaEntryStatusField({ media, type, onChange }: AnilistMediaEntryStatusFieldProps) {
    const offered =
        media.status === "NOT_YET_RELEASED" ? STATUS_LABELS.filter(({ value }) => value === "PLANNING") : STATUS_LABELS
    return (
        <Field.Select
            // Focus this field explicitly, because the form's code may load after the dialog has already focused
            // another element.
            autoFocus
            name="status"
            label="Status"
            options={offered.map((status) => ({ value: status.value, label: status[type] }))}
            onChange={onChange}
        />
    )
}

/** Returns the highest possible progress. Undefined if it is unknown. */
function getMostProgress(media: AnimeMedia | MangaMedia, type: EntryType): number | undefined {
    if (type === "manga") return ("chapters" in media && media.chapters) || undefined
    const nextEpisode = media.nextAiringEpisode?.episode
    return nextEpisode ? nextEpisode - 1 : media.episodes || undefined
}

function DeleteControl({ onDelete, isDeleting }: { onDelete: () => void; isDeleting: boolean }) {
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
