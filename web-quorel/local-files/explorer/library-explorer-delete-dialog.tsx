import { useState } from "react"
import { FilepathSelector } from "@/entry/files/filepath-selector"
import { Modal } from "@/ui/overlays/modal"
import { DeleteButtons } from "./delete-buttons"

interface LibraryExplorerDeleteDialogProps {
    open: boolean
    onOpenChange: (open: boolean) => void
    /** A folder's files, or the one file. */
    selectedPaths: string[]
    isDirectory: boolean
}

/** Deletes a file, or those of a folder that stay ticked. */
export function LibraryExplorerDeleteDialog({ open, onOpenChange, ...files }: LibraryExplorerDeleteDialogProps) {
    return (
        <Modal title="Delete file" open={open} onOpenChange={onOpenChange} contentClass="max-w-3xl">
            <DeleteForm {...files} onClose={() => onOpenChange(false)} />
        </Modal>
    )
}

interface DeleteFormProps extends Pick<LibraryExplorerDeleteDialogProps, "selectedPaths" | "isDirectory"> {
    onClose: () => void
}

/** What is listed stays as it is while the library changes. */
function DeleteForm({ selectedPaths, isDirectory, onClose }: DeleteFormProps) {
    const [allPaths] = useState(selectedPaths)
    const [paths, setPaths] = useState(selectedPaths)
    return (
        <>
            {isDirectory ? (
                <FilepathSelector
                    className="max-h-[50dvh]"
                    filepaths={paths}
                    allFilepaths={allPaths}
                    onFilepathSelected={setPaths}
                    showFullPath
                />
            ) : (
                <p className="wrap-anywhere select-text text-muted-highlight text-sm">{paths}</p>
            )}
            <DeleteButtons title="Delete file" paths={paths} onClose={onClose} />
        </>
    )
}
