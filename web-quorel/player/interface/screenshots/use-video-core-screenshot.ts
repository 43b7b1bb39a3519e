import { useSetAtom, useStore } from "jotai"
import { createLogger } from "@/core/browser/logger"
import { videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { videoCoreAnime4kOptionAtom } from "../../state/anime4k-option"
import { showOverlayFeedbackAtom } from "../../state/overlay-feedback"
import { anime4kManagerAtom, subtitleManagerAtom } from "../../state/player-managers"
import { takePicture } from "./screenshot-picture"
import { type DescribeSavedScreenshot, useCopyAndSaveScreenshot } from "./use-copy-and-save-screenshot"

const log = createLogger("VideoCoreKeybindings")

export const describeSavedScreenshot: DescribeSavedScreenshot = () => ({ message: "Screenshot saved" })

/**
 * Returns `takeScreenshot`, which copies the screenshot to the clipboard and saves it. The screenshot includes
 * subtitles only if libass renders them.
 */
export function useVideoCoreScreenshot() {
    const player = useStore()
    const keep = useCopyAndSaveScreenshot(describeSavedScreenshot)
    const showFeedback = useSetAtom(showOverlayFeedbackAtom)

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
