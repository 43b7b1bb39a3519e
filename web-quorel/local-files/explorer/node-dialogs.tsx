/*
 * Chooses the dialog for one node by the requested kind: a confirmation for locking or unlocking,
 * the metadata editor, or deletion for what remains. The caller owns the open state and passes it
 * in with the node, so closing is just a call to onClose.
 */
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import { ConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { type NodeDialogKind, useExplorer } from "./explorer-context"
import { collectFilePaths, isFolder } from "./explorer-tree"
import { FileMetadataModal } from "./file-metadata-modal"
import { LibraryExplorerDeleteDialog } from "./library-explorer-delete-dialog"

/**
 * The node and kind must stay set while isOpen turns false, since they decide what is drawn during
 * the fade.
 */
export interface NodeDialog {
    kind: NodeDialogKind
    node: LibraryExplorerNode
    /** Closed, it still shows while it fades. */
    isOpen: boolean
}

/** The dialogs that a row and its menu open. */
export function NodeDialogs({ dialog, onClose }: { dialog: NodeDialog; onClose: () => void }) {
    const { changeLock } = useExplorer()
    const { kind, node, isOpen } = dialog
    if (kind === "lock" || kind === "unlock") {
        const verb = kind === "lock" ? "Lock" : "Unlock"
        return (
            <ConfirmationDialog
                isOpen={isOpen}
                close={onClose}
                title={`${verb} all files`}
                description={`This will ${kind} all files in the directory. Are you sure you want to proceed?`}
                actionText={`${verb} all`}
                actionIntent="primary"
                onConfirm={() => changeLock(node, kind)}
            />
        )
    }
    // Metadata belongs to the scanned file, so a node without localFile shows no dialog.
    if (kind === "metadata") {
        return node.localFile && <FileMetadataModal file={node.localFile} isOpen={isOpen} onClose={onClose} />
    }
    // Deletion is the fallback, so a new kind needs its own branch above or it would open this
    // dialog. A folder is passed on as the paths of the files collected from it.
    return (
        <LibraryExplorerDeleteDialog
            open={isOpen}
            onOpenChange={onClose}
            selectedPaths={collectFilePaths(node)}
            isDirectory={isFolder(node)}
        />
    )
}
