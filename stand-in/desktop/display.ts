import type { Rectangle } from "electron"

/** The one display, in the size that a page without a screen gets; with a screen the engine tells the real one. */
let workArea: Rectangle = { x: 0, y: 0, width: 1440, height: 900 }

export const getWorkArea = (): Rectangle => ({ ...workArea })

export function setWorkArea(area: Rectangle) {
    workArea = area
}

export const screen = {
    getPrimaryDisplay: () => ({ workArea: getWorkArea() }),
    getAllDisplays: () => [screen.getPrimaryDisplay()],
}
