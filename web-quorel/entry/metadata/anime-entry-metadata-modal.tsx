/*
 * Shows the metadata dialog of an anime, with buttons for filler information and, if the anime has
 * no AniDB ID, a form that links it to a parent anime. Whether the dialog is open is kept in a
 * shared atom, so components elsewhere can open it. The form's values live in the modal component,
 * above the dialog's content, so unsaved input doesn't depend on that content staying mounted.
 */
import { useAtom } from "jotai"
import { ClipboardPlus, ClipboardX } from "lucide-react"
import { useEffect } from "react"
import { usePopulateFillerData, useRemoveFillerData } from "@/core/api/metadata"
import type { AnilistAnimeDetails } from "@/core/records/anilist-details"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { MediaFormat } from "@/core/records/anime-media"
import { Button } from "@/ui/feedback/button"
import { Separator } from "@/ui/layout/separator"
import { Modal } from "@/ui/overlays/modal"
import { entryMetadataModalOpenAtom } from "./metadata-modal-state"
import { MetadataParentForm } from "./metadata-parent-form"
import { useMetadataParentFields } from "./use-metadata-parent-fields"

export interface AnimeEntryMetadataModalProps {
    entry: AnimeEntry
    details?: AnilistAnimeDetails | null
}

/** Callers must set the anime's ID as the `key`, so that the dialog closes when another anime's page opens. */
export function AnimeEntryMetadataModal({ entry, details }: AnimeEntryMetadataModalProps) {
    const [isOpen, setOpen] = useAtom(entryMetadataModalOpenAtom)
    // The returned function runs on unmount. The atom outlives this component, so without the
    // reset the dialog would be open as soon as the component is mounted again.
    useEffect(() => () => setOpen(false), [setOpen])

    const mediaId = entry.mediaId ?? 0
    // A parent anime can provide the missing episode metadata.
    const needsParent = !entry.anidbId
    // Hooks must run in every render, so the condition is passed as an argument instead of being
    // placed around the call. The stored link is requested while the dialog is open and the form
    // is needed.
    const parent = useMetadataParentFields(mediaId, isOpen && needsParent)
    return (
        <Modal open={isOpen} onOpenChange={setOpen} title="Metadata" contentClass="max-w-2xl">
            <div className="space-y-4">
                <h3 className="font-semibold text-base">AnimeFillerList</h3>
                <FillerButtons mediaId={mediaId} format={entry.media?.format} />
                {needsParent && (
                    <>
                        <Separator />
                        <MetadataParentForm {...parent} mediaId={mediaId} details={details} />
                    </>
                )}
            </div>
        </Modal>
    )
}

const FORMATS_WITH_FILLERS: MediaFormat[] = ["TV", "TV_SHORT", "ONA"]

function FillerButtons({ mediaId, format }: { mediaId: number; format: MediaFormat | null | undefined }) {
    const fetching = usePopulateFillerData()
    const removal = useRemoveFillerData()
    // A missing format counts as one without fillers. Either request disables both buttons, so
    // fetching and removing can't be started at the same time from here.
    const isDisabled = !format || !FORMATS_WITH_FILLERS.includes(format) || fetching.isPending || removal.isPending
    return (
        <div className="grid gap-2 lg:grid-cols-2">
            <Button
                intent="gray-subtle"
                leftIcon={<ClipboardPlus />}
                loading={fetching.isPending}
                disabled={isDisabled}
                onClick={() => fetching.mutate({ mediaId })}
            >
                {fetching.isPending ? "Fetching..." : "Fetch filler info"}
            </Button>
            <Button
                intent="gray-subtle"
                leftIcon={<ClipboardX />}
                loading={removal.isPending}
                disabled={isDisabled}
                onClick={() => removal.mutate({ mediaId })}
            >
                {removal.isPending ? "Removing..." : "Remove filler info"}
            </Button>
        </div>
    )
}
