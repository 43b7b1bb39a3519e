import type { Size } from "@/ui/foundation/use-element-size"
import type { Point } from "../../webview/floating-position"

/** Position and height of a debug console in the viewport, in pixels. */
export interface ConsoleFrame {
    left: number
    top: number
    height: number
}

const MARGIN = 12
const LOWEST_HEIGHT = 280
const USUAL_HEIGHT = 520
const USUAL_WIDTH = 680
/**
 * Each console opens this many pixels further to the right and down than the previous one, if the viewport has room.
 */
const STEP = 28

export function getConsoleWidth(viewport: Size): number {
    return Math.min(USUAL_WIDTH, viewport.width - 2 * MARGIN)
}

export function getFirstFrame(index: number, viewport: Size): ConsoleFrame {
    const height = Math.min(USUAL_HEIGHT, Math.max(LOWEST_HEIGHT, viewport.height - 2 * MARGIN))
    const left = Math.max(MARGIN, Math.min(viewport.width - USUAL_WIDTH - 20, 88 + STEP * index))
    return moveFrame({ left, top: 0, height }, { x: left, y: 84 + STEP * index }, viewport)
}

export function moveFrame(frame: ConsoleFrame, { x, y }: Point, viewport: Size): ConsoleFrame {
    return {
        ...frame,
        left: clampNumber(x, MARGIN, viewport.width - getConsoleWidth(viewport) - MARGIN),
        top: clampNumber(y, MARGIN, viewport.height - frame.height - MARGIN),
    }
}

export function resizeFrame(frame: ConsoleFrame, height: number, viewport: Size): ConsoleFrame {
    return { ...frame, height: clampNumber(height, LOWEST_HEIGHT, viewport.height - frame.top - MARGIN) }
}

/** Fits a console into a viewport that may have become smaller. Reduces its height before moving it. */
export function keepInViewport(frame: ConsoleFrame, viewport: Size): ConsoleFrame {
    const { left: x, top: y } = frame
    return moveFrame(resizeFrame(frame, frame.height, viewport), { x, y }, viewport)
}

/** Returns `min` if `min` is greater than `max`. */
function clampNumber(value: number, min: number, max: number): number {
    return Math.max(min, Math.min(value, max))
}
