import { useUpdateLocalFileData } from "@/core/api/localfiles"
import { toast } from "@/core/browser/toast"
import type { LocalFile } from "@/core/records/local-file"
import { EpisodeMetadataForm } from "@/entry/library-view/episode-metadata-form"
import { Modal } from "@/ui/overlays/modal"

/** Corrects which episode a file holds. */
export function FileMetadataModal({
    file,
    isOpen,
    onClose,
}: {
    file: LocalFile
    isOpen: boolean
    onClose: () => void
}) {
    const { updateLocalFile, isPending } = useUpdateLocalFileData()
    return (
        <Modal open={isOpen} onOpenChange={onClose} title="File metadata" titleClass="text-center">
            <p className="select-text break-all text-muted text-sm">{file.name}</p>
            <EpisodeMetadataForm
                episode={{ fileMetadata: file.metadata }}
                isSaving={isPending}
                onSave={(metadata) =>
                    updateLocalFile(file, { metadata: { ...file.metadata, ...metadata } }, () => {
                        onClose()
                        toast.success("Metadata saved")
                    })
                }
            />
        </Modal>
    )
}
