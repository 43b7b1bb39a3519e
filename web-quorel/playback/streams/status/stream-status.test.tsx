import { act, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { toast } from "@/core/browser/toast"
import type { TorrentstreamStateMessage } from "@/core/records/torrent-stream"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { clientIdAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { videoCoreMiniPlayerActiveAtom } from "@/core/state/video-core-ui"
import {
    endNativePlaybackAtom,
    NATIVE_PLAYER_INITIAL_STATE,
    nativePlayerStateAtom,
} from "@/player/state/native-player-state"
import { StreamStateListener } from "./stream-state-listener"
import { StreamStatusPill } from "./stream-status-pill"

const server = createFakeServer()
let page: ReturnType<typeof renderWithServerEvents>

beforeEach(() => {
    page = renderWithServerEvents(
        <>
            <StreamStateListener />
            <StreamStatusPill />
            <aside>
                <StreamStatusPill isNativePlayerComponent="control-bar" />
            </aside>
        </>,
    )
})

afterEach(async () => {
    await tell({ state: "stopped" })
    await page.push("debrid-stream-state", { status: "started" })
    act(() => {
        appStore.set(nativePlayerStateAtom, NATIVE_PLAYER_INITIAL_STATE)
        appStore.set(videoCoreMiniPlayerActiveAtom, false)
    })
    vi.useRealTimers()
})

const tell = (message: TorrentstreamStateMessage) => page.push("torrentstream-state", message)
const isPillShown = () => document.querySelector("[data-stream-status-pill]") !== null
const openPlayer = (loadingState: string | null) =>
    act(() => appStore.set(nativePlayerStateAtom, { ...NATIVE_PLAYER_INITIAL_STATE, active: true, loadingState }))

test.each<[string, TorrentstreamStateMessage, boolean]>([
    ["is there", { state: "loaded" }, false],
    ["tells what it does", { state: "loading", data: { state: "CHECKING_TORRENT" } }, true],
])("a stream that soon %s is not announced first", async (_, next, isShown) => {
    vi.useFakeTimers()
    await tell({ state: "loading" })
    act(() => void vi.advanceTimersByTime(400))
    expect(isPillShown()).toBe(false)
    await tell(next)
    act(() => void vi.advanceTimersByTime(1000))
    expect(isPillShown()).toBe(isShown)
    expect(screen.queryByText("Selecting file...")).toBeNull()

    await tell({ state: "loading" })
    act(() => void vi.advanceTimersByTime(500))
    expect(screen.getByText("Selecting file...")).toBeDefined()
})

test("the pill leaves a film that has begun alone, and is back beside the mini-player", async () => {
    await tell({ state: "status", data: { seeders: 12, progressPercentage: 3.456, downloadSpeed: "" } })
    expect(screen.getByText("3.5%")).toBeDefined()
    openPlayer("Loading...")
    expect(isPillShown()).toBe(true)
    expect(document.querySelector("aside")?.textContent).toBe("3.46%120 B/s0 B/s")

    openPlayer(null)
    expect(isPillShown()).toBe(false)
    act(() => appStore.set(videoCoreMiniPlayerActiveAtom, true))
    expect(isPillShown()).toBe(true)
})

test("a debrid service's failure is told once", async () => {
    const showError = vi.spyOn(toast, "error")
    await page.push("debrid-stream-state", { status: "downloading", message: "Fetching", torrentName: "Lamp" })
    expect(screen.getByText("Fetching")).toBeDefined()
    await page.push("debrid-stream-state", { status: "failed", message: "Refused" })
    expect(isPillShown()).toBe(false)
    expect(showError.mock.calls).toEqual([["Refused"]])
})

test("stopping ends the film that is open, else the debrid stream, else the torrent", async () => {
    const user = userEvent.setup()
    const end = vi.fn()
    const stop = async () => {
        await user.click(screen.getByRole("button", { name: "Stop stream" }))
        const dialog = await screen.findByRole("dialog")
        await user.click(within(dialog).getByRole("button", { name: "Stop stream" }))
    }
    const getRequests = () => server.events.filter((event) => event.startsWith("POST"))

    await tell({ state: "status", data: {} })
    await stop()
    await waitFor(() => expect(getRequests()).toEqual(["POST /torrentstream/stop"]))

    await page.push("debrid-stream-state", { status: "downloading" })
    await stop()
    await waitFor(() => expect(getRequests()[1]).toBe('POST /debrid/stream/cancel {"options":{"removeTorrent":true}}'))

    act(() => {
        appStore.set(endNativePlaybackAtom, { end })
        appStore.set(clientIdAtom, "client")
    })
    openPlayer("Loading...")
    await stop()
    expect(end).toHaveBeenCalledOnce()
    expect(getRequests()).toHaveLength(2)
})
