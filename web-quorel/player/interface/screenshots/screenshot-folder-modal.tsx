/*
 * Asks for a screenshot folder in a modal. The general modal holds the entered path and the saving
 * state, and leaves the actual work to `onSave`. The video player's modal supplies that callback:
 * it stores the folder in the settings, then saves the screenshot waiting in
 * `videoCorePendingScreenshotAtom`, if there is one. A failure keeps the modal open for another
 * attempt, while closing it drops the waiting screenshot.
 */
import { useAtom, useSetAtom } from "jotai"
import { useState } from "react"
import { useSaveMediaPlayerSettings } from "@/core/api/settings"
import { getErrorText } from "@/core/browser/error-text"
import { pathUtils } from "@/core/browser/file-paths"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import { Button } from "@/ui/feedback/button"
import { DirectorySelector } from "@/ui/form/directory-selector"
import { Modal } from "@/ui/overlays/modal"
import { showOverlayFeedbackAtom } from "../../state/overlay-feedback"
import { videoCorePendingScreenshotAtom, videoCoreScreenshotFolderModalOpenAtom } from "../../state/player-dialogs"
import type { DescribeSavedScreenshot } from "./use-copy-and-save-screenshot"
import { useSaveScreenshot } from "./use-save-screenshot"

const log = createLogger("VideoCoreKeybindings")

export interface ScreenshotFolderModalProps {
    open: boolean
    onClose: () => void
    /** Resolves to false to keep the modal open. */
    onSave: (path: string) => Promise<unknown>
    /** Overrides the container from `PortalContainerContext`. */
    portalContainer?: HTMLElement | null
}

export function ScreenshotFolderModal({ open, onClose, onSave, portalContainer }: ScreenshotFolderModalProps) {
    const [path, setPath] = useState("")
    const [isSaving, setSaving] = useState(false)
    // An empty path shows no error, but "Save" is disabled for it separately. "pictures" gives the
    // error, "/pictures" doesn't.
    const isValid = path === "" || pathUtils.isAbsolute(path)

    const save = async () => {
        setSaving(true)
        try {
            // Only the exact value false keeps the modal open, so a callback that resolves to
            // nothing counts as successful.
            if ((await onSave(path)) !== false) onClose()
        } catch {
            // `onSave` reports its errors itself.
        } finally {
            // Also runs after a failure, so that the buttons can be used again.
            setSaving(false)
        }
    }
    return (
        <Modal
            open={open}
            onOpenChange={(isOpen) => {
                // Ignores attempts to close the modal while saving, when "Cancel" is disabled too.
                // `save` calls `onClose` directly and isn't affected by this check.
                if (!isOpen && !isSaving) onClose()
            }}
            title="Screenshot Folder"
            description="Select the folder where you would like to save your video screenshots."
            portalContainer={portalContainer}
            footer={
                <>
                    <Button intent="gray-basic" disabled={isSaving} onClick={onClose}>
                        Cancel
                    </Button>
                    <Button intent="white" loading={isSaving} disabled={!path || !isValid} onClick={() => void save()}>
                        Save
                    </Button>
                </>
            }
        >
            <DirectorySelector
                label="Screenshot Folder"
                value={path}
                onSelect={setPath}
                error={isValid ? undefined : "Must be an absolute path"}
            />
        </Modal>
    )
}

/** Lets the user select the screenshot folder, stores the folder in the settings and saves the pending screenshot. */
export function VideoCoreScreenshotFolderModal({
    describeSavedScreenshot,
}: {
    describeSavedScreenshot: DescribeSavedScreenshot
}) {
    const [isOpen, setOpen] = useAtom(videoCoreScreenshotFolderModalOpenAtom)
    const [pending, setPending] = useAtom(videoCorePendingScreenshotAtom)
    const { mutateAsync: saveSettings } = useSaveMediaPlayerSettings()
    const saveScreenshot = useSaveScreenshot()
    const showFeedback = useSetAtom(showOverlayFeedbackAtom)

    // Resolves to false instead of rejecting, which is how the modal learns that it must stay
    // open. The folder is stored before the picture is written, so if writing fails, the new
    // folder remains in the settings and the next attempt repeats both steps.
    const save = async (screenshotDir: string): Promise<boolean> => {
        try {
            await saveSettings({ screenshotDir })
            if (pending) {
                await saveScreenshot(pending, screenshotDir)
                showFeedback(describeSavedScreenshot(screenshotDir))
                // Cleared only after the picture is written, so a failed attempt still has it for
                // the next one.
                setPending(null)
            }
            toast.success("Screenshot folder saved")
            return true
        } catch (error) {
            log.error("Failed to setup screenshot folder:", error)
            toast.error(getErrorText(error, "Failed to save screenshot folder"))
            return false
        }
    }
    return (
        <ScreenshotFolderModal
            open={isOpen}
            onClose={() => {
                // Runs after cancelling and after a successful save, so an old screenshot can't be
                // saved when the modal is next opened.
                setOpen(false)
                setPending(null)
            }}
            onSave={save}
        />
    )
}
