/*
 * Checks how cues become timeline segments and how those are searched by time or by percentage.
 * Most tests build their segments from `cues` with `buildTimeline`, so the later expectations
 * depend on its widths and offsets.
 */
import { expect, test } from "vitest"
import { buildTimeline, findChapterAt, findSkippedChapter, placeOverTimeline } from "./timeline"

const DURATION = 1440
/**
 * The cues are out of order, so the result also shows that they are sorted. 90 of 1440 seconds
 * make 6.25 percent.
 */
const cues = [
    { startTime: 180, endTime: 1440, text: "Episode" },
    { startTime: 0, endTime: 90, text: "" },
    { startTime: 90, endTime: 180, text: "Opening" },
]

test("creates a segment for each chapter, as wide as its share of the duration", () => {
    expect(buildTimeline(cues, DURATION)).toEqual([
        { start: 0, end: 90, width: 6.25, percentageOffset: 0, label: null },
        { start: 90, end: 180, width: 6.25, percentageOffset: 6.25, label: "Opening" },
        { start: 180, end: 1440, width: 87.5, percentageOffset: 12.5, label: "Episode" },
    ])
})

test("leaves out invalid chapters", () => {
    // The first has neither a start nor an end, and the second ends before it starts, so only the
    // third is kept.
    const broken = [{ text: "without times" }, { startTime: 100, endTime: 90 }, { startTime: 0, endTime: 1440 }]
    expect(buildTimeline(broken, DURATION)).toHaveLength(1)
    expect(buildTimeline([], DURATION)).toEqual([{ start: 0, end: 0, width: 100, percentageOffset: 0, label: null }])
})

test("finds a skippable chapter from its start until just before its end", () => {
    const [, opening] = buildTimeline(cues, DURATION)
    const skippable = opening ? [opening] : []
    // The end is exclusive: at 180, the next chapter has begun.
    const found = [89.9, 90, 179.9, 180].map((time) => findSkippedChapter(skippable, time, DURATION)?.label)
    expect(found).toEqual([undefined, "Opening", "Opening", undefined])
    expect(findSkippedChapter(skippable, 100, Number.NaN)).toBeUndefined()
})

test("finds the chapter at a position on the timeline", () => {
    const chapters = buildTimeline(cues, DURATION)
    // The null is the label of a chapter that was found, whose text is empty. No match would give
    // undefined.
    expect([3, 10, 99].map((percentage) => findChapterAt(chapters, percentage)?.label)).toEqual([
        null,
        "Opening",
        "Episode",
    ])
})

// Half the thumbnail is 100 px, so x stays between 100 and 900. A timeline narrower than the
// thumbnail uses its own middle, such as 75 of 150.
test.each([
    [0, 1000, 100],
    [50, 1000, 500],
    [100, 1000, 900],
    [10, 150, 75],
    [50, 0, 0],
])("centers a 200 px wide thumbnail at %d percent of a %d px wide timeline on pixel %d", (percentage, width, x) => {
    expect(placeOverTimeline(percentage, width, 200)).toBe(x)
})
