export interface Size {
    width: number
    height: number
}

export interface Point {
    x: number
    y: number
}

/** Position of the mini-player's top left corner in the window, in pixels. */
export interface MiniPlayerPlace extends Point {
    /** Whether the mini-player is moved past the window's right edge, so that only a narrow strip of it is visible. */
    isTucked: boolean
}

const MARGIN = 20
/** Space in pixels that is kept free for the sidebar if the window is wide enough. */
const LEFT_EDGE = 100

export function miniPlayerSize(viewport: Size): Size {
    const width = viewport.width >= 1024 ? 400 : 300
    return { width, height: (width * 9) / 16 }
}

/** Returns the initial position in the bottom right corner. */
export function startingPlace(viewport: Size): MiniPlayerPlace {
    const { right, bottom } = edges(viewport)
    return { x: right, y: bottom, isTucked: false }
}

/**
 * Returns the position during a drag. The mini-player is tucked away once half of it is past the window's right edge.
 */
export function draggedPlace(wanted: Point, viewport: Size): MiniPlayerPlace {
    const { width } = miniPlayerSize(viewport)
    if (wanted.x >= viewport.width - width / 2) return { x: viewport.width - 0.15 * width, y: wanted.y, isTucked: true }
    const { left, right, top, bottom } = edges(viewport)
    // Let the mini-player follow the pointer a little beyond `right` before it is tucked away.
    return { x: clamp(wanted.x, left, 1.25 * right), y: clamp(wanted.y, top, bottom), isTucked: false }
}

/** Returns the position after a drag: tucked away, or in the nearest corner. */
export function settledPlace(place: MiniPlayerPlace, viewport: Size): MiniPlayerPlace {
    if (place.isTucked) return tuckedPlace(place, viewport)
    const { left, right, top, bottom } = edges(viewport)
    const corners = [
        { x: left, y: top },
        { x: right, y: top },
        { x: left, y: bottom },
        { x: right, y: bottom },
    ]
    const distanceTo = (corner: Point) => Math.hypot(corner.x - place.x, corner.y - place.y)
    const nearest = corners.reduce((best, corner) => (distanceTo(corner) < distanceTo(best) ? corner : best))
    return { ...nearest, isTucked: false }
}

/** Returns the position after the window was resized. */
export function refittedPlace(place: MiniPlayerPlace, viewport: Size): MiniPlayerPlace {
    if (place.isTucked) return tuckedPlace(place, viewport)
    const { left, right, top, bottom } = edges(viewport)
    return { x: clamp(place.x, left, right), y: clamp(place.y, top, bottom), isTucked: false }
}

/** Keeps the tucked mini-player between the window's top and bottom edges, so that the user can drag it back. */
function tuckedPlace({ y }: Point, viewport: Size): MiniPlayerPlace {
    const { top, bottom } = edges(viewport)
    return { x: viewport.width - 0.1 * miniPlayerSize(viewport).width, y: clamp(y, top, bottom), isTucked: true }
}

function edges(viewport: Size) {
    const { width, height } = miniPlayerSize(viewport)
    const right = viewport.width - width - MARGIN
    return {
        left: Math.min(LEFT_EDGE, right),
        right,
        top: MARGIN,
        bottom: viewport.height - height - MARGIN,
    }
}

function clamp(value: number, least: number, most: number): number {
    return Math.max(least, Math.min(value, most))
}
