import { useSetAtom, useStore } from "jotai"
import { pathUtils } from "@/core/browser/file-paths"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import { useServerStatus } from "@/core/state/server-status"
import { videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { videoCoreAnime4kOptionAtom } from "../../state/anime4k-option"
import { showOverlayFeedbackAtom } from "../../state/overlay-feedback"
import {
    type PendingScreenshot,
    videoCorePendingScreenshotAtom,
    videoCoreScreenshotFolderModalOpenAtom,
} from "../../state/player-dialogs"
import { anime4kManagerAtom, subtitleManagerAtom } from "../../state/player-managers"
import { takePicture } from "./screenshot-picture"
import { useSaveScreenshot } from "./use-save-screenshot"

const log = createLogger("VideoCoreKeybindings")

/** Takes a picture of the film with its subtitles, to the clipboard and into the user's folder. */
export function useVideoCoreScreenshot() {
    const player = useStore()
    const { screenshotDir } = useServerStatus()?.settings?.mediaPlayer ?? {}
    const save = useSaveScreenshot()
    const showFeedback = useSetAtom(showOverlayFeedbackAtom)

    const askForFolder = (screenshot: PendingScreenshot) => {
        player.set(videoCorePendingScreenshotAtom, screenshot)
        player.set(videoCoreScreenshotFolderModalOpenAtom, true)
    }

    const keep = async (screenshot: PendingScreenshot) => {
        await copyPicture(screenshot.blob)
        if (!screenshotDir || !pathUtils.isAbsolute(screenshotDir)) {
            askForFolder(screenshot)
            return
        }
        try {
            await save(screenshot, screenshotDir)
            showFeedback({ message: "Screenshot saved" })
        } catch (error) {
            log.error("Failed to save screenshot:", error)
            showFeedback({ message: "Screenshot failed" })
            toast.error("Failed to save screenshot to server")
            askForFolder(screenshot)
        }
    }

    const takeScreenshot = useLatestCallback(async (): Promise<void> => {
        const video = player.get(videoCoreVideoElementAtom)
        if (!video) return
        const manager = player.get(anime4kManagerAtom)
        const isAnime4K = player.get(videoCoreAnime4kOptionAtom) !== "off" && !!manager?.canvas
        const subtitles = player.get(subtitleManagerAtom)?.libassRenderer ?? null
        const wasPlaying = !video.paused
        video.pause()
        showFeedback({ message: "Taking screenshot..." })
        try {
            const blob = await takePicture({ video, anime4k: isAnime4K ? manager : null, subtitles })
            if (blob) await keep({ blob, isAnime4K })
        } catch (error) {
            log.error("Screenshot failed:", error)
            showFeedback({ message: "Screenshot failed" })
        } finally {
            if (wasPlaying) video.play().catch(() => {})
        }
    })
    return { takeScreenshot }
}

async function copyPicture(blob: Blob): Promise<void> {
    try {
        await navigator.clipboard.write([new ClipboardItem({ [blob.type]: blob })])
    } catch (error) {
        log.warning("Failed to copy screenshot to clipboard", error)
    }
}
