import { CloudDownload, SquareMousePointer } from "lucide-react"
import { useMemo, useState } from "react"
import { useLocalAddTrackedMedia, useLocalRemoveTrackedMedia } from "@/core/api/offline-sync"
import type { TrackedMediaItem } from "@/core/records/offline-sync"
import { Button } from "@/ui/feedback/button"
import { EmptyNote } from "@/ui/feedback/empty-note"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { RequestContent, type ShownRequest } from "@/ui/feedback/request-content"
import { cn } from "@/ui/foundation/class-names"
import { ConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { Modal } from "@/ui/overlays/modal"
import type { MediaReference } from "./media-selection"
import { listSavableMedia, type MediaCollection } from "./savable-lists"
import { SavableMediaSection } from "./savable-media-section"

interface SavedMediaDialogProps {
    /** Undefined if the saved media haven't loaded. */
    items: TrackedMediaItem[] | undefined
    anime: ShownRequest<MediaCollection | null>
    manga: ShownRequest<MediaCollection | null>
}

/** A dialog where the user selects media to save, and removes saved ones. */
export function SavedMediaDialog({ items, anime, manga }: SavedMediaDialogProps) {
    const [selection, setSelection] = useState<MediaReference[]>([])
    const [toRemove, setToRemove] = useState<MediaReference>()
    const savedIds = useMemo(() => new Set(items?.map(({ mediaId }) => mediaId ?? 0)), [items])
    const removal = useLocalRemoveTrackedMedia()
    const addition = useLocalAddTrackedMedia((_, { media }) =>
        setSelection((chosen) => chosen.filter((each) => !media.includes(each))),
    )
    const isEmpty = [anime, manga].every(({ data }) => data !== undefined && !listSavableMedia(data).length)
    const choice = { savedIds, selection, setSelection, isRemoving: removal.isPending, onPressSaved: setToRemove }

    return (
        <Modal
            title="Saved media"
            contentClass="max-w-[56rem]"
            trigger={
                <Button intent="white" leftIcon={<SquareMousePointer />} disabled={!items} loading={addition.isPending}>
                    Select media to save
                </Button>
            }
        >
            <p className="text-muted-highlight text-sm">
                Select the media you want to save locally. Click on already saved media to remove it from local storage.
            </p>
            {/* Keep the button visible in long lists once media are selected. */}
            <div className={cn("pointer-events-none flex justify-end", selection.length > 0 && "sticky top-4 z-10")}>
                <Button
                    intent="white"
                    className="pointer-events-auto"
                    leftIcon={<CloudDownload />}
                    loading={addition.isPending}
                    disabled={selection.length === 0}
                    onClick={() => addition.mutate({ media: selection })}
                >
                    Save locally
                </Button>
            </div>
            {isEmpty && <EmptyNote>Nothing to save yet. Anime and manga of your library appear here.</EmptyNote>}
            <RequestContent
                request={anime}
                title="Your anime could not be loaded"
                placeholder={<LoadingSpinner />}
                className="my-10"
            >
                {(collection) => (
                    <SavableMediaSection heading="Anime" type="anime" collection={collection} {...choice} />
                )}
            </RequestContent>
            <RequestContent
                request={manga}
                title="Your manga could not be loaded"
                // Show only one spinner while both lists are loading.
                placeholder={(anime.data !== undefined || anime.error) && <LoadingSpinner />}
                className="my-10"
            >
                {(collection) => (
                    <SavableMediaSection heading="Manga" type="manga" collection={collection} {...choice} />
                )}
            </RequestContent>
            <ConfirmationDialog
                title="Remove offline data"
                description="This action will remove the offline data for this media entry. Are you sure you want to proceed?"
                isOpen={!!toRemove}
                close={() => setToRemove(undefined)}
                onConfirm={() => toRemove && removal.mutate(toRemove)}
            />
        </Modal>
    )
}
