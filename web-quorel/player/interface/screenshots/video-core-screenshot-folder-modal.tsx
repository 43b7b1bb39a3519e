import { useAtom, useSetAtom } from "jotai"
import { useSaveMediaPlayerSettings } from "@/core/api/settings"
import { getErrorText } from "@/core/browser/error-text"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import { useServerStatus } from "@/core/state/server-status"
import { ScreenshotFolderModal } from "../../controls/screenshot-folder-modal"
import { showOverlayFeedbackAtom } from "../../state/overlay-feedback"
import { videoCorePendingScreenshotAtom, videoCoreScreenshotFolderModalOpenAtom } from "../../state/player-dialogs"
import type { DescribeSaved } from "./use-keep-screenshot"
import { useSaveScreenshot } from "./use-save-screenshot"

const log = createLogger("VideoCoreKeybindings")

/** Asks for the folder that a screenshot waits for, and keeps it for the next ones. */
export function VideoCoreScreenshotFolderModal({ describeSaved }: { describeSaved: DescribeSaved }) {
    const [isOpen, setOpen] = useAtom(videoCoreScreenshotFolderModalOpenAtom)
    const [pending, setPending] = useAtom(videoCorePendingScreenshotAtom)
    const mediaPlayer = useServerStatus()?.settings?.mediaPlayer
    const { mutateAsync: saveSettings } = useSaveMediaPlayerSettings()
    const saveScreenshot = useSaveScreenshot()
    const showFeedback = useSetAtom(showOverlayFeedbackAtom)

    const save = async (screenshotDir: string): Promise<boolean> => {
        if (!mediaPlayer) return false
        try {
            await saveSettings({ mediaPlayer: { ...mediaPlayer, screenshotDir } })
            if (pending) {
                await saveScreenshot(pending, screenshotDir)
                showFeedback(describeSaved(screenshotDir))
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
                setOpen(false)
                setPending(null)
            }}
            onSave={save}
        />
    )
}
