import { X } from "lucide-react"
import { useRef } from "react"
import type { AnimeMedia } from "@/core/records/anime-media"
import { IconButton } from "@/ui/feedback/button"
import { Field } from "@/ui/form/field"
import { useController, useFormContext, useWatch } from "@/ui/form/form"
import { useHasBeenInView } from "@/ui/foundation/use-has-been-in-view"
import { useDestinationLibraryPath } from "../../download/use-destination-library-path"
import { AutoDownloaderMediaSelector } from "../rule-form/auto-downloader-media-selector"
import { type BatchRuleValues, createBatchRuleEntry, getRuleFolderName } from "./batch-rules"

interface BatchRuleEntryRowProps {
    name: `entries.${number}`
    mediaList: AnimeMedia[]
    /**
     * The anime that match the user's filter. All rows share this array, so that the options of their anime pickers are
     * created only once.
     */
    filteredMedia: AnimeMedia[]
    libraryPath: string
    onRemove: () => void
}

/**
 * A row of the batch form. Its fields are rendered when the row first comes near the viewport, because there may be
 * hundreds of rows.
 */
export function BatchRuleEntryRow(props: BatchRuleEntryRowProps) {
    const row = useRef<HTMLDivElement>(null)
    const isNear = useHasBeenInView(row, "600px")
    return (
        <div ref={row} className="min-h-60">
            {isNear && <EntryFields {...props} />}
        </div>
    )
}

function EntryFields({ name, mediaList, filteredMedia, libraryPath, onRemove }: BatchRuleEntryRowProps) {
    const { setValue, clearErrors } = useFormContext<BatchRuleValues>()
    const { field, fieldState } = useController<BatchRuleValues, `${typeof name}.mediaId`>({ name: `${name}.mediaId` })
    const mediaId = useWatch<BatchRuleValues, `${typeof name}.mediaId`>({ name: `${name}.mediaId` })
    const destination = useWatch<BatchRuleValues, `${typeof name}.destination`>({ name: `${name}.destination` })
    const media = mediaList.find(({ id }) => id === mediaId)

    return (
        <div className="flex items-start gap-2">
            <div className="min-w-0 flex-1 space-y-4 rounded-xl border p-4">
                <AutoDownloaderMediaSelector
                    type="create"
                    mediaList={filteredMedia}
                    value={mediaId}
                    chosen={media}
                    ref={field.ref}
                    error={fieldState.error?.message}
                    onValueChange={([chosen]) => {
                        const next = chosen ? mediaList.find(({ id }) => String(id) === chosen) : filteredMedia[0]
                        setValue(name, createBatchRuleEntry(next, libraryPath))
                        clearErrors("entries")
                    }}
                />
                <div className="grid gap-4 md:grid-cols-2">
                    <Field.DirectorySelector
                        name={`${name}.destination`}
                        label="Destination"
                        help="Folder in your local library where the files will be saved"
                        libraryPathSelectionProps={useDestinationLibraryPath({
                            destination: destination ?? "",
                            setDestination: (path) => setValue(`${name}.destination`, path),
                            animeFolderName: media && getRuleFolderName(media),
                        })}
                    />
                    <Field.Text
                        name={`${name}.comparisonTitle`}
                        label="Comparison title"
                        help="Used for comparison purposes. When using 'Exact match', use a title most likely to be used in a torrent name."
                    />
                </div>
            </div>
            <IconButton
                icon={<X />}
                aria-label={`Remove ${media?.title?.userPreferred ?? "the anime"}`}
                intent="gray-basic"
                size="sm"
                rounded
                onClick={onRemove}
            />
        </div>
    )
}
