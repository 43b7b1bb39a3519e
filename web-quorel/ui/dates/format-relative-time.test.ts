import { addDays, subHours } from "date-fns"
import { expect, test } from "vitest"
import { formatRelativeTime } from "./format-relative-time"

test("formats a date relative to now, and an invalid or missing date as N/A", () => {
    const inThreeDays = addDays(new Date(), 3)
    expect(formatRelativeTime(inThreeDays)).toBe("in 3 days")
    expect(formatRelativeTime(inThreeDays.toISOString(), { addSuffix: false })).toBe("3 days")
    expect(formatRelativeTime(subHours(new Date(), 2), { includeSeconds: true })).toBe("about 2 hours ago")
    expect(formatRelativeTime("soon")).toBe("N/A")
    expect(formatRelativeTime(null)).toBe("N/A")
})
