import type { Rectangle } from "electron"

/**
 * Work area of the only display. If there is a screen, its real work area replaces this value at startup. Otherwise,
 * Chromium simulates a display of this size.
 */
let workArea: Rectangle = { x: 0, y: 0, width: 1440, height: 900 }

export const getWorkArea = (): Rectangle => ({ ...workArea })

export function setWorkArea(area: Rectangle) {
    workArea = area
}

export const screen = {
    getPrimaryDisplay: () => ({ workArea: getWorkArea() }),
    getAllDisplays: () => [screen.getPrimaryDisplay()],
}
