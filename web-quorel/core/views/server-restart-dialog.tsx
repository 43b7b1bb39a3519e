import { useId } from "react"
import { Button } from "@/ui/feedback/button"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { Modal } from "@/ui/overlays/modal"

interface ServerRestartDialogProps {
    isRestarting: boolean
    onRestart: () => void
}

/** A dialog that can't be closed and disappears when the server responds again. */
export default function ServerRestartDialog({ isRestarting, onRestart }: ServerRestartDialogProps) {
    const messageId = useId()
    return (
        <Modal open hideCloseButton aria-labelledby={messageId}>
            <LuffyError className="mt-0">
                <div className="flex flex-col items-center gap-4">
                    <p id={messageId}>
                        The background server process has stopped responding. Please restart it to continue.
                    </p>
                    <Button size="lg" intent="white-outline" rounded loading={isRestarting} onClick={onRestart}>
                        Restart server
                    </Button>
                    <p className="text-muted text-sm">
                        If this message persists after multiple tries, please relaunch the application.
                    </p>
                </div>
            </LuffyError>
        </Modal>
    )
}
