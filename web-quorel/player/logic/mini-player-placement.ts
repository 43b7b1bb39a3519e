export interface Size {
    width: number
    height: number
}

export interface Point {
    x: number
    y: number
}

/** Where the mini-player stands in the window: its top left corner, in pixels. */
export interface MiniPlayerPlace extends Point {
    /** Pushed past the window's right edge, with only a sliver left to see. */
    isTucked: boolean
}

const MARGIN = 20
/** Clear of the sidebar, where the window is wide enough. */
const LEFT_EDGE = 100

export function miniPlayerSize(viewport: Size): Size {
    const width = viewport.width >= 1024 ? 400 : 300
    return { width, height: (width * 9) / 16 }
}

/** The bottom right corner. */
export function startingPlace(viewport: Size): MiniPlayerPlace {
    const { right, bottom } = edges(viewport)
    return { x: right, y: bottom, isTucked: false }
}

/** While it is dragged: past the middle of the window's right edge it tucks itself away. */
export function draggedPlace(wanted: Point, viewport: Size): MiniPlayerPlace {
    const { width } = miniPlayerSize(viewport)
    if (wanted.x >= viewport.width - width / 2) return { x: viewport.width - 0.15 * width, y: wanted.y, isTucked: true }
    const { left, right, top, bottom } = edges(viewport)
    // Beyond the right edge it can go a little, on its way to being tucked.
    return { x: clamp(wanted.x, left, 1.25 * right), y: clamp(wanted.y, top, bottom), isTucked: false }
}

/** Where it comes to rest when it is let go: tucked, or in the nearest corner. */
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

/** In a window that has changed its size. */
export function refittedPlace(place: MiniPlayerPlace, viewport: Size): MiniPlayerPlace {
    if (place.isTucked) return tuckedPlace(place, viewport)
    const { left, right, top, bottom } = edges(viewport)
    return { x: clamp(place.x, left, right), y: clamp(place.y, top, bottom), isTucked: false }
}

/** Never above or below the window, where nobody could drag it back. */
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
