import { countOf } from "@/ui/foundation/count-of"
import { ConfirmationDialog, type ConfirmationDialogProps } from "@/ui/overlays/confirmation-dialog"
import { SubjectNames } from "@/ui/overlays/subject-names"
import type { ConfirmedAction, ExplorerDialog } from "./explorer-context"
import { pathsOf } from "./explorer-tree"
import { FileMetadataModal } from "./file-metadata-modal"
import { LibraryExplorerDeleteDialog } from "./library-explorer-delete-dialog"

type Question = Pick<ConfirmationDialogProps, "title" | "actionText" | "actionIntent"> & {
    describe: (count: string) => string
}

const QUESTIONS: Record<ConfirmedAction, Question> = {
    lock: {
        title: "Lock all files",
        describe: (count) => `This will lock ${count} in the directory. Are you sure you want to proceed?`,
        actionText: "Lock all",
        actionIntent: "primary",
    },
    unlock: {
        title: "Unlock all files",
        describe: (count) => `This will unlock ${count} in the directory. Are you sure you want to proceed?`,
        actionText: "Unlock all",
        actionIntent: "primary",
    },
    unmatch: {
        title: "Unmatch files",
        describe: (count) => `${count} will be unmatched.`,
        actionText: "Unmatch",
    },
    ignore: {
        title: "Ignore files",
        describe: (count) => `${count} will be ignored.`,
        actionText: "Ignore",
    },
}

interface ExplorerDialogsProps {
    dialog: ExplorerDialog
    /** False after the dialog was closed. The component stays mounted, so that the dialog can fade out. */
    isOpen: boolean
    onClose: () => void
}

export function ExplorerDialogs({ dialog, isOpen, onClose }: ExplorerDialogsProps) {
    const { kind, files } = dialog
    if (kind === "metadata") {
        const file = files[0]?.localFile
        return file && <FileMetadataModal file={file} isOpen={isOpen} onClose={onClose} />
    }
    if (kind === "delete") {
        return (
            <LibraryExplorerDeleteDialog
                open={isOpen}
                onOpenChange={onClose}
                selectedPaths={pathsOf(files)}
                isDirectory={dialog.isDirectory}
            />
        )
    }
    const { describe, ...question } = QUESTIONS[kind]
    return (
        <ConfirmationDialog
            {...question}
            isOpen={isOpen}
            close={onClose}
            description={describe(countOf(files.length, "file"))}
            subject={<SubjectNames names={files.map(({ name }) => name)} />}
            onConfirm={dialog.onConfirm}
        />
    )
}
