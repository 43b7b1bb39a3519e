/*
 * Checks that both formatters drop fractions of a second, so that 59.9 gives 0:59, and that they
 * differ from one hour on.
 */
import { expect, test } from "vitest"
import { formatCastTime, formatPlaybackTime } from "./playback-time"

test.each([
    [0, "0:00"],
    [59.9, "0:59"],
    [75, "1:15"],
    [3600, "1:00:00"],
    [3725, "1:02:05"],
    [-65, "-1:05"],
])("formats %d seconds as %s", (time, text) => {
    expect(formatPlaybackTime(time)).toBe(text)
})

test("formats the time of a cast device in minutes, even after an hour", () => {
    expect([5.9, 3725].map(formatCastTime)).toEqual(["0:05", "62:05"])
})
