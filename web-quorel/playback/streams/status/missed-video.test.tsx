import { act } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { websocketConnectedAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import {
    endServerStreamAtom,
    NATIVE_PLAYER_INITIAL_STATE,
    nativePlayerStateAtom,
} from "@/player/state/native-player-state"
import type { VideoKind } from "../stream-records"
import { ownPendingVideoAtom, streamRecordsAtom } from "../stream-state"
import { useVideoStart } from "../use-video-start"
import { StreamStateListener } from "./stream-state-listener"

const server = createFakeServer()
const ask = vi.fn(async () => {})
const end = vi.fn()
let startVideo: ReturnType<typeof useVideoStart>
let page: ReturnType<typeof renderWithServerEvents>

function Page() {
    startVideo = useVideoStart()
    return <StreamStateListener />
}

beforeEach(() => {
    vi.useFakeTimers()
    appStore.set(websocketConnectedAtom, true)
    appStore.set(endServerStreamAtom, { end })
    page = renderWithServerEvents(<Page />)
})
afterEach(() => {
    vi.useRealTimers()
    vi.clearAllMocks()
    const { pending } = appStore.get(streamRecordsAtom)
    if (pending) appStore.set(streamRecordsAtom, { type: "over", identity: pending.identity })
    appStore.set(nativePlayerStateAtom, NATIVE_PLAYER_INITIAL_STATE)
    appStore.set(websocketConnectedAtom, false)
})

const pass = (time: number) => act(() => vi.advanceTimersByTimeAsync(time))
const tellFigures = () => page.push("torrentstream-state", { state: "status", data: { seeders: 3 } })

function openPlayer() {
    act(() => appStore.set(streamRecordsAtom, { type: "player-opened" }))
    act(() => appStore.set(nativePlayerStateAtom, (state) => ({ ...state, active: true, loadingState: "Loading..." })))
}

async function startBeforeOutage(kind: VideoKind, opensInOtherPlayer?: boolean) {
    await act(() => startVideo(kind, ask, { opensInOtherPlayer }))
    openPlayer()
    act(() => appStore.set(websocketConnectedAtom, false))
    await pass(60_000)
    act(() => appStore.set(websocketConnectedAtom, true))
}

test("a player waits for its video without a time limit", async () => {
    await act(() => startVideo("file", ask))
    openPlayer()
    await pass(3_600_000)
    expect(appStore.get(ownPendingVideoAtom)).toBeDefined()
    expect(end).not.toHaveBeenCalled()
})

test("gives up on a video after about five minutes if no player waits for it", async () => {
    await act(() => startVideo("file", ask))
    await pass(4 * 60_000)
    expect(appStore.get(ownPendingVideoAtom)).toBeDefined()
    await pass(2 * 60_000)
    expect(appStore.get(ownPendingVideoAtom)).toBeUndefined()
})

test("closes the waiting player if the next stream fails to load, but not if the server rejects the request for it", async () => {
    await act(() => startVideo("torrent", ask))
    openPlayer()
    await act(() => startVideo("torrent", () => Promise.reject(new Error("no such torrent"))))
    await pass(60_000)
    expect(end).not.toHaveBeenCalled()

    await act(() => startVideo("torrent", ask))
    openPlayer()
    await act(() => startVideo("torrent", ask))
    await page.push("torrentstream-state", { state: "loading-failed" })
    await pass(5000)
    expect(end).toHaveBeenCalledOnce()
})

test("restarts a torrent stream that became ready during a connection loss", async () => {
    await startBeforeOutage("torrent")
    await tellFigures()
    // Wait for the component that repeats the request, because its code loads lazily.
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

test.each<[string, VideoKind, boolean]>([
    ["a file", "file", false],
    ["a debrid stream", "debrid", false],
    ["a torrent that may open in another player", "torrent", true],
])(
    "after a connection loss, gives up on %s if no events arrive, and closes the waiting player",
    async (_, kind, opensInOtherPlayer) => {
        await startBeforeOutage(kind, opensInOtherPlayer)
        await pass(29_000)
        expect(appStore.get(ownPendingVideoAtom)).toBeDefined()
        await pass(2000)
        expect(appStore.get(ownPendingVideoAtom)).toBeUndefined()
        expect(end).toHaveBeenCalledOnce()
        expect(ask).toHaveBeenCalledOnce()
    },
)

test("gives up on a video that was requested during a connection loss, and closes its player", async () => {
    act(() => appStore.set(websocketConnectedAtom, false))
    await act(() => startVideo("file", ask))
    openPlayer()
    act(() => appStore.set(websocketConnectedAtom, true))
    await pass(31_000)
    expect(appStore.get(ownPendingVideoAtom)).toBeUndefined()
    expect(end).toHaveBeenCalledOnce()
})
