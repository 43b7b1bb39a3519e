import type { MpvVortaPresenterSize } from "@/core/records/mpv-vorta"
import type { MpvVortaMediaSize } from "./mpv-values"

const SMALLEST_SIDE = 2

/** Returns the element's layout size in device pixels. CSS transforms, such as those of animations, don't affect it. */
export function measurePresenterSize(element: HTMLElement): MpvVortaPresenterSize {
    const scaleFactor = window.devicePixelRatio || 1
    const toPixels = (side: number) => Math.max(SMALLEST_SIDE, Math.round(side * scaleFactor))
    return { width: toPixels(element.offsetWidth), height: toPixels(element.offsetHeight), scaleFactor }
}

/** Returns the size of the video when it is fitted into the box. */
export function fitPresenterSize(box: MpvVortaPresenterSize, media: MpvVortaMediaSize | null): MpvVortaPresenterSize {
    const videoShape = media ? media.width / media.height : 0
    const boxShape = box.width / box.height
    if (!(videoShape > 0 && Number.isFinite(videoShape) && boxShape > 0 && Number.isFinite(boxShape))) return box
    if (boxShape > videoShape) return { ...box, width: Math.max(SMALLEST_SIDE, Math.round(box.height * videoShape)) }
    return { ...box, height: Math.max(SMALLEST_SIDE, Math.round(box.width / videoShape)) }
}

/**
 * Never returns a smaller size than before, so that the video is sharp immediately when a shrunken player grows again.
 */
export function growPresenterSize(
    before: MpvVortaPresenterSize | undefined,
    now: MpvVortaPresenterSize,
): MpvVortaPresenterSize {
    if (!before) return now
    return {
        width: Math.max(before.width, now.width),
        height: Math.max(before.height, now.height),
        scaleFactor: now.scaleFactor,
    }
}
