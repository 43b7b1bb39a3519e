import { useState } from "react"
import { FilepathSelector } from "@/entry/files/filepath-selector"
import { Modal } from "@/ui/overlays/modal"
import { DeleteButtons } from "./delete-buttons"
import { useRemainingFiles } from "./use-remaining-files"

interface LibraryExplorerDeleteDialogProps {
    open: boolean
    onOpenChange: (open: boolean) => void
    /** Paths of a folder's files, or of a single file. */
    selectedPaths: string[]
    isDirectory: boolean
}

/** A dialog to delete a file or a folder's files. In a folder, the user can deselect files that should be kept. */
export function LibraryExplorerDeleteDialog(props: LibraryExplorerDeleteDialogProps) {
    const { open, onOpenChange } = props
    return (
        <Modal title="Delete file" open={open} onOpenChange={onOpenChange} contentClass="max-w-3xl">
            <DeleteForm {...props} />
        </Modal>
    )
}

function DeleteForm({ open, onOpenChange, selectedPaths, isDirectory }: LibraryExplorerDeleteDialogProps) {
    const close = () => onOpenChange(false)
    const allPaths = useRemainingFiles(selectedPaths, open, close)
    const [ticked, setTicked] = useState<ReadonlySet<string>>(() => new Set(selectedPaths))
    const paths = allPaths.filter((path) => ticked.has(path))
    return (
        <>
            {isDirectory ? (
                <FilepathSelector
                    className="max-h-[50dvh]"
                    filepaths={paths}
                    allFilepaths={allPaths}
                    onFilepathSelected={(selected) => setTicked(new Set(selected))}
                    showFullPath
                />
            ) : (
                <p className="wrap-anywhere select-text text-muted-highlight text-sm">{paths}</p>
            )}
            <DeleteButtons title="Delete file" paths={paths} onClose={close} />
        </>
    )
}
