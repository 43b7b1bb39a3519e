import { isKnownDuration } from "./playback-time"

/** One segment of a player's timeline. */
export interface TimeRangeChapter {
    /** Seconds, as `end`. */
    start: number
    end: number
    /** In percent of the duration, as `percentageOffset`. */
    width: number
    percentageOffset: number
    label: string | null
}

type Extent = Pick<TimeRangeChapter, "width" | "percentageOffset">

/** A little more than its width, so that no rounding leaves a sliver. */
const EMPTY_SHIFT = -103

/**
 * How far a full-width layer is moved out of its segment to fill it up to a point of the whole timeline: both in percent,
 * the result of the segment's width.
 */
export function fillShift(percentage: number, { width, percentageOffset }: Extent, duration: number): number {
    if (!isKnownDuration(duration)) return -100
    const filled = ((percentage - percentageOffset) * 100) / width
    if (filled <= 0) return EMPTY_SHIFT
    return filled >= 100 ? 0 : filled - 100
}

/** Whether the pointer, at that percentage of the timeline, is over the segment; 0 is no pointer. */
export function isUnderPointer(pointerPercentage: number, { width, percentageOffset }: Extent): boolean {
    return (
        pointerPercentage !== 0 &&
        pointerPercentage >= percentageOffset &&
        pointerPercentage <= percentageOffset + width
    )
}
