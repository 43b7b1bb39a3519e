import { afterEach, expect, test, vi } from "vitest"
import { runWhenIdle } from "./run-when-idle"

afterEach(() => {
    vi.unstubAllGlobals()
    vi.useRealTimers()
})

test("waits for the timeout in browsers without requestIdleCallback", () => {
    vi.useFakeTimers()
    vi.stubGlobal("requestIdleCallback", undefined)
    const [callback, cancelled] = [vi.fn(), vi.fn()]
    runWhenIdle(callback, 200)
    runWhenIdle(cancelled, 200)()
    vi.advanceTimersByTime(200)
    expect(callback).toHaveBeenCalledOnce()
    expect(cancelled).not.toHaveBeenCalled()
})
