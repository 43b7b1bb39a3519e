import type { ChapterCue } from "./chapters"
import { isKnownDuration } from "./playback-time"
import type { TimeRangeChapter } from "./timeline-fill"

const WHOLE_TIMELINE: TimeRangeChapter = { width: 100, percentageOffset: 0, label: null, start: 0, end: 0 }

/** Returns the timeline's segments: one for each valid chapter, or a single segment if `cues` is empty. */
export function buildTimeline(cues: Partial<ChapterCue>[], duration: number): TimeRangeChapter[] {
    if (cues.length === 0) return [WHOLE_TIMELINE]
    let percentageOffset = 0
    return cues
        .toSorted((a, b) => (a.startTime ?? 0) - (b.startTime ?? 0))
        .filter(isInOrder)
        .map(({ startTime: start = 0, endTime: end = duration, text }) => {
            const width = toPercentage(end - start, duration)
            const chapter = { start, end, width, percentageOffset, label: text || null }
            percentageOffset += width
            return chapter
        })
}

function isInOrder({ startTime = 0, endTime = 0 }: Partial<ChapterCue>): boolean {
    return endTime > 0 ? endTime >= startTime : startTime > 0
}

export function toPercentage(time: number, duration: number): number {
    return duration > 0 ? (time / duration) * 100 : 0
}

export function findChapterAt(chapters: TimeRangeChapter[], percentage: number): TimeRangeChapter | undefined {
    return chapters.find(
        ({ percentageOffset, width }) => percentage >= percentageOffset && percentage <= percentageOffset + width,
    )
}

export function findSkippedChapter(
    skippable: TimeRangeChapter[],
    time: number,
    duration: number,
): TimeRangeChapter | undefined {
    if (!isKnownDuration(duration)) return undefined
    return skippable.find(({ start, end }) => end > 0 && start <= time && time < end)
}

/**
 * Returns the x coordinate, in pixels, at which to center an element, such as a thumbnail, above `percentage` of the
 * timeline. Near the ends, the element is moved inwards, so that it doesn't extend beyond the timeline.
 */
export function placeOverTimeline(percentage: number, timelineWidth: number, ownWidth: number): number {
    if (timelineWidth <= ownWidth) return timelineWidth / 2
    const margin = ownWidth / 2
    return Math.min(Math.max((timelineWidth * percentage) / 100, margin), timelineWidth - margin)
}
