import { MOBILE_BELOW_WIDTH } from "@/core/browser/window-width"
import type { PluginWebviewOptions } from "@/core/records/plugin-webview"
import type { Size } from "@/ui/foundation/use-element-size"

export interface Point {
    x: number
    y: number
}

export interface Page extends Size {
    /** Of the desktop window's, which lies over the page. */
    titleBarHeight: number
}

/** The sidebar's width, and the height of the top bar that takes its place on a narrow page. */
const BAR_SIZE = 80
const CORNER_DISTANCE = 10

/** Where a floating window of this size stays within the page, beside the bars. The upper left corner counts most. */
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

/** Only draggable windows have a corner. */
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
