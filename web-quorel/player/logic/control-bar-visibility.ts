import type { PointerZone } from "./pointer-zone"

interface ControlsSituation {
    paused: boolean
    /** Whether a menu is open, the pointer is over the control bar, or a control has the keyboard focus. */
    isBusy: boolean
    /** True for a moment after the user moved the mouse or tapped. */
    isUserActive: boolean
    /** Whether the control bar appears when the pointer comes near it. That needs a mouse and a wide window. */
    showsBarOnApproach: boolean
}

/**
 * Returns which controls are visible. "without-bar" excludes the control bar, whose visibility depends on the pointer's
 * position.
 */
export function findControlsInView({ paused, isBusy, isUserActive, showsBarOnApproach }: ControlsSituation) {
    if (isBusy) return "all"
    if (!paused && !isUserActive) return "none"
    return showsBarOnApproach ? "without-bar" : "all"
}

interface ControlBarSituation {
    paused: boolean
    /** Undefined for touch input. */
    zone: PointerZone | undefined
    /** Whether the whole bar must stay visible. */
    isHeld: boolean
    isMiniPlayer: boolean
}

interface ControlBarPlace {
    isVisible: boolean
    /** Distance in pixels by which the bar is moved down. */
    shift: number
    /** Distance in pixels by which subtitles move up to stay clear of the bar. */
    captionLift: number
}

/** Distance in pixels that moves the whole bar out of view. */
export const HIDDEN_BAR_SHIFT = 300

const BUTTON_ROW_HEIGHT = 48
/** Includes the padding below the buttons. Otherwise, the tops of the icons would stay visible. */
const MINI_PLAYER_BUTTON_ROW_HEIGHT = 36

export function placeControlBar({ paused, zone, isHeld, isMiniPlayer }: ControlBarSituation): ControlBarPlace {
    const isPeeking = zone === "approaching" || (paused && zone === "outside")
    const captionLift = isPeeking ? 20 : 50
    if (isHeld || zone === "hover") return { isVisible: true, shift: 0, captionLift }
    if (isPeeking) {
        // Show only the timeline, by moving the buttons below the player's bottom edge.
        return { isVisible: true, shift: isMiniPlayer ? MINI_PLAYER_BUTTON_ROW_HEIGHT : BUTTON_ROW_HEIGHT, captionLift }
    }
    return { isVisible: false, shift: HIDDEN_BAR_SHIFT, captionLift: 0 }
}
