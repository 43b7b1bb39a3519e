/** How close the pointer is to the controls at the bottom of the player. */
export type PointerZone = "outside" | "approaching" | "hover"

const APPROACH_HEIGHT = 50

/** Returns the pointer's zone. `pointerTop` is the pointer's distance in pixels from the player's top edge. */
export function pointerZoneAt(pointerTop: number, playerHeight: number, isMiniPlayer: boolean): PointerZone {
    const bandTop = playerHeight - (isMiniPlayer ? 100 : 150)
    if (pointerTop < bandTop) return "outside"
    return pointerTop < bandTop + APPROACH_HEIGHT ? "approaching" : "hover"
}
