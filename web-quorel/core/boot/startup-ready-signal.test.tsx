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

test("the second animation frame reports the first frame, once", async () => {
    await openPage()
    vi.advanceTimersToNextFrame()
    expect(ready).not.toHaveBeenCalled()
    vi.advanceTimersToNextFrame()
    expect(ready).toHaveBeenCalledOnce()
    vi.advanceTimersByTime(1000)
    expect(ready).toHaveBeenCalledOnce()
})

test("a window without frames reports after half a second", async () => {
    vi.stubGlobal("requestAnimationFrame", () => 1)
    await openPage()
    vi.advanceTimersByTime(499)
    expect(ready).not.toHaveBeenCalled()
    vi.advanceTimersByTime(1)
    expect(ready).toHaveBeenCalledOnce()
})

test("the crash window and a page that is gone report nothing", async () => {
    const { unmount } = await openPage()
    unmount()
    history.replaceState(null, "", "/splashscreen/crash")
    await openPage()
    vi.advanceTimersByTime(1000)
    expect(ready).not.toHaveBeenCalled()
})
