import type { DescribeSavedScreenshot } from "@/player/interface/screenshots/use-copy-and-save-screenshot"

export const describeSavedScreenshot: DescribeSavedScreenshot = (folder) => ({
    message: `Screenshot saved to ${folder}`,
    duration: 4000,
})
