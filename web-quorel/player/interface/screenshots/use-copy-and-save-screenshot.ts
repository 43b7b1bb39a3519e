import { useSetAtom, useStore } from "jotai"
import { pathUtils } from "@/core/browser/file-paths"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import { useServerStatus } from "@/core/state/server-status"
import { type OverlayFeedbackRequest, showOverlayFeedbackAtom } from "../../state/overlay-feedback"
import {
    type PendingScreenshot,
    videoCorePendingScreenshotAtom,
    videoCoreScreenshotFolderModalOpenAtom,
} from "../../state/player-dialogs"
import { useSaveScreenshot } from "./use-save-screenshot"

const log = createLogger("VideoCoreKeybindings")

/** Returns the message to show after a screenshot was saved. */
export type DescribeSavedScreenshot = (folder: string) => OverlayFeedbackRequest

/**
 * Returns a function that copies a screenshot to the clipboard and saves it to the folder from the settings. If no
 * folder is set or saving fails, a dialog asks for a folder.
 */
export function useCopyAndSaveScreenshot(
    describeSavedScreenshot: DescribeSavedScreenshot,
): (screenshot: PendingScreenshot) => Promise<void> {
    const player = useStore()
    const { screenshotDir } = useServerStatus()?.settings?.mediaPlayer ?? {}
    const save = useSaveScreenshot()
    const showFeedback = useSetAtom(showOverlayFeedbackAtom)

    const askForFolder = (screenshot: PendingScreenshot) => {
        player.set(videoCorePendingScreenshotAtom, screenshot)
        player.set(videoCoreScreenshotFolderModalOpenAtom, true)
    }

    return async (screenshot) => {
        await copyPicture(screenshot.blob)
        if (!screenshotDir || !pathUtils.isAbsolute(screenshotDir)) {
            askForFolder(screenshot)
            return
        }
        try {
            await save(screenshot, screenshotDir)
            showFeedback(describeSavedScreenshot(screenshotDir))
        } catch (error) {
            log.error("Failed to save screenshot:", error)
            showFeedback({ message: "Screenshot failed" })
            toast.error("Failed to save screenshot to server")
            askForFolder(screenshot)
        }
    }
}

async function copyPicture(blob: Blob): Promise<void> {
    try {
        await navigator.clipboard.write([new ClipboardItem({ [blob.type]: blob })])
    } catch (error) {
        log.warning("Failed to copy screenshot to clipboard", error)
    }
}
