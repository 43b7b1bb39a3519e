import type { PluginWebviewOptions } from "@/core/records/plugin-webview"
import type { Size } from "@/ui/foundation/use-element-size"

export interface Point {
    x: number
    y: number
}

/** The sidebar's. */
const FREE_AT_THE_LEFT = 80
const CORNER_DISTANCE = 10

/** Where a floating window of this size stays within the page. The upper left corner counts most. */
export function keepOnPage({ x, y }: Point, frame: Size, page: Size): Point {
    return {
        x: Math.max(FREE_AT_THE_LEFT, Math.min(x, page.width - frame.width)),
        y: Math.max(0, Math.min(y, page.height - frame.height)),
    }
}

export function getDefaultPosition(options: PluginWebviewOptions["window"], frame: Size, page: Size): Point {
    const { defaultX, defaultY, defaultPosition } = options
    const right = page.width - frame.width - CORNER_DISTANCE
    const bottom = page.height - frame.height - CORNER_DISTANCE
    switch (defaultPosition) {
        case "top-left":
            return { x: CORNER_DISTANCE, y: CORNER_DISTANCE }
        case "top-right":
            return { x: right, y: CORNER_DISTANCE }
        case "bottom-left":
            return { x: CORNER_DISTANCE, y: bottom }
        case "bottom-right":
            return { x: right, y: bottom }
        default:
            return keepOnPage({ x: defaultX, y: defaultY }, frame, page)
    }
}
