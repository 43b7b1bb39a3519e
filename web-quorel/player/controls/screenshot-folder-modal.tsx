/*
 * Renders a modal that asks for a directory and hands the chosen path to the caller. The path
 * lives in local state, and both the error text and the Save button depend on whether it is
 * absolute. Saving waits for the caller's promise, and its result decides whether the modal closes
 * or stays open for another try.
 */
import { useState } from "react"
import { pathUtils } from "@/core/browser/file-paths"
import { Button } from "@/ui/feedback/button"
import { DirectorySelector } from "@/ui/form/directory-selector"
import { Modal } from "@/ui/overlays/modal"

export interface ScreenshotFolderModalProps {
    open: boolean
    /**
     * Called after Cancel, after a dismissal and after a successful save. The caller must then set
     * `open` to false, as the modal holds no open state of its own.
     */
    onClose: () => void
    /** False keeps the modal open. */
    onSave: (path: string) => Promise<unknown>
    /** In full screen nothing shows outside the player. */
    portalContainer?: HTMLElement | null
}

/** Asks where screenshots go. */
export function ScreenshotFolderModal({ open, onClose, onSave, portalContainer }: ScreenshotFolderModalProps) {
    const [path, setPath] = useState("")
    const [isSaving, setSaving] = useState(false)
    // An empty path counts as valid so that no error shows before anything is chosen, but Save
    // still requires a path. A relative one such as "shots" shows the error and disables Save.
    const isValid = path === "" || pathUtils.isAbsolute(path)

    const save = async () => {
        setSaving(true)
        try {
            // Only an exact `false` keeps the modal open. A callback that resolves to undefined
            // therefore closes it.
            if ((await onSave(path)) !== false) onClose()
        } catch {
            // Whoever saves has told the user.
        } finally {
            setSaving(false)
        }
    }
    return (
        <Modal
            open={open}
            onOpenChange={(isOpen) => {
                // While a save is pending, attempts to dismiss the modal are ignored, just as
                // Cancel is disabled, so the outcome of the save decides.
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
