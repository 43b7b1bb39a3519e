import { Dialog } from "radix-ui"
import { type ReactNode, useRef } from "react"
import { Button, type ButtonProps } from "@/ui/feedback/button"
import { useDisclosure } from "@/ui/foundation/use-disclosure"
import { Modal } from "@/ui/overlays/modal"

interface ConfirmationQuestion {
    title?: ReactNode
    description?: ReactNode
    /** What it is about, where the question's words don't tell. */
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
    const cancelButton = useRef<HTMLButtonElement>(null)
    return (
        <Modal
            title={title}
            titleClass="text-center"
            open={isOpen}
            onOpenChange={close}
            onOpenAutoFocus={(event) => {
                if (!actionIntent?.startsWith("alert")) return
                // The key that has asked may still be held down: it must not answer too.
                event.preventDefault()
                cancelButton.current?.focus()
            }}
        >
            <div className="space-y-4">
                <Dialog.Description className="text-center">{description}</Dialog.Description>
                {subject}
                <div className="flex items-center justify-center gap-2">
                    <Button
                        intent={actionIntent}
                        onClick={() => {
                            onConfirm()
                            close()
                        }}
                    >
                        {actionText}
                    </Button>
                    <Button
                        ref={cancelButton}
                        intent="white"
                        onClick={() => {
                            onCancel?.()
                            close()
                        }}
                    >
                        {cancelText}
                    </Button>
                </div>
            </div>
        </Modal>
    )
}

/** What to spread into a `ConfirmationDialog`, and `open` to ask the question. */
export function useConfirmationDialog(question: ConfirmationQuestion & Partial<ConfirmationDialogProps>) {
    return { ...useDisclosure(false), ...question }
}
