/*
 * Checks how far a segment's layer shifts for a given progress and when the pointer counts as over
 * a segment. `partA` covers 20 to 60 percent of the timeline.
 */
import { expect, test } from "vitest"
import { fillShift, isUnderPointer } from "./timeline-fill"

const opening = { percentageOffset: 0, width: 20 }
const partA = { percentageOffset: 20, width: 40 }

// At 30 percent, `partA` is filled by (30 - 20) * 100 / 40 = 25 percent, so its layer shifts by 25
// - 100 = -75.
test.each([
    { percentage: 20, chapter: opening, shift: 0 },
    { percentage: 20, chapter: partA, shift: -103 },
    { percentage: 30, chapter: partA, shift: -75 },
    { percentage: 100, chapter: partA, shift: 0 },
])(
    "fills a segment up to $percentage % of the timeline by shifting the segment's layer by $shift %",
    ({ percentage, chapter, shift }) => {
        expect(fillShift(percentage, chapter, 1440)).toBe(shift)
    },
)

test.each([Number.NaN, 0, 1])("fills nothing while the duration is %d", (duration) => {
    expect(fillShift(50, opening, duration)).toBe(-100)
})

test("considers a pointer on the border between two chapters to be over both, and a pointer at 0 to be over none", () => {
    expect([opening, partA].map((chapter) => isUnderPointer(20, chapter))).toEqual([true, true])
    expect(isUnderPointer(0, opening)).toBe(false)
    expect([50, 61].map((pointer) => isUnderPointer(pointer, partA))).toEqual([true, false])
})
