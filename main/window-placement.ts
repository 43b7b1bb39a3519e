import { app, type Rectangle, screen } from "electron"
import type { WindowBounds } from "../src/channels"

export const MAIN_WINDOW_DEFAULT_BOUNDS = { width: 800, height: 600 }

/** Width and height in pixels that must be visible on one display for a window to count as reachable. */
const MIN_VISIBLE_WINDOW_EDGE = 120

interface Placement {
    bounds: Partial<Rectangle> & { width: number; height: number }
    forceMaximize: boolean
}

/**
 * Returns a position and size at which the window is visible on one of the connected displays. Uses the given bounds if
 * possible.
 */
export function getSafeMainWindowPlacement(rawBounds: Partial<WindowBounds> | null): Placement {
    const [width, height] = [Number(rawBounds?.width), Number(rawBounds?.height)]
    if (!(isPositive(width) && isPositive(height))) {
        return { bounds: { ...MAIN_WINDOW_DEFAULT_BOUNDS }, forceMaximize: false }
    }
    const [x, y] = [Number(rawBounds?.x), Number(rawBounds?.y)]
    if (!(app.isReady() && Number.isFinite(x) && Number.isFinite(y))) {
        return { bounds: { width, height }, forceMaximize: false }
    }
    const bounds = { x, y, width, height }
    if (screen.getAllDisplays().some(({ workArea }) => isReachable(bounds, workArea))) {
        return { bounds, forceMaximize: false }
    }
    return { bounds: centre(bounds, screen.getPrimaryDisplay().workArea), forceMaximize: true }
}

const isPositive = (length: number) => Number.isFinite(length) && length > 0

function isReachable(window: Rectangle, area: Rectangle) {
    const visibleWidth = Math.min(window.x + window.width, area.x + area.width) - Math.max(window.x, area.x)
    const visibleHeight = Math.min(window.y + window.height, area.y + area.height) - Math.max(window.y, area.y)
    return Math.min(visibleWidth, visibleHeight) >= MIN_VISIBLE_WINDOW_EDGE
}

function centre(window: Rectangle, area: Rectangle): Rectangle {
    const width = Math.min(window.width, area.width)
    const height = Math.min(window.height, area.height)
    return {
        x: Math.round(area.x + (area.width - width) / 2),
        y: Math.round(area.y + (area.height - height) / 2),
        width,
        height,
    }
}
