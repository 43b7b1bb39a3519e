import { act, cleanup, renderHook } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { usePlayNext, usePlayNextUntilPageEnds } from "./use-play-next"
import { usePlayNextOnMount } from "./use-play-next-on-mount"

const onPlay = vi.fn()

beforeEach(() => vi.useFakeTimers())
afterEach(() => {
    cleanup()
    vi.useRealTimers()
    onPlay.mockReset()
})

function request(mediaId: number) {
    const { result } = renderHook(usePlayNext)
    act(() => result.current.setPlayNext(mediaId, () => {}))
}

function openPage(mediaId: number, hasNextEpisode = true) {
    const page = renderHook(() => {
        usePlayNextUntilPageEnds(mediaId)
        usePlayNextOnMount({ mediaId, onPlay }, hasNextEpisode)
    })
    act(() => vi.advanceTimersByTime(1000))
    return page
}

test("a request plays once, on the page of its own anime", () => {
    request(21)
    openPage(34)
    expect(onPlay).not.toHaveBeenCalled()
    openPage(21).unmount()
    openPage(21)
    expect(onPlay).toHaveBeenCalledOnce()
})

test("a request that found nothing to play ends with the page", () => {
    request(21)
    openPage(21, false).unmount()
    openPage(21)
    expect(onPlay).not.toHaveBeenCalled()
})

test("the page that is left doesn't take the request for the next one along", () => {
    const left = openPage(34)
    request(21)
    left.unmount()
    openPage(21)
    expect(onPlay).toHaveBeenCalledOnce()
})
