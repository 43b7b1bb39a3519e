import { X } from "lucide-react"
import { useMemo } from "react"
import type { AnimeMedia } from "@/core/records/anime-media"
import { IconButton } from "@/ui/feedback/button"
import { Field } from "@/ui/form/field"
import { useFormContext, useWatch } from "@/ui/form/form"
import { useDestinationLibraryPath } from "../../download/use-destination-library-path"
import { AutoDownloaderMediaSelector } from "../rule-form/auto-downloader-media-selector"
import { useFilteredAutoDownloaderMedia } from "../rule-form/media-filter"
import { type BatchRuleValues, createBatchRuleEntry, getRuleFolderName } from "./batch-rules"

interface BatchRuleEntryRowProps {
    name: `entries.${number}`
    mediaList: AnimeMedia[]
    libraryPath: string
    onRemove: () => void
}

export function BatchRuleEntryRow({ name, mediaList, libraryPath, onRemove }: BatchRuleEntryRowProps) {
    const { setValue } = useFormContext<BatchRuleValues>()
    const mediaId = useWatch<BatchRuleValues, `${typeof name}.mediaId`>({ name: `${name}.mediaId` })
    const destination = useWatch<BatchRuleValues, `${typeof name}.destination`>({ name: `${name}.destination` })
    const media = mediaList.find(({ id }) => id === mediaId)

    const filteredMedia = useFilteredAutoDownloaderMedia(mediaList)
    const offeredMedia = useMemo(
        // What is chosen stays there when the filter changes.
        () => (media && !filteredMedia.includes(media) ? [media, ...filteredMedia] : filteredMedia),
        [media, filteredMedia],
    )

    return (
        <div className="flex items-start gap-2">
            <div className="min-w-0 flex-1 space-y-4 rounded-xl border p-4">
                <AutoDownloaderMediaSelector
                    type="create"
                    mediaList={offeredMedia}
                    value={mediaId}
                    onValueChange={([chosen]) => {
                        const next = chosen ? mediaList.find(({ id }) => String(id) === chosen) : filteredMedia[0]
                        setValue(name, createBatchRuleEntry(next, libraryPath))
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
