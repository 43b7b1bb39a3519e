import { MOBILE_BELOW_WIDTH } from "@/core/browser/window-width"
import type { PluginWebviewOptions } from "@/core/records/plugin-webview"
import type { Size } from "@/ui/foundation/use-element-size"

export interface Point {
    x: number
    y: number
}

export interface Page extends Size {
    /** Height of the desktop window's title bar, which covers the top of the page. */
    titleBarHeight: number
}

/** Width of the sidebar, and height of the top bar that replaces it on narrow pages, in pixels. */
const BAR_SIZE = 80
const CORNER_DISTANCE = 10

/**
 * Returns the closest position at which the window fits into the page without covering the bars. A window that is too
 * large keeps its top left corner visible.
 */
export function keepOnPage({ x, y }: Point, frame: Size, { width, height, titleBarHeight }: Page): Point {
    const isNarrow = width < MOBILE_BELOW_WIDTH
    const left = isNarrow ? 0 : BAR_SIZE
    const top = titleBarHeight + (isNarrow ? BAR_SIZE : 0)
    return {
        x: Math.max(left, Math.min(x, width - frame.width)),
        y: Math.max(top, Math.min(y, height - frame.height)),
    }
}

export function getDefaultPosition(options: PluginWebviewOptions["window"], frame: Size, page: Page): Point {
    return keepOnPage(getWantedPosition(options, frame, page), frame, page)
}

/** `defaultPosition` applies only to draggable windows. */
function getWantedPosition(options: PluginWebviewOptions["window"], frame: Size, page: Page): Point {
    const { draggable, defaultX, defaultY, defaultPosition } = options
    const right = page.width - frame.width - CORNER_DISTANCE
    const bottom = page.height - frame.height - CORNER_DISTANCE
    switch (draggable && defaultPosition) {
        case "top-left":
            return { x: CORNER_DISTANCE, y: CORNER_DISTANCE }
        case "top-right":
            return { x: right, y: CORNER_DISTANCE }
        case "bottom-left":
            return { x: CORNER_DISTANCE, y: bottom }
        case "bottom-right":
            return { x: right, y: bottom }
        default:
            return { x: defaultX, y: defaultY }
    }
}
