/*
 * Runs the state sync and the stall watchdog together on one video element, with a fresh atom
 * store and fake timers. The element's state is overridden by hand. The sync turns it into the
 * buffering and paused atoms, either on mount or when a dispatched event makes it read again, and
 * the watchdog follows those atoms. The tests then read the buffering atom or move the clock and
 * look at the callback.
 */
import { act, renderHook } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { videoCoreBufferingAtom } from "@/core/state/video-core-ui"
import { useStallWatchdog } from "./use-stall-watchdog"
import { useVideoElementStateSync } from "./use-video-element-state-sync"

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const NOTHING = 0
const ENOUGH = 4
// The test environment lacks this constant.
Object.assign(HTMLMediaElement, { HAVE_FUTURE_DATA: 3 })

/**
 * Mounts both hooks on a video in the given state. The state must be in place before the mount,
 * because the sync reads the element as soon as its effect runs.
 */
function open(state: { paused: boolean; hasPlayed: boolean; readyState: number }) {
    const video = document.createElement("video")
    // Without a second argument, `tell` repeats the opening state. The properties have to be
    // configurable, because a later call defines them again.
    const tell = (event: string, { paused, hasPlayed, readyState } = state) => {
        const played = { length: hasPlayed ? 1 : 0 }
        for (const [name, value] of Object.entries({ paused, played, readyState })) {
            Object.defineProperty(video, name, { value, configurable: true })
        }
        act(() => void video.dispatchEvent(new Event(event)))
    }
    // No hook listens yet, so this only puts the state on the element.
    tell("loadstart")
    const store = createStore()
    const onStalled = vi.fn()
    renderHook(
        () => {
            useVideoElementStateSync(video, "a")
            useStallWatchdog({ video, playbackId: "a", streamUrl: "/a", onStalled })
        },
        { wrapper: ({ children }) => <Provider store={store}>{children}</Provider> },
    )
    return { video, tell, onStalled, isWaiting: () => store.get(videoCoreBufferingAtom) }
}

test.each([
    { what: "that hasn't started and has no data", paused: true, hasPlayed: false, readyState: NOTHING, waits: true },
    { what: "that hasn't started but has data", paused: true, hasPlayed: false, readyState: ENOUGH, waits: false },
    { what: "that plays but has run out of data", paused: false, hasPlayed: true, readyState: NOTHING, waits: true },
    { what: "that is paused and has no data", paused: true, hasPlayed: true, readyState: NOTHING, waits: false },
    { what: "that plays and still has data", paused: false, hasPlayed: true, readyState: ENOUGH, waits: false },
])("a video $what is buffering: $waits", ({ waits, ...state }) => {
    const { tell, isWaiting } = open(state)
    tell("stalled")
    expect(isWaiting()).toBe(waits)
})

test("reports a video without data as stalled, but not while it is paused", () => {
    const state = { paused: true, hasPlayed: false, readyState: NOTHING }
    const { tell, onStalled } = open(state)
    act(() => vi.advanceTimersByTime(60_000))
    expect(onStalled).not.toHaveBeenCalled()

    // The video already counts as buffering, since nothing has played and 0 is below 3. Only the
    // paused atom changes here, and that starts the watchdog's timer.
    tell("play", { ...state, paused: false })
    act(() => vi.advanceTimersByTime(60_000))
    // The 60 seconds would fit five waits of 12 seconds, but the timer isn't restarted after a
    // report.
    expect(onStalled).toHaveBeenCalledExactlyOnceWith("Playback stalled while buffering")
})

test("waits again after a seek, and then reports a stall at the new position", () => {
    const state = { paused: false, hasPlayed: true, readyState: NOTHING }
    const { video, onStalled } = open(state)
    // The first timer ends at 12 s, finds the position moved from 0 to 300, and starts over. At 18
    // s nothing is reported yet. The second timer ends at 24 s, within the last step, which
    // reaches 30 s.
    act(() => vi.advanceTimersByTime(6_000))
    video.currentTime = 300
    act(() => vi.advanceTimersByTime(12_000))
    expect(onStalled).not.toHaveBeenCalled()
    act(() => vi.advanceTimersByTime(12_000))
    expect(onStalled).toHaveBeenCalledOnce()
})
