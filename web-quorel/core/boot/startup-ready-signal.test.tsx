import { renderHook } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"

const ready = vi.fn()

beforeEach(() => {
    vi.resetModules()
    vi.useFakeTimers()
    vi.stubGlobal("desktopBridge", { startup: { ready } })
})

afterEach(() => {
    vi.useRealTimers()
    vi.unstubAllGlobals()
    ready.mockClear()
    history.replaceState(null, "", "/")
})

async function openPage() {
    const { useStartupReadySignal } = await import("./startup-ready-signal")
    return renderHook(() => useStartupReadySignal())
}

test("reports the first frame once, in the second animation frame", async () => {
    await openPage()
    vi.advanceTimersToNextFrame()
    expect(ready).not.toHaveBeenCalled()
    vi.advanceTimersToNextFrame()
    expect(ready).toHaveBeenCalledOnce()
    vi.advanceTimersByTime(1000)
    expect(ready).toHaveBeenCalledOnce()
})

test("reports after half a second if the window gets no animation frames", async () => {
    vi.stubGlobal("requestAnimationFrame", () => 1)
    await openPage()
    vi.advanceTimersByTime(499)
    expect(ready).not.toHaveBeenCalled()
    vi.advanceTimersByTime(1)
    expect(ready).toHaveBeenCalledOnce()
})

test("reports nothing in the crash window or after unmounting", async () => {
    const { unmount } = await openPage()
    unmount()
    history.replaceState(null, "", "/splashscreen/crash")
    await openPage()
    vi.advanceTimersByTime(1000)
    expect(ready).not.toHaveBeenCalled()
})
