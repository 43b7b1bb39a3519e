import { act, waitFor } from "@testing-library/react"
import { afterEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { appStore } from "@/core/state/app-store"
import type { FilmKind } from "./stream-records"
import { streamRecordsAtom } from "./stream-state"
import { useEndComingFilm } from "./use-end-streams"
import { useFilmStart } from "./use-film-start"

const server = createFakeServer()
let answers: Record<string, () => void> = {}

afterEach(() => {
    endComing()
    answers = {}
    vi.useRealTimers()
})

/** Each film is asked for under a name, by which it is answered, too. */
function setUp() {
    const startFilm = server.render(useFilmStart).current
    return (kind: FilmKind, name: string) =>
        act(async () => {
            void startFilm(kind, () => {
                server.events.push(name)
                return new Promise<void>((resolve) => {
                    answers[name] = resolve
                })
            })
        })
}

const answer = (name: string) => act(async () => answers[name]?.())
const getComing = () => appStore.get(streamRecordsAtom).coming
function endComing() {
    const coming = getComing()
    if (coming) appStore.set(streamRecordsAtom, { type: "over", origin: coming.origin })
}

test("of several files the last is asked for once the one before is answered", async () => {
    const start = setUp()
    for (const name of ["5", "6", "7"]) await start("file", name)
    expect(server.events).toEqual(["5"])
    await answer("5")
    expect(server.events).toEqual(["5", "7"])
    expect(getComing()?.phase).toBe("asked")
    await answer("7")
    expect(getComing()?.phase).toBe("ready")
})

test("a film waits until the stream of another kind is stopped, one of its own is replaced by the server", async () => {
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
    const endComingFilm = server.render(useEndComingFilm).current
    const coming = getComing()
    if (coming) await act(async () => void endComingFilm(coming))
}

test("what the server begins with only after it was told to stop is stopped once more", async () => {
    const start = setUp()
    await start("debrid", "debrid")
    await stopComing()
    await waitFor(() => expect(countStops()).toBe(1))
    expect(getComing()?.phase).toBe("refused")
    await answer("debrid")
    await waitFor(() => expect(getComing()).toBeUndefined())
    expect(countStops()).toBe(2)
    expect(server.events.filter((event) => event === "success: Stream cancelled")).toHaveLength(1)
})

test("a request to stop ends no film that is chosen after it", async () => {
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

test("another device's stream that the server doesn't stop is still shown", async () => {
    vi.useFakeTimers()
    const payload = { state: "loading", data: { state: "CHECKING_TORRENT" } } as const
    appStore.set(streamRecordsAtom, { type: "torrentstream-state", payload })
    server.refused.add("POST /torrentstream/stop")
    await stopComing()
    await act(() => vi.advanceTimersByTimeAsync(60_000))
    expect(server.events).toContain("POST /torrentstream/stop")
    expect(getComing()).toBeDefined()
})

test("what is stopped before its turn is never asked for", async () => {
    const start = setUp()
    await start("file", "file")
    await start("torrent", "torrent")
    endComing()
    await answer("file")
    expect(server.events).toEqual(["file"])
})

test("another device's stream is left alone", async () => {
    const start = setUp()
    appStore.set(streamRecordsAtom, {
        type: "torrentstream-state",
        payload: { state: "loading", data: { state: "CHECKING_TORRENT" } },
    })
    await start("debrid", "debrid")
    expect(server.events).toEqual(["debrid"])
})

test("a file that never opens holds back the next film, but not for good", async () => {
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
