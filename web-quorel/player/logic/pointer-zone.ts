/** How near the pointer is to the controls at the player's bottom. */
export type PointerZone = "outside" | "approaching" | "hover"

const APPROACH_HEIGHT = 50

/** By the pointer's distance from the player's top, in pixels. */
export function pointerZoneAt(pointerTop: number, playerHeight: number, isMiniPlayer: boolean): PointerZone {
    const bandTop = playerHeight - (isMiniPlayer ? 100 : 150)
    if (pointerTop < bandTop) return "outside"
    return pointerTop < bandTop + APPROACH_HEIGHT ? "approaching" : "hover"
}
