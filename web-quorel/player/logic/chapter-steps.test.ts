/*
 * Checks the targets and messages of steps between chapters, including times before the first and
 * after the last chapter start.
 */
import { expect, test } from "vitest"
import { findNextChapter, findPreviousChapter } from "./chapter-steps"

const cues = [
    { startTime: 10, endTime: 90, text: "" },
    { startTime: 90, endTime: 180, text: "Opening" },
    { startTime: 180, endTime: 1400, text: "" },
]

// At 89.5, the chapter at 90 is within the one-second tolerance, so the next step goes to 180.
// Stepping back has no tolerance: the first chapter is still the present one, hence 0.
test.each([
    [50, 90, "Chapter: Opening", 0, "Chapter 1"],
    [89.5, 180, "Chapter 3", 0, "Chapter 1"],
    [100, 180, "Chapter 3", 10, "Chapter 1"],
    [200, 1400, "End of chapters", 90, "Chapter: Opening"],
    [5, 10, "Chapter 1", 0, "Beginning"],
])("from %d s the next chapter is at %d (%s), the previous one at %d (%s)", (time, next, nextName, previous, name) => {
    expect(findNextChapter(cues, time)).toEqual({ time: next, message: nextName })
    expect(findPreviousChapter(cues, time)).toEqual({ time: previous, message: name })
})

test("returns undefined if there are no chapters", () => {
    expect([findNextChapter([], 5), findPreviousChapter([], 5)]).toEqual([undefined, undefined])
})
