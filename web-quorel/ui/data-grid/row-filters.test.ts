import { describe, expect, it } from "vitest"
import { isInDateRange } from "./row-filters"

const at = (day: number, hour: number, minute = 0) => new Date(2025, 4, day, hour, minute)

describe("isInDateRange", () => {
    const range = { start: at(5, 12), end: at(9, 12) }

    it.each([
        ["a date inside the range", at(7, 0), true],
        ["the last day, after the end time", at(9, 23, 59), true],
        ["the first day, before the start time", at(5, 1), true],
        ["the day before the range", at(4, 23, 59), false],
        ["the day after the range", at(10, 0), false],
        ["a date string inside the range", "2025-05-07T10:00:00", true],
        ["an invalid date string", "soon", false],
        ["a missing value", undefined, false],
    ])("returns $2 for %s", (_, value, isIncluded) => {
        expect(isInDateRange(value, range)).toBe(isIncluded)
    })

    it("returns true for all values if the range has no start or no end", () => {
        expect(isInDateRange(at(1, 0), { start: range.start })).toBe(true)
        expect(isInDateRange(undefined, { end: range.end })).toBe(true)
    })
})
