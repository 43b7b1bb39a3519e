/*
 * Copies a screenshot to the clipboard and then saves it to the folder from the server's settings.
 * Without a usable folder, or when saving fails, the screenshot is put in an atom and the folder
 * dialog opens to take over from there.
 */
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

/** What the user is told once a screenshot is in its folder. */
export type DescribeSaved = (folder: string) => OverlayFeedbackRequest

/** Copies a screenshot and keeps it in the user's folder, which is asked for when there is none. */
export function useKeepScreenshot(describeSaved: DescribeSaved): (screenshot: PendingScreenshot) => Promise<void> {
    const player = useStore()
    // Until the status has arrived, the folder is undefined and is treated as not set.
    const { screenshotDir } = useServerStatus()?.settings?.mediaPlayer ?? {}
    const save = useSaveScreenshot()
    const showFeedback = useSetAtom(showOverlayFeedbackAtom)

    // The screenshot is set before the dialog opens, so the dialog finds it there from the start.
    const askForFolder = (screenshot: PendingScreenshot) => {
        player.set(videoCorePendingScreenshotAtom, screenshot)
        player.set(videoCoreScreenshotFolderModalOpenAtom, true)
    }

    return async (screenshot) => {
        // `copyPicture` catches its own errors, so a refused clipboard doesn't prevent saving.
        await copyPicture(screenshot.blob)
        // A relative path such as "pictures" counts as no folder.
        if (!screenshotDir || !pathUtils.isAbsolute(screenshotDir)) {
            askForFolder(screenshot)
            return
        }
        try {
            await save(screenshot, screenshotDir)
            showFeedback(describeSaved(screenshotDir))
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
        // Inside the `try`, so a browser without `ClipboardItem` merely causes a warning in the
        // log.
        await navigator.clipboard.write([new ClipboardItem({ [blob.type]: blob })])
    } catch (error) {
        log.warning("Failed to copy screenshot to clipboard", error)
    }
}
