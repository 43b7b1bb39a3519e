import { useStore } from "jotai"
import { getErrorText } from "@/core/browser/error-text"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import { videoCoreContainerElementAtom } from "@/core/state/video-core-ui"
import { useCopyAndSaveScreenshot } from "@/player/interface/screenshots/use-copy-and-save-screenshot"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { describeSavedScreenshot } from "../describe-saved"

const log = createLogger("MPV CORE")

/** Returns a function that copies the current frame to the clipboard and saves it in the user's screenshot folder. */
export function useEngineScreenshot(): () => Promise<void> {
    const player = useStore()
    const keep = useCopyAndSaveScreenshot(describeSavedScreenshot)
    return useLatestCallback(async () => {
        try {
            const blob = await captureEngineFrame(player.get(videoCoreContainerElementAtom))
            await keep({ blob, isAnime4K: false })
        } catch (error) {
            log.error("Screenshot capture failed:", error)
            toast.error(getErrorText(error, "Failed to capture screenshot"))
        }
    })
}

async function captureEngineFrame(container: HTMLElement | null): Promise<Blob> {
    const canvas = container?.querySelector<HTMLCanvasElement>("[data-mpv-vorta-video-canvas]")
    const video = container?.querySelector<HTMLVideoElement>("[data-mpv-vorta-video]")
    const source = canvas ?? video
    if (!source) throw new Error("No video element found to capture")
    const width = canvas?.width || video?.videoWidth || 1920
    const height = canvas?.height || video?.videoHeight || 1080

    const picture = new OffscreenCanvas(width, height)
    const context = picture.getContext("2d")
    if (!context) throw new Error("Failed to create canvas context")
    // The engine's frames start with the bottom row, so CSS flips them. Flip the screenshot as well.
    if (isFlipped(source)) context.setTransform(1, 0, 0, -1, 0, height)
    context.drawImage(source, 0, 0, width, height)
    return picture.convertToBlob({ type: "image/png" })
}

function isFlipped(element: Element): boolean {
    const { transform } = getComputedStyle(element)
    return transform !== "none" && new DOMMatrix(transform).d < 0
}
