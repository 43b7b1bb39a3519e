/*
 * Checks how long feedback stays over the video and what happens when a second request arrives
 * early. Each test sends requests to a fresh jotai store, moves fake timers to one millisecond
 * before the expected end, and then moves them past it.
 */
import { createStore } from "jotai"
import { beforeEach, expect, test, vi } from "vitest"
import { videoCorePausedAtom } from "@/core/state/video-core-ui"
import { overlayFeedbackAtom, showOverlayFeedbackAtom } from "./overlay-feedback"

beforeEach(() => {
    vi.useFakeTimers()
    return () => vi.useRealTimers()
})

test("new feedback replaces the current one and is shown for its full duration", () => {
    const store = createStore()
    store.set(videoCorePausedAtom, false)
    store.set(showOverlayFeedbackAtom, { message: "Skipped Opening" })
    vi.advanceTimersByTime(100)
    store.set(showOverlayFeedbackAtom, { message: "Mode A" })
    // The first timer would have fired at 500 ms, which is 400 ms into this wait. The message
    // survives because the second request cleared that timer.
    vi.advanceTimersByTime(499)
    expect(store.get(overlayFeedbackAtom)).toEqual({ type: "message", message: "Mode A" })
    vi.advanceTimersByTime(1)
    expect(store.get(overlayFeedbackAtom)).toBeNull()
})

test.each([
    { feedback: { message: "Mode A" }, time: 1000 },
    { feedback: { message: "PAUSE", type: "icon" as const }, time: 200 },
    { feedback: { message: "Mode A", duration: 3000 }, time: 3000 },
])("while paused, $feedback is shown for $time ms", ({ feedback, time }) => {
    // Nothing sets `videoCorePausedAtom` here, so the 1000 ms case relies on its initial value.
    const store = createStore()
    store.set(showOverlayFeedbackAtom, feedback)
    vi.advanceTimersByTime(time - 1)
    expect(store.get(overlayFeedbackAtom)).not.toBeNull()
    vi.advanceTimersByTime(1)
    expect(store.get(overlayFeedbackAtom)).toBeNull()
})
