import type { PgsEvent } from "./pgs-event"

interface Rectangle {
    x: number
    y: number
    width: number
    height: number
}

/** Distance in pixels from the bottom edge, for images without a position. */
const BOTTOM_MARGIN = 20

export function placePgsPicture(event: PgsEvent, canvas: { width: number; height: number }): Rectangle {
    const planeWidth = event.canvasWidth || canvas.width
    const planeHeight = event.canvasHeight || canvas.height
    const x = event.x ?? (planeWidth - event.width) / 2
    const y = event.y ?? planeHeight - event.height - BOTTOM_MARGIN
    const scaleX = canvas.width / planeWidth
    const scaleY = canvas.height / planeHeight
    return { x: x * scaleX, y: y * scaleY, width: event.width * scaleX, height: event.height * scaleY }
}

/** Returns the visible part of the image. Undefined if the whole image is visible. */
export function getPgsCrop({ cropX, cropY, cropWidth, cropHeight }: PgsEvent): Rectangle | undefined {
    if (cropX === undefined || cropY === undefined || cropWidth === undefined || cropHeight === undefined) return
    return { x: cropX, y: cropY, width: cropWidth, height: cropHeight }
}
