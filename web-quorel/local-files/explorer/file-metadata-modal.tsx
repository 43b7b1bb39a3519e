import { loadExplorerFiles, useUpdateLocalFileData } from "@/core/api/localfiles"
import type { LocalFile } from "@/core/records/local-file"
import { EpisodeMetadataForm } from "@/entry/library-view/episode-metadata-form"
import { Modal } from "@/ui/overlays/modal"

export function FileMetadataModal({
    file,
    isOpen,
    onClose,
}: {
    file: LocalFile
    isOpen: boolean
    onClose: () => void
}) {
    const { mutate: updateMetadata, isPending } = useUpdateLocalFileData(loadExplorerFiles)
    return (
        <Modal open={isOpen} onOpenChange={onClose} title="File metadata" titleClass="text-center">
            <p className="select-text break-all text-muted text-sm">{file.name}</p>
            <EpisodeMetadataForm
                episode={{ fileMetadata: file.metadata }}
                isSaving={isPending}
                onSave={(metadata) => updateMetadata({ path: file.path, metadata }, { onSuccess: onClose })}
            />
        </Modal>
    )
}
