import { useAtom } from "jotai"
import { FolderMinus, Lock, LockOpen } from "lucide-react"
import { useRemoveEmptyDirectories } from "@/core/api/localfiles"
import { Button } from "@/ui/feedback/button"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { Modal } from "@/ui/overlays/modal"
import { libraryBulkActionsModalOpenAtom } from "./library-bulk-actions-modal-state"
import { useLockAllFiles } from "./use-lock-all-files"

export function LibraryBulkActionsModal() {
    const [isOpen, setOpen] = useAtom(libraryBulkActionsModalOpenAtom)
    const { mutate: changeAllFiles, isPending: isChanging } = useLockAllFiles()
    const { mutate: removeEmptyDirectories, isPending: isRemoving } = useRemoveEmptyDirectories(() => setOpen(false))
    const removalDialog = useConfirmationDialog({
        title: "Remove empty directories",
        description: "This action will remove all empty directories in the library. Are you sure you want to continue?",
        onConfirm: removeEmptyDirectories,
    })
    const isBusy = isChanging || isRemoving
    return (
        <Modal title="Bulk actions" open={isOpen} onOpenChange={setOpen}>
            <div className="space-y-2">
                <div className="flex flex-col gap-2 md:flex-row">
                    <Button
                        intent="gray-subtle"
                        leftIcon={<Lock />}
                        disabled={isBusy}
                        className="w-full md:shrink"
                        onClick={() => changeAllFiles({ action: "lock" })}
                    >
                        Lock all files
                    </Button>
                    <Button
                        intent="gray-subtle"
                        leftIcon={<LockOpen />}
                        disabled={isBusy}
                        className="w-full md:shrink"
                        onClick={() => changeAllFiles({ action: "unlock" })}
                    >
                        Unlock all files
                    </Button>
                </div>
                <Button
                    intent="alert-subtle"
                    leftIcon={<FolderMinus />}
                    disabled={isChanging}
                    loading={isRemoving}
                    className="w-full"
                    onClick={removalDialog.open}
                >
                    Remove empty directories
                </Button>
            </div>
            <ConfirmationDialog {...removalDialog} />
        </Modal>
    )
}
