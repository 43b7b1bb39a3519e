/*
 * Shows the seconds left before the next episode starts and lets the user stop it; the countdown
 * itself runs in the state passed in.
 */
import { createLogger } from "@/core/browser/logger"
import { Button } from "@/ui/feedback/button"
import { Modal } from "@/ui/overlays/modal"
import type { AutoplayState } from "./use-autoplay"

const log = createLogger("AutoplayCountdownModal")

interface AutoplayCountdownModalProps {
    autoplayState: Pick<AutoplayState, "isActive" | "countdown" | "nextEpisode">
    onCancel: () => void
}

export function AutoplayCountdownModal({ autoplayState, onCancel }: AutoplayCountdownModalProps) {
    const { isActive, countdown } = autoplayState
    // Shared by the button and by closing the modal in another way, so each counts as a
    // cancellation. It doesn't hide the modal itself: that happens when the parent's `isActive`
    // turns false.
    const cancel = () => {
        log.info("User cancelled autoplay")
        onCancel()
    }
    return (
        <Modal
            open={isActive}
            onOpenChange={cancel}
            hideCloseButton
            title="Playing next episode in"
            titleClass="text-center"
            contentClass="max-w-xs"
        >
            <div className="space-y-5 text-center">
                <p role="timer" className="font-bold text-6xl tabular-nums">
                    {countdown}
                </p>
                <Button intent="gray-subtle" size="sm" onClick={cancel}>
                    Cancel
                </Button>
            </div>
        </Modal>
    )
}
