import { useVideoCoreSaveScreenshot } from "@/core/api/videocore"
import type { PendingScreenshot } from "../../state/player-dialogs"

/** Keeps a screenshot in a folder on the server's machine. */
export function useSaveScreenshot() {
    const { mutateAsync: save } = useVideoCoreSaveScreenshot()
    return async ({ blob, isAnime4K }: PendingScreenshot, dir: string): Promise<void> => {
        const filename = `tovarin_screenshot_${Date.now()}${isAnime4K ? "_anime4k" : ""}.png`
        await save({ dir, filename, base64Data: await encodeBase64(blob) })
    }
}

function encodeBase64(blob: Blob): Promise<string> {
    return new Promise((resolve, reject) => {
        const reader = new FileReader()
        reader.onload = () => resolve(String(reader.result).split(",")[1] ?? "")
        reader.onerror = () => reject(reader.error)
        reader.readAsDataURL(blob)
    })
}
