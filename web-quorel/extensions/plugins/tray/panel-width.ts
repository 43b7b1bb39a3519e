import { MOBILE_BELOW_WIDTH } from "@/core/browser/window-width"
import { cssLengthToPixels } from "./css-length"

const USUAL_WIDTH = "30rem"

/** For style sheets. Wide windows take a plugin's width as it is, narrow ones hold the panel within themselves. */
export function getPanelWidth(width: string | null | undefined, windowWidth = 0): string | undefined {
    const wanted = width || USUAL_WIDTH
    if (!windowWidth || windowWidth >= MOBILE_BELOW_WIDTH) return wanted
    const pixels = cssLengthToPixels(wanted)
    if (Number.isNaN(pixels)) return undefined
    return pixels >= windowWidth ? "calc(100vw - 30px)" : `${pixels}px`
}
