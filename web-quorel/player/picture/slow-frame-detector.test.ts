/*
 * Feeds made-up frame times to the detector and counts its reports.
 */
import { expect, test, vi } from "vitest"
import { SlowFrameDetector } from "./slow-frame-detector"

function watchFrames(...gaps: number[]): number {
    const onTooSlow = vi.fn()
    const watch = new SlowFrameDetector(onTooSlow)
    // The detector is never started, so its start time is 0 and its grace period ends at 1000.
    let now = 1000
    watch.noteFrame(now)
    for (const gap of gaps) {
        now += gap
        watch.noteFrame(now)
    }
    return onTooSlow.mock.calls.length
}

const slow = 100

test("reports slow rendering only after eight slow frames in a row", () => {
    const seven = Array<number>(7).fill(slow)
    expect(watchFrames(...seven, 16, ...seven)).toBe(0)
    // 93 ms is just within the limit of 1000 / 16 × 1.5 = 93.75 ms, so it resets the count.
    expect(watchFrames(...seven, 93, slow)).toBe(0)
    expect(watchFrames(...seven, slow)).toBe(1)
})
