import { useDeleteLocalFiles } from "@/core/api/localfiles"
import { describeDeletion } from "@/entry/files/describe-deletion"
import { Button } from "@/ui/feedback/button"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"

interface DeleteButtonsProps {
    paths: string[]
    /** Title of the dialog in which the user confirms the deletion. */
    title: string
    onClose: () => void
}

export function DeleteButtons({ paths, title, onClose }: DeleteButtonsProps) {
    const { mutate: deleteFiles, isPending: isDeleting } = useDeleteLocalFiles()
    const question = useConfirmationDialog({
        title,
        description: describeDeletion(paths.length),
        actionText: "Delete",
        actionIntent: "alert",
        onConfirm: () => {
            if (paths.length > 0) deleteFiles({ paths }, { onSuccess: onClose })
        },
    })
    return (
        <div className="flex justify-end gap-2">
            <Button intent="gray-subtle" disabled={isDeleting} onClick={onClose}>
                Cancel
            </Button>
            <Button intent="alert-subtle" loading={isDeleting} onClick={question.open}>
                Delete
            </Button>
            <ConfirmationDialog {...question} />
        </div>
    )
}
