import { isKnownDuration } from "./playback-time"

/** A segment of the player's timeline. */
export interface TimeRangeChapter {
    /** In seconds, like `end`. */
    start: number
    end: number
    /** In percent of the duration, like `percentageOffset`. */
    width: number
    percentageOffset: number
    label: string | null
}

type Extent = Pick<TimeRangeChapter, "width" | "percentageOffset">

/** Shift in percent that moves a layer out of its segment. With -100, rounding could leave a thin strip visible. */
const EMPTY_SHIFT = -103

/**
 * Returns how far to shift a segment's colored layer, in percent of its width, so that it fills the segment up to
 * `percentage` of the whole timeline.
 */
export function fillShift(percentage: number, { width, percentageOffset }: Extent, duration: number): number {
    if (!isKnownDuration(duration)) return -100
    const filled = ((percentage - percentageOffset) * 100) / width
    if (filled <= 0) return EMPTY_SHIFT
    return filled >= 100 ? 0 : filled - 100
}

/**
 * Whether the pointer is over the segment. `pointerPercentage` is its position on the timeline, or 0 without a pointer.
 */
export function isUnderPointer(pointerPercentage: number, { width, percentageOffset }: Extent): boolean {
    return (
        pointerPercentage !== 0 &&
        pointerPercentage >= percentageOffset &&
        pointerPercentage <= percentageOffset + width
    )
}
