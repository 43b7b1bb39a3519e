import type { DescribeSaved } from "@/player/interface/screenshots/use-copy-and-save-screenshot"

export const describeSaved: DescribeSaved = (folder) => ({
    message: `Screenshot saved to ${folder}`,
    duration: 4000,
})
