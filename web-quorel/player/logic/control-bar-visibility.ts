import type { PointerZone } from "./pointer-zone"

interface ControlsSituation {
    paused: boolean
    /** A menu is open, or the pointer or the keyboard is at the controls. */
    isBusy: boolean
    /** The user did something a moment ago. */
    isUserActive: boolean
    /** A mouse in a wide window calls the bar by coming near it. A finger can't, and a narrow window has no room. */
    isBarCalled: boolean
}

/** Which controls are in view: without the bar, those at the top and over the picture. */
export function findControlsInView({ paused, isBusy, isUserActive, isBarCalled }: ControlsSituation) {
    if (isBusy) return "all"
    if (!paused && !isUserActive) return "none"
    return isBarCalled ? "without-bar" : "all"
}

interface ControlBarSituation {
    paused: boolean
    /** Absent for a finger. */
    zone: PointerZone | undefined
    /** All of the bar is in view. */
    isHeld: boolean
    isMiniPlayer: boolean
}

interface ControlBarPlace {
    isVisible: boolean
    /** How far below its place the bar stands, in pixels. */
    shift: number
    /** How far subtitles move up to stay clear of it, in pixels. */
    captionLift: number
}

/** Far enough for the whole bar to be out of sight. */
export const HIDDEN_BAR_SHIFT = 300

const BUTTON_ROW_HEIGHT = 48
/** With the room beneath it, which its icons nearly touch. */
const MINI_PLAYER_BUTTON_ROW_HEIGHT = 36

export function placeControlBar({ paused, zone, isHeld, isMiniPlayer }: ControlBarSituation): ControlBarPlace {
    // Only the timeline shows: the buttons stand below the player's edge.
    const isPeeking = zone === "approaching" || (paused && zone === "outside")
    const captionLift = isPeeking ? 20 : 50
    if (isHeld || zone === "hover") return { isVisible: true, shift: 0, captionLift }
    if (isPeeking) {
        return { isVisible: true, shift: isMiniPlayer ? MINI_PLAYER_BUTTON_ROW_HEIGHT : BUTTON_ROW_HEIGHT, captionLift }
    }
    return { isVisible: false, shift: HIDDEN_BAR_SHIFT, captionLift: 0 }
}
