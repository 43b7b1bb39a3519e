import { useAtomValue, useSetAtom } from "jotai"
import { Plus } from "lucide-react"
import { Fragment, type Ref, useEffect, useId, useRef } from "react"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { AutoDownloaderRule } from "@/core/records/auto-downloader"
import { anilistListDataByMediaIdAtom } from "@/core/state/anilist-anime-collection"
import { useServerStatus } from "@/core/state/server-status"
import { Button, IconButton } from "@/ui/feedback/button"
import { useFieldArray, useFormContext, useFormState } from "@/ui/form/form"
import { autoDownloaderMediaFilterAtom, useFilteredAutoDownloaderMedia } from "../rule-form/media-filter"
import { BatchRuleEntryRow } from "./batch-rule-entry-row"
import { type BatchRuleValues, createBatchRuleEntry, findMediaWithoutRule } from "./batch-rules"

const WITHOUT_FOCUS = { shouldFocus: false }

export interface BatchRuleEntriesFieldProps {
    ref?: Ref<HTMLElement>
    mediaList: AnimeMedia[]
    rules: AutoDownloaderRule[]
}

/** Edits the list of anime for which rules are created. */
export function BatchRuleEntriesField({ ref, mediaList, rules }: BatchRuleEntriesFieldProps) {
    const { control } = useFormContext<BatchRuleValues>()
    const { errors, submitCount } = useFormState<BatchRuleValues>({ name: "entries" })
    const refusal = errors.entries?.message
    const { fields, append, remove } = useFieldArray({ control, name: "entries" })
    const libraryPath = useServerStatus()?.settings?.library?.libraryPath ?? ""
    const listData = useAtomValue(anilistListDataByMediaIdAtom)
    const filteredMedia = useFilteredAutoDownloaderMedia(mediaList)
    const setMediaFilter = useSetAtom(autoDownloaderMediaFilterAtom)
    const labelId = useId()

    // If the submitted list is empty, focus the button for adding anime, which is far above the submit button.
    const addButton = useRef<HTMLButtonElement>(null)
    useEffect(() => {
        if (submitCount && refusal) addButton.current?.focus()
    }, [submitCount, refusal])

    function appendAll(isWanted: (media: AnimeMedia) => boolean) {
        // Let the anime pickers offer the added anime even if they don't match the current filter.
        setMediaFilter("all")
        const media = findMediaWithoutRule(mediaList.filter(isWanted), rules)
        append(
            media.map((each) => createBatchRuleEntry(each, libraryPath)),
            WITHOUT_FOCUS,
        )
    }

    return (
        <section ref={ref} aria-labelledby={labelId} className="scroll-mt-4 space-y-3">
            <h3 id={labelId} className="font-semibold text-sm">
                Anime
            </h3>
            {fields.map(({ id }, index) => (
                <Fragment key={id}>
                    {index > 0 && <p className="pr-10 text-center font-medium text-muted text-xs">AND</p>}
                    <BatchRuleEntryRow
                        name={`entries.${index}`}
                        mediaList={mediaList}
                        filteredMedia={filteredMedia}
                        libraryPath={libraryPath}
                        onRemove={() => remove(index)}
                    />
                </Fragment>
            ))}
            <div className="flex flex-wrap items-center gap-2">
                <IconButton
                    ref={addButton}
                    icon={<Plus />}
                    aria-label="Add an anime"
                    intent="gray-subtle"
                    size="sm"
                    rounded
                    onClick={() => append(createBatchRuleEntry(undefined, libraryPath), WITHOUT_FOCUS)}
                />
                {fields.length === 0 && (
                    <>
                        {listData && (
                            <Button
                                intent="gray-subtle"
                                size="sm"
                                rounded
                                onClick={() => appendAll(({ id }) => listData[id ?? 0]?.status === "CURRENT")}
                            >
                                All Currently Watching
                            </Button>
                        )}
                        <Button
                            intent="gray-subtle"
                            size="sm"
                            rounded
                            onClick={() => appendAll(({ status }) => status === "NOT_YET_RELEASED")}
                        >
                            All Upcoming
                        </Button>
                    </>
                )}
            </div>
            {refusal && <p className="text-danger text-sm">{refusal}</p>}
        </section>
    )
}
