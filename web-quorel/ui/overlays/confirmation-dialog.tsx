/*
 * Asks the user to confirm or cancel an action in a modal. Both buttons run their callback and
 * then close the dialog, while dismissing the modal in another way only closes it. The open state
 * belongs to the caller, who can keep it with the hook below and spread the hook's result into the
 * dialog. Which button has the initial focus depends on the intent of the action.
 */
import { Dialog } from "radix-ui"
import type { ReactNode } from "react"
import { Button, type ButtonProps } from "@/ui/feedback/button"
import { useDisclosure } from "@/ui/foundation/use-disclosure"
import { Modal } from "@/ui/overlays/modal"
import { useInitialFocus } from "@/ui/overlays/use-initial-focus"

interface ConfirmationQuestion {
    title?: ReactNode
    description?: ReactNode
    /** Shown below the description, for example to list the files to delete. */
    subject?: ReactNode
    actionText?: string
    cancelText?: string
    actionIntent?: ButtonProps["intent"]
    onConfirm: () => void
    onCancel?: () => void
}

export interface ConfirmationDialogProps extends ConfirmationQuestion {
    isOpen: boolean
    close: () => void
}

export function ConfirmationDialog({
    isOpen,
    close,
    title,
    description = "Are you sure you want to continue?",
    subject,
    actionText = "Confirm",
    cancelText = "Cancel",
    actionIntent = "alert-subtle",
    onConfirm,
    onCancel,
}: ConfirmationDialogProps) {
    const { initialButton, focusInitial } = useInitialFocus()
    // Decides which button gets the ref for the initial focus. The default "alert-subtle" gives
    // true, so Enter cancels; "primary" gives false, so Enter confirms.
    const isAlert = actionIntent?.startsWith("alert")

    /** Handles only the first answer, because the buttons can still be pressed while the dialog fades out. */
    function answer(callback?: () => void): void {
        if (!isOpen) return
        // The callback runs before the dialog closes. If it throws, `close` isn't reached and the
        // dialog stays open. A promise that it returns isn't awaited.
        callback?.()
        close()
    }

    return (
        <Modal title={title} titleClass="text-center" open={isOpen} onOpenChange={close} onOpenAutoFocus={focusInitial}>
            <div className="space-y-4">
                <Dialog.Description className="text-center">{description}</Dialog.Description>
                {subject}
                <div className="flex items-center justify-center gap-2">
                    <Button
                        ref={isAlert ? undefined : initialButton}
                        intent={actionIntent}
                        onClick={() => answer(onConfirm)}
                    >
                        {actionText}
                    </Button>
                    <Button ref={isAlert ? initialButton : undefined} intent="white" onClick={() => answer(onCancel)}>
                        {cancelText}
                    </Button>
                </div>
            </div>
        </Modal>
    )
}

/** Returns the props for a `ConfirmationDialog`, and `open`, which shows the dialog. */
export function useConfirmationDialog(question: ConfirmationQuestion & Partial<ConfirmationDialogProps>) {
    // The question comes last, so its `isOpen` or `close` replaces the one from the disclosure.
    // This also holds for a key that is present with the value undefined.
    return { ...useDisclosure(false), ...question }
}
