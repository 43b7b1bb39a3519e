import { act, cleanup, renderHook } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { usePlayNextUntilPageEnds } from "./use-play-next"
import { usePlayNextEpisode } from "./use-play-next-episode"
import { usePlayNextOnMount } from "./use-play-next-on-mount"

const router = vi.hoisted(() => ({ push: vi.fn() }))
vi.mock("@/core/navigation/router", () => ({ useRouter: () => router }))

const onPlay = vi.fn()

beforeEach(() => vi.useFakeTimers())
afterEach(() => {
    cleanup()
    vi.useRealTimers()
    onPlay.mockReset()
})

function request(mediaId: number) {
    const { result } = renderHook(usePlayNextEpisode)
    act(() => result.current(mediaId))
    expect(router.push).toHaveBeenLastCalledWith(`/entry?id=${mediaId}`)
}

function openPage(mediaId: number, hasNextEpisode = true) {
    const page = renderHook(() => {
        usePlayNextUntilPageEnds(mediaId)
        usePlayNextOnMount({ mediaId, onPlay }, hasNextEpisode)
    })
    act(() => vi.advanceTimersByTime(1000))
    return page
}

test("plays the next episode once, and only on the requested anime's page", () => {
    request(21)
    openPage(34)
    expect(onPlay).not.toHaveBeenCalled()
    openPage(21).unmount()
    openPage(21)
    expect(onPlay).toHaveBeenCalledOnce()
})

test("discards the request if the page closes before anything could be played", () => {
    request(21)
    openPage(21, false).unmount()
    openPage(21)
    expect(onPlay).not.toHaveBeenCalled()
})

test("keeps the request when another anime's page closes", () => {
    const left = openPage(34)
    request(21)
    left.unmount()
    openPage(21)
    expect(onPlay).toHaveBeenCalledOnce()
})
