import { type ReactNode, useId } from "react"
import { Button } from "@/ui/feedback/button"
import { Modal } from "@/ui/overlays/modal"
import { useDashboard } from "../dashboard-context"

interface TorrentFormDialogProps {
    open: boolean
    close: () => void
    title: string
    description?: string
    submitText: string
    isComplete: boolean
    onSubmit: () => void
    children: ReactNode
}

/** A dialog with a form. Closes on submit, without waiting for the server. */
export function TorrentFormDialog({
    open,
    close,
    title,
    description,
    submitText,
    isComplete,
    onSubmit,
    children,
}: TorrentFormDialogProps) {
    const { isPending } = useDashboard()
    const formId = useId()
    return (
        <Modal
            open={open}
            onOpenChange={close}
            title={title}
            description={description}
            footer={
                <Button type="submit" form={formId} intent="white" disabled={!isComplete || isPending}>
                    {submitText}
                </Button>
            }
        >
            <form
                id={formId}
                className="space-y-5"
                onSubmit={(event) => {
                    event.preventDefault()
                    onSubmit()
                    close()
                }}
            >
                {children}
            </form>
        </Modal>
    )
}
