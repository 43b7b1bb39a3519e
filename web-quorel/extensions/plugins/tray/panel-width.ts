import { MOBILE_BELOW_WIDTH } from "@/core/browser/window-width"
import { cssLengthToPixels } from "./css-length"

const USUAL_WIDTH = "30rem"

/** Returns a panel's width as a CSS value. In a narrow window, the panel doesn't become wider than the window. */
export function getPanelWidth(width: string | null | undefined, windowWidth = 0): string | undefined {
    const wanted = width || USUAL_WIDTH
    if (!windowWidth || windowWidth >= MOBILE_BELOW_WIDTH) return wanted
    const pixels = cssLengthToPixels(wanted)
    if (Number.isNaN(pixels)) return undefined
    return pixels >= windowWidth ? "calc(100vw - 30px)" : `${pixels}px`
}
