import { expect, onTestFinished, test, vi } from "vitest"
import { SlowFrameDetector } from "./slow-frame-detector"

function watchFrames(...gaps: number[]): number {
    const onTooSlow = vi.fn()
    const watch = new SlowFrameDetector(onTooSlow)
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
    expect(watchFrames(...seven, 93, slow)).toBe(0)
    expect(watchFrames(...seven, slow)).toBe(1)
})

test("watches the page's animation frames between start and stop", () => {
    vi.useFakeTimers()
    onTestFinished(() => void vi.useRealTimers())
    vi.stubGlobal("requestAnimationFrame", (render: () => void) => setTimeout(render, slow))
    vi.stubGlobal("cancelAnimationFrame", clearTimeout)
    onTestFinished(() => void vi.unstubAllGlobals())
    const onTooSlow = vi.fn()
    const watch = new SlowFrameDetector(onTooSlow)
    watch.start()
    vi.advanceTimersByTime(1500)
    expect(onTooSlow).not.toHaveBeenCalled()
    vi.advanceTimersByTime(500)
    expect(onTooSlow).toHaveBeenCalled()
    watch.stop()
    expect(vi.getTimerCount()).toBe(0)
})
