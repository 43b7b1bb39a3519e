import { act, waitFor } from "@testing-library/react"
import { afterEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { appStore } from "@/core/state/app-store"
import type { VideoKind } from "./stream-records"
import { streamRecordsAtom } from "./stream-state"
import { useEndPendingVideo } from "./use-end-streams"
import { useVideoStart } from "./use-video-start"

const server = createFakeServer()
let answers: Record<string, () => void> = {}

afterEach(() => {
    endComing()
    answers = {}
    vi.useRealTimers()
})

/** Returns a function that requests a video. The request stays pending until `answer(name)` is called. */
function setUp() {
    const startVideo = server.render(useVideoStart).current
    return (kind: VideoKind, name: string) =>
        act(async () => {
            void startVideo(kind, () => {
                server.events.push(name)
                return new Promise<void>((resolve) => {
                    answers[name] = resolve
                })
            })
        })
}

const answer = (name: string) => act(async () => answers[name]?.())
const getPending = () => appStore.get(streamRecordsAtom).pending
function endComing() {
    const pending = getPending()
    if (pending) appStore.set(streamRecordsAtom, { type: "over", identity: pending.identity })
}

test("requests only the last of several waiting files, after the pending request is answered", async () => {
    const start = setUp()
    for (const name of ["5", "6", "7"]) await start("file", name)
    expect(server.events).toEqual(["5"])
    await answer("5")
    expect(server.events).toEqual(["5", "7"])
    expect(getPending()?.phase).toBe("requested")
    await answer("7")
    expect(getPending()?.phase).toBe("ready")
})

test("stops a stream of another kind before requesting a video, but lets the server replace one of the same kind", async () => {
    const start = setUp()
    await start("torrent", "torrent 1")
    await start("torrent", "torrent 2")
    await start("debrid", "debrid")
    await waitFor(() =>
        expect(server.events).toEqual([
            "torrent 1",
            "torrent 2",
            "POST /torrentstream/stop",
            "success: Stream stopped",
            "debrid",
        ]),
    )
})

const countStops = () => server.events.filter((event) => event.startsWith("POST /debrid/stream/cancel")).length

async function stopComing() {
    const endPendingVideo = server.render(useEndPendingVideo).current
    const pending = getPending()
    if (pending) await act(async () => void endPendingVideo(pending))
}

test("stops a stream again if the server started it after the first stop", async () => {
    const start = setUp()
    await start("debrid", "debrid")
    await stopComing()
    await waitFor(() => expect(countStops()).toBe(1))
    expect(getPending()?.phase).toBe("cancelled")
    await answer("debrid")
    await waitFor(() => expect(getPending()).toBeUndefined())
    expect(countStops()).toBe(2)
    expect(server.events.filter((event) => event === "success: Stream cancelled")).toHaveLength(1)
})

test("doesn't stop a stream again if the user has requested the next one", async () => {
    const start = setUp()
    await start("debrid", "debrid")
    await stopComing()
    await start("debrid", "next")
    await waitFor(() => expect(server.events.at(-1)).toBe("next"))
    expect(countStops()).toBe(1)
    await answer("debrid")
    await answer("next")
    expect(countStops()).toBe(1)
})

test("keeps showing another device's stream if the server fails to stop it", async () => {
    vi.useFakeTimers()
    const payload = { state: "loading", data: { state: "CHECKING_TORRENT" } } as const
    appStore.set(streamRecordsAtom, { type: "torrentstream-state", payload })
    server.refused.add("POST /torrentstream/stop")
    await stopComing()
    await act(() => vi.advanceTimersByTimeAsync(60_000))
    expect(server.events).toContain("POST /torrentstream/stop")
    expect(getPending()).toBeDefined()
})

test("doesn't wait any longer for a video that the server refuses to play", async () => {
    const startVideo = server.render(useVideoStart).current
    await act(() => startVideo("file", () => Promise.reject(new Error("refused"))))
    expect(server.events).toEqual([])
    expect(getPending()).toBeUndefined()
})

test("never requests a video that was stopped while it waited", async () => {
    const start = setUp()
    await start("file", "file")
    await start("torrent", "torrent")
    endComing()
    await answer("file")
    expect(server.events).toEqual(["file"])
})

test("requesting a video doesn't stop another device's stream", async () => {
    const start = setUp()
    appStore.set(streamRecordsAtom, {
        type: "torrentstream-state",
        payload: { state: "loading", data: { state: "CHECKING_TORRENT" } },
    })
    await start("debrid", "debrid")
    expect(server.events).toEqual(["debrid"])
})

test("an unanswered file request delays the next video only for a limited time", async () => {
    vi.useFakeTimers()
    const start = setUp()
    await start("file", "broken")
    await act(() => vi.advanceTimersByTimeAsync(5000))
    await start("file", "next")
    await act(() => vi.advanceTimersByTimeAsync(14_000))
    expect(server.events).toEqual(["broken"])
    await act(() => vi.advanceTimersByTimeAsync(1000))
    expect(server.events).toEqual(["broken", "next"])
    await answer("next")
})
