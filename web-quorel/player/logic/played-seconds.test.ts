/*
 * Passes a plain object in place of the video's `played` ranges: 0 to 10 and 100 to 105 add up to
 * 15.
 */
import { expect, test } from "vitest"
import { measurePlayedSeconds } from "./played-seconds"

test("adds up the parts that were played, without those that were skipped", () => {
    const parts = [
        [0, 10],
        [100, 105],
    ] as const
    const played = { length: 2, start: (part: number) => parts[part]?.[0], end: (part: number) => parts[part]?.[1] }
    expect(measurePlayedSeconds({ played } as HTMLVideoElement)).toBe(15)
})
