import { useVideoCoreSaveScreenshot } from "@/core/api/videocore"
import { readDataUrl } from "@/core/browser/read-data-url"
import type { PendingScreenshot } from "../../state/player-dialogs"

/** Returns a function that saves a screenshot to a folder on the server's computer. */
export function useSaveScreenshot() {
    const { mutateAsync: save } = useVideoCoreSaveScreenshot()
    return async ({ blob, isAnime4K }: PendingScreenshot, dir: string): Promise<void> => {
        const filename = `tovarin_screenshot_${Date.now()}${isAnime4K ? "_anime4k" : ""}.png`
        const [, base64Data = ""] = (await readDataUrl(blob)).split(",")
        await save({ dir, filename, base64Data })
    }
}
