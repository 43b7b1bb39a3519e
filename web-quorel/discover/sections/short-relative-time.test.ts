import { subMinutes } from "date-fns"
import { expect, test } from "vitest"
import { formatShortRelativeTime } from "./short-relative-time"

test.each([
    [0.4, "1m ago"],
    [44, "44m ago"],
    [50, "1h ago"],
    [100, "2h ago"],
    [30 * 60, "1d ago"],
    [14 * 24 * 60, "14d ago"],
    [-100, "in 2h"],
])("formats a time %d minutes ago as %s", (minutes, text) => {
    expect(formatShortRelativeTime(subMinutes(new Date(), minutes))).toBe(text)
})
