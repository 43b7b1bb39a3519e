import { Skeleton } from "@/ui/feedback/skeleton"
import { place } from "@/ui/layout/place"
import { Modal } from "@/ui/overlays/modal"
import type { EpisodeMetadataFormProps } from "./episode-metadata-form"

/** Loads lazily, because pages only need the form when the user corrects a file. */
const EpisodeMetadataForm = place<EpisodeMetadataFormProps>(
    () => import("./episode-metadata-form").then((module) => module.EpisodeMetadataForm),
    <Skeleton className="h-72" />,
)

export interface EpisodeMetadataModalProps extends EpisodeMetadataFormProps {
    isOpen: boolean
    onOpenChange: (isOpen: boolean) => void
}

/** A dialog for correcting which episode a file contains. */
export function EpisodeMetadataModal({ isOpen, onOpenChange, ...form }: EpisodeMetadataModalProps) {
    const { displayTitle, localFile } = form.episode
    return (
        <Modal open={isOpen} onOpenChange={onOpenChange} title={displayTitle} titleClass="text-center">
            <p className="line-clamp-2 break-all text-muted text-sm">{localFile?.name}</p>
            <EpisodeMetadataForm {...form} />
        </Modal>
    )
}
