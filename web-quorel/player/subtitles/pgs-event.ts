import type { MkvSubtitleEvent } from "@/core/records/mkv-metadata"

/**
 * A subtitle that is an image. Position and size are in pixels of a canvas with the size `canvasWidth` x
 * `canvasHeight`.
 */
export interface PgsEvent {
    /** In seconds, like `duration`. */
    startTime: number
    duration: number
    /** The image as a data URL. */
    imageData: string
    width: number
    height: number
    x?: number
    y?: number
    canvasWidth?: number
    canvasHeight?: number
    /** The visible part of the image. Ignored unless all four `crop` members are set. */
    cropX?: number
    cropY?: number
    cropWidth?: number
    cropHeight?: number
}

export function toPgsEvent({ startTime, duration, text, extraData }: MkvSubtitleEvent): PgsEvent {
    const read = (field: string) => {
        const value = Number.parseInt(extraData?.[field] ?? "", 10)
        return Number.isNaN(value) ? undefined : value
    }
    return {
        startTime: (startTime ?? 0) / 1000,
        duration: (duration ?? 0) / 1000,
        imageData: text ?? "",
        width: read("width") ?? 0,
        height: read("height") ?? 0,
        x: read("x"),
        y: read("y"),
        canvasWidth: read("canvas_width"),
        canvasHeight: read("canvas_height"),
        cropX: read("crop_x"),
        cropY: read("crop_y"),
        cropWidth: read("crop_width"),
        cropHeight: read("crop_height"),
    }
}

/**
 * Returns the same key for duplicates of an event. Includes the start of the image data, because several events can
 * have the same times.
 */
export function getPgsEventKey({ startTime, duration, imageData }: PgsEvent): string {
    return `${startTime}-${duration}-${imageData.slice(0, 50)}`
}
