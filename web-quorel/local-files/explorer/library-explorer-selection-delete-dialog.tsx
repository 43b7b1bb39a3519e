import { VirtualList } from "@/ui/layout/virtual-list"
import { Modal } from "@/ui/overlays/modal"
import { DeleteButtons } from "./delete-buttons"
import { useRemainingFiles } from "./use-remaining-files"

interface LibraryExplorerSelectionDeleteDialogProps {
    open: boolean
    onOpenChange: (open: boolean) => void
    selectedPaths: string[]
}

export function LibraryExplorerSelectionDeleteDialog(props: LibraryExplorerSelectionDeleteDialogProps) {
    const { open, onOpenChange } = props
    return (
        <Modal title="Select files to delete" open={open} onOpenChange={onOpenChange} contentClass="max-w-3xl">
            <DeleteForm {...props} />
        </Modal>
    )
}

function DeleteForm({ open, onOpenChange, selectedPaths }: LibraryExplorerSelectionDeleteDialogProps) {
    const close = () => onOpenChange(false)
    const paths = useRemainingFiles(selectedPaths, open, close)
    return (
        <>
            <VirtualList items={paths} usualRowHeight={44} tabIndex={0} className="max-h-[50dvh] select-text">
                {(path) => (
                    <div className="pb-1.5">
                        <p className="wrap-anywhere rounded-lg border px-3 py-2 text-muted-highlight text-sm">{path}</p>
                    </div>
                )}
            </VirtualList>
            <DeleteButtons title="Delete files" paths={paths} onClose={close} />
        </>
    )
}
