/*
 * Checks that a failed video can't be started again and that its reason is reported at most once.
 * The helper `play` renders the hook for stream "a" with a mocked `pause`, and the tests then fail
 * it or move on to stream "b".
 */
import { act, renderHook } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { usePlaybackFailure } from "./use-playback-failure"

const stateOf = (id: string, playbackError: string | null = null) => ({
    active: true,
    loadingState: null,
    playbackError,
    playbackInfo: { id },
})

function play() {
    const video = document.createElement("video")
    const pause = vi.spyOn(video, "pause").mockReturnValue()
    const onFailure = vi.fn()
    const { result, rerender } = renderHook((state) => usePlaybackFailure(video, state, onFailure), {
        initialProps: stateOf("a"),
    })
    /** Simulates the start of playback and returns whether the video is paused again immediately. */
    const isHeld = () => {
        // The hook also pauses once at the moment of failure. Clearing the calls leaves only a
        // pause that answers this event.
        pause.mockClear()
        video.dispatchEvent(new Event("play"))
        return pause.mock.calls.length > 0
    }
    // The asynchronous `act` lets a finding that has already resolved take effect before the test
    // goes on.
    const fail = (...finding: Parameters<typeof result.current.fail>) =>
        act(async () => result.current.fail(...finding))
    return { isHeld, fail, onFailure, rerender }
}

test("keeps a failed video paused and reports only the first reason", async () => {
    const { isHeld, fail, onFailure, rerender } = play()
    expect(isHeld()).toBe(false)
    await fail("No picture")
    await fail("Something else")
    expect(isHeld()).toBe(true)
    expect(onFailure.mock.calls).toEqual([["No picture"]])

    rerender(stateOf("b"))
    expect(isHeld()).toBe(false)
    // An error in the state holds the video without any call of `fail`.
    rerender(stateOf("b", "The server says so"))
    expect(isHeld()).toBe(true)
})

test("doesn't report a failure that can be recovered from", async () => {
    const { isHeld, fail, onFailure } = play()
    const help = vi.fn()
    // A function as the finding is called instead of reported, and the failure is cleared.
    await fail(Promise.resolve(help))
    expect(help).toHaveBeenCalledOnce()
    expect([isHeld(), onFailure.mock.calls]).toEqual([false, []])
})

test("doesn't report a failure whose reason is found only after the next video has started", async () => {
    const { isHeld, fail, onFailure, rerender } = play()
    let find = (_reason: string) => {}
    const reason = new Promise<string>((resolve) => {
        find = resolve
    })
    // The reason is still pending, but the video is held already.
    await fail(reason)
    expect(isHeld()).toBe(true)
    rerender(stateOf("b"))
    await act(async () => find("Refused"))
    expect([isHeld(), onFailure.mock.calls]).toEqual([false, []])
})
