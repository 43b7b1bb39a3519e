import { act } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { websocketConnectedAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import {
    endNativePlaybackAtom,
    NATIVE_PLAYER_INITIAL_STATE,
    nativePlayerStateAtom,
} from "@/player/state/native-player-state"
import type { FilmKind } from "../stream-records"
import { ownComingFilmAtom, streamRecordsAtom } from "../stream-state"
import { useFilmStart } from "../use-film-start"
import { StreamStateListener } from "./stream-state-listener"

const server = createFakeServer()
const ask = vi.fn(async () => {})
const end = vi.fn()
let startFilm: ReturnType<typeof useFilmStart>
let page: ReturnType<typeof renderWithServerEvents>

function Page() {
    startFilm = useFilmStart()
    return <StreamStateListener />
}

beforeEach(() => {
    vi.useFakeTimers()
    appStore.set(websocketConnectedAtom, true)
    appStore.set(endNativePlaybackAtom, { end })
    page = renderWithServerEvents(<Page />)
})
afterEach(() => {
    vi.useRealTimers()
    vi.clearAllMocks()
    const { coming } = appStore.get(streamRecordsAtom)
    if (coming) appStore.set(streamRecordsAtom, { type: "over", origin: coming.origin })
    appStore.set(nativePlayerStateAtom, NATIVE_PLAYER_INITIAL_STATE)
    appStore.set(websocketConnectedAtom, false)
})

const pass = (time: number) => act(() => vi.advanceTimersByTimeAsync(time))
const tellFigures = () => page.push("torrentstream-state", { state: "status", data: { seeders: 3 } })

function openPlayer() {
    act(() => appStore.set(streamRecordsAtom, { type: "player-opened" }))
    act(() => appStore.set(nativePlayerStateAtom, (state) => ({ ...state, active: true, loadingState: "Loading..." })))
}

async function startBeforeOutage(kind: FilmKind, canLeave?: boolean) {
    await act(() => startFilm(kind, ask, { canLeave }))
    openPlayer()
    act(() => appStore.set(websocketConnectedAtom, false))
    await pass(60_000)
    act(() => appStore.set(websocketConnectedAtom, true))
}

test("a player waits for its film however long that takes", async () => {
    await act(() => startFilm("file", ask))
    openPlayer()
    await pass(3_600_000)
    expect(appStore.get(ownComingFilmAtom)).toBeDefined()
    expect(end).not.toHaveBeenCalled()
})

test("a film that no player waits for is forgotten after some minutes", async () => {
    await act(() => startFilm("file", ask))
    await pass(4 * 60_000)
    expect(appStore.get(ownComingFilmAtom)).toBeDefined()
    await pass(2 * 60_000)
    expect(appStore.get(ownComingFilmAtom)).toBeUndefined()
})

test("a player closes when its stream has ended for one that fails, but not for one that was refused", async () => {
    await act(() => startFilm("torrent", ask))
    openPlayer()
    await act(() => startFilm("torrent", () => Promise.reject(new Error("no such torrent"))))
    await pass(60_000)
    expect(end).not.toHaveBeenCalled()

    await act(() => startFilm("torrent", ask))
    openPlayer()
    await act(() => startFilm("torrent", ask))
    await page.push("torrentstream-state", { state: "loading-failed" })
    await pass(5000)
    expect(end).toHaveBeenCalledOnce()
})

test("a torrent that came during an outage is stopped and asked for once more", async () => {
    await startBeforeOutage("torrent")
    await tellFigures()
    // It loads only then.
    await act(() => vi.dynamicImportSettled())
    await pass(3000)
    expect(ask).toHaveBeenCalledOnce()
    await pass(2000)
    expect(server.events).toContain("POST /torrentstream/stop")
    expect(ask).toHaveBeenCalledTimes(2)
    await tellFigures()
    await pass(10_000)
    expect(ask).toHaveBeenCalledTimes(2)
})

test.each<[string, FilmKind, boolean]>([
    ["a file", "file", false],
    ["a debrid stream", "debrid", false],
    ["a torrent for a desktop player", "torrent", true],
])("%s of which nothing is heard after an outage is let go of, with its player", async (_, kind, canLeave) => {
    await startBeforeOutage(kind, canLeave)
    await pass(29_000)
    expect(appStore.get(ownComingFilmAtom)).toBeDefined()
    await pass(2000)
    expect(appStore.get(ownComingFilmAtom)).toBeUndefined()
    expect(end).toHaveBeenCalledOnce()
    expect(ask).toHaveBeenCalledOnce()
})

test("so is a film that was asked for during an outage", async () => {
    act(() => appStore.set(websocketConnectedAtom, false))
    await act(() => startFilm("file", ask))
    openPlayer()
    act(() => appStore.set(websocketConnectedAtom, true))
    await pass(31_000)
    expect(appStore.get(ownComingFilmAtom)).toBeUndefined()
    expect(end).toHaveBeenCalledOnce()
})
