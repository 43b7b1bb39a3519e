/*
 * Stubs the desktop bridge with one that stores listeners in a map, so that the test can fire
 * window events by hand and read the hook's value after each one.
 */
import { act, renderHook } from "@testing-library/react"
import { afterEach, expect, test, vi } from "vitest"
import { trackWindowVisibility } from "@/core/browser/window-visibility"
import { useReducedMotion } from "@/ui/foundation/reduced-motion"

afterEach(() => vi.unstubAllGlobals())

test("prefers reduced motion while the window is hidden or minimized, and when the application starts in the background", async () => {
    const listeners = new Map<string, () => void>()
    vi.stubGlobal("desktopBridge", {
        on: (channel: string, listener: () => void) => listeners.set(channel, listener),
        window: { isVisible: async () => false },
    })
    const { result } = renderHook(useReducedMotion)
    const after = (event: string) => {
        act(() => listeners.get(`window:${event}`)?.())
        return result.current
    }
    expect(result.current).toBe(false)
    // No event fires here: the stub's `isVisible` answers false, and that alone turns the result
    // to true.
    await act(async () => trackWindowVisibility())
    expect(result.current).toBe(true)
    expect(["shown", "minimized", "shown", "hidden", "shown"].map(after)).toEqual([false, true, false, true, false])
})
