import type { MpvVortaPresenterSize } from "@/core/records/mpv-vorta"
import type { MpvVortaMediaSize } from "./mpv-values"

const SMALLEST_SIDE = 2

/** The element's box in device pixels, as laid out, whatever an animation makes of it. */
export function measurePresenterSize(element: HTMLElement): MpvVortaPresenterSize {
    const scaleFactor = window.devicePixelRatio || 1
    const toPixels = (side: number) => Math.max(SMALLEST_SIDE, Math.round(side * scaleFactor))
    return { width: toPixels(element.offsetWidth), height: toPixels(element.offsetHeight), scaleFactor }
}

/** The part of the box that a film of this shape fills. */
export function fitPresenterSize(box: MpvVortaPresenterSize, media: MpvVortaMediaSize | null): MpvVortaPresenterSize {
    const filmShape = media ? media.width / media.height : 0
    const boxShape = box.width / box.height
    if (!(filmShape > 0 && Number.isFinite(filmShape) && boxShape > 0 && Number.isFinite(boxShape))) return box
    if (boxShape > filmShape) return { ...box, width: Math.max(SMALLEST_SIDE, Math.round(box.height * filmShape)) }
    return { ...box, height: Math.max(SMALLEST_SIDE, Math.round(box.width / filmShape)) }
}

/** While a film plays, its picture never gets smaller: a player that shrinks for a while keeps it sharp. */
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
