import type { DescribeSaved } from "@/player/interface/screenshots/use-keep-screenshot"

export const describeSaved: DescribeSaved = (folder) => ({
    message: `Screenshot saved to ${folder}`,
    duration: 4000,
})
