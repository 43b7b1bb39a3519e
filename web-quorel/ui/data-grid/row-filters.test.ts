import { describe, expect, it } from "vitest"
import { isInDateRange } from "./row-filters"

const at = (day: number, hour: number, minute = 0) => new Date(2025, 4, day, hour, minute)

describe("isInDateRange", () => {
    const range = { start: at(5, 12), end: at(9, 12) }

    it.each([
        ["between the ends", at(7, 0), true],
        ["on the last day, later than the end", at(9, 23, 59), true],
        ["on the first day, before the start", at(5, 1), true],
        ["a day too early", at(4, 23, 59), false],
        ["a day too late", at(10, 0), false],
        ["a text that is a date", "2025-05-07T10:00:00", true],
        ["a text that is none", "soon", false],
        ["missing", undefined, false],
    ])("%s", (_, value, isIncluded) => {
        expect(isInDateRange(value, range)).toBe(isIncluded)
    })

    it("lets every row pass while an end is missing", () => {
        expect(isInDateRange(at(1, 0), { start: range.start })).toBe(true)
        expect(isInDateRange(undefined, { end: range.end })).toBe(true)
    })
})
