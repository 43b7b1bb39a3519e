import { act, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { toast } from "@/core/browser/toast"
import type { TorrentstreamStateMessage } from "@/core/records/torrent-stream"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { clientIdAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { type MpvCoreState, mpvCoreStateAtom } from "@/core/state/mpv-core"
import { videoCoreFullscreenAtom, videoCoreMiniPlayerActiveAtom } from "@/core/state/video-core-ui"
import {
    endServerStreamAtom,
    NATIVE_PLAYER_INITIAL_STATE,
    nativePlayerStateAtom,
} from "@/player/state/native-player-state"
import type { ServerStreamEvent } from "../stream-records"
import { streamRecordsAtom } from "../stream-state"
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
        const { pending } = appStore.get(streamRecordsAtom)
        if (pending) appStore.set(streamRecordsAtom, { type: "over", identity: pending.identity })
        appStore.set(nativePlayerStateAtom, NATIVE_PLAYER_INITIAL_STATE)
        appStore.set(videoCoreMiniPlayerActiveAtom, false)
        changeMpvCore({ active: false, miniPlayer: false, loadingState: null, playbackInfo: null })
    })
    vi.useRealTimers()
})

const STOP_TORRENT = "POST /torrentstream/stop"
const tell = (message: TorrentstreamStateMessage) => page.push("torrentstream-state", message)
async function stopStream() {
    await userEvent.click(screen.getByRole("button", { name: "Stop stream" }))
    await userEvent.click(within(await screen.findByRole("dialog")).getByRole("button", { name: "Stop stream" }))
}

const isPillShown = () => document.querySelector("[data-stream-status-pill]") !== null
const openPlayer = (loadingState: string | null) =>
    act(() => appStore.set(nativePlayerStateAtom, { ...NATIVE_PLAYER_INITIAL_STATE, active: true, loadingState }))
const changeMpvCore = (changes: Partial<MpvCoreState>) =>
    appStore.set(mpvCoreStateAtom, (state) => void Object.assign(state, changes))

test.each<[string, TorrentstreamStateMessage, boolean]>([
    ["becomes ready", { state: "loaded" }, false],
    ["reports its progress", { state: "loading", data: { state: "CHECKING_TORRENT" } }, true],
])("a stream that soon %s doesn't show a loading message first", async (_, next, isShown) => {
    vi.useFakeTimers()
    await tell({ state: "loading" })
    act(() => void vi.advanceTimersByTime(400))
    expect(isPillShown()).toBe(false)
    await tell(next)
    act(() => void vi.advanceTimersByTime(1000))
    expect(isPillShown()).toBe(isShown)
    expect(screen.queryByText("Loading...")).toBeNull()

    await tell({ state: "loading" })
    act(() => void vi.advanceTimersByTime(500))
    expect(screen.getByText("Loading...")).toBeDefined()
})

test.each([
    ["VideoCore", openPlayer, () => appStore.set(videoCoreMiniPlayerActiveAtom, true)],
    [
        "MpvCore",
        (loadingState: string | null) => act(() => changeMpvCore({ active: true, loadingState })),
        () => changeMpvCore({ miniPlayer: true }),
    ],
])("hides the pill while a video plays in %s, and shows it again with the mini-player", async (_, open, shrink) => {
    await tell({
        state: "status",
        data: { seeders: 12, progressPercentage: 3.456, downloadSpeed: "", uploadSpeed: "9 kB/s" },
    })
    expect(screen.getByText("3.5%")).toBeDefined()
    open("Loading...")
    expect(isPillShown()).toBe(true)
    expect(document.querySelector("aside")?.textContent).toBe("3.46%120 B/s9 kB/s")

    open(null)
    expect(isPillShown()).toBe(false)
    act(shrink)
    expect(isPillShown()).toBe(true)
})

test("shows the stream's details in a card until the user clicks elsewhere", async () => {
    const user = userEvent.setup()
    const autoSelectStatus = { mediaTitle: "Lamp", episode: 4, stepDetail: "Comparing torrents..." }
    const candidates = [{ name: "Lamp 04", provider: "Tidewire", status: "analyzing" }]
    await page.push("stream-auto-select-status", { ...autoSelectStatus, active: true, candidates })
    expect(screen.getByRole("status").textContent).toBe("Comparing torrents...")
    await user.click(screen.getByRole("button", { name: "Show more of the stream" }))
    for (const text of ["Lamp", "Episode 4", "Lamp 04", "analyzing"]) screen.getByText(text)

    await page.push("stream-auto-select-status", { ...autoSelectStatus, active: false })
    await tell({ state: "loading", data: { state: "ADDING_TORRENT", torrentBeingLoaded: "Lamp 04" } })
    expect(screen.getByRole("status").textContent).toBe('Adding torrent "Lamp 04"')
    await tell({ state: "status", data: { seeders: 12, progressPercentage: 3.4, downloadSpeed: "2 MB/s" } })
    for (const text of ["Speed: 2 MB/s", "Seeders: 12", "3.4% complete"]) screen.getByText(text)
    expect(screen.queryByText("analyzing")).toBeNull()

    await user.click(document.body)
    expect(screen.queryByText("3.4% complete")).toBeNull()
})

test("can stop one stream after the other, from the pill and from the card", async () => {
    const load = () => tell({ state: "loading", data: { state: "CHECKING_TORRENT" } })
    const countStops = () => server.events.filter((event) => event === STOP_TORRENT).length
    await load()
    await stopStream()
    await waitFor(() => expect(countStops()).toBe(1))
    await tell({ state: "stopped" })
    await load()
    await userEvent.click(screen.getByRole("button", { name: "Show more of the stream" }))
    await stopStream()
    await waitFor(() => expect(countStops()).toBe(2))
    await userEvent.click(document.body)
})

test("shows the stream and the dialog that stops it inside a player that fills the screen", async () => {
    const player = document.body.appendChild(document.createElement("div"))
    Object.assign(document, { fullscreenElement: player })
    onTestFinished(() => {
        Reflect.deleteProperty(document, "fullscreenElement")
        appStore.set(videoCoreFullscreenAtom, false)
        player.remove()
    })
    act(() => appStore.set(videoCoreFullscreenAtom, true))
    await tell({ state: "loading", data: { state: "CHECKING_TORRENT" } })
    await userEvent.click(within(player).getByRole("button", { name: "Stop stream" }))
    await within(player).findByRole("dialog")
})

test("shows a debrid service's error once", async () => {
    const showError = vi.spyOn(toast, "error")
    await page.push("debrid-stream-state", { status: "downloading", message: "Fetching", torrentName: "Lamp" })
    expect(screen.getByText("Fetching")).toBeDefined()
    await page.push("debrid-stream-state", { status: "failed", message: "Refused" })
    expect(isPillShown()).toBe(false)
    expect(showError.mock.calls).toEqual([["Refused"]])
})

test("while a video plays, shows only this page's requests, without a stop button for files", async () => {
    vi.useFakeTimers()
    openPlayer(null)
    await tell({ state: "loading", data: { state: "CHECKING_TORRENT" } })
    expect(isPillShown()).toBe(false)
    const identity = {}
    act(() => appStore.set(streamRecordsAtom, { type: "start", kind: "file", identity, requestedBy: "page" }))
    expect(isPillShown()).toBe(false)
    act(() => void vi.advanceTimersByTime(500))
    expect(screen.getByText("Loading...")).toBeDefined()
    expect(screen.queryByRole("button", { name: "Stop stream" })).toBeNull()
    act(() => appStore.set(streamRecordsAtom, { type: "over", identity }))
    expect(isPillShown()).toBe(false)
})

const CANCEL_DEBRID = 'POST /debrid/stream/cancel {"options":{"removeTorrent":true}}'
const torrentStep: ServerStreamEvent = {
    type: "torrentstream-state",
    payload: { state: "loading", data: { state: "CHECKING_TORRENT" } },
}
const debridStep: ServerStreamEvent = {
    type: "debrid-stream-state",
    payload: { status: "downloading", message: "Fetching" },
}
const choice: ServerStreamEvent = {
    type: "stream-auto-select-status",
    payload: { active: true, stepDetail: "Comparing torrents..." },
}
const figures: ServerStreamEvent = { type: "torrentstream-state", payload: { state: "status", data: {} } }
const waiting = { loadingState: "Loading..." }
const playing = (streamType: string) => ({ playbackInfo: { id: "a", streamType } })

test.each<[string, ServerStreamEvent, object, string[], boolean]>([
    ["a torrent", torrentStep, playing("debrid"), [STOP_TORRENT], false],
    ["a debrid stream", debridStep, playing("torrent"), [CANCEL_DEBRID], false],
    ["the next debrid stream", debridStep, playing("debrid"), [CANCEL_DEBRID], true],
    ["a debrid stream", debridStep, waiting, [CANCEL_DEBRID], true],
    ["another device's torrent selection", choice, playing("localfile"), [STOP_TORRENT, CANCEL_DEBRID], false],
    ["the playing torrent", figures, playing("torrent"), [], true],
    ["a torrent while a file plays", figures, playing("localfile"), [STOP_TORRENT], false],
])("stopping %s (event %j, player state %j) sends %j", async (_, event, player, requests, isPlayerEnded) => {
    const end = vi.fn()
    act(() => {
        appStore.set(endServerStreamAtom, { end })
        appStore.set(clientIdAtom, "client")
        appStore.set(videoCoreMiniPlayerActiveAtom, true)
        appStore.set(nativePlayerStateAtom, { ...NATIVE_PLAYER_INITIAL_STATE, active: true, ...player })
    })
    await page.push(event.type, event.payload)
    await stopStream()
    await waitFor(() => expect(server.events.filter((event) => event.startsWith("POST"))).toEqual(requests))
    expect(end).toHaveBeenCalledTimes(isPlayerEnded ? 1 : 0)
    if (event !== figures) await waitFor(() => expect(isPillShown()).toBe(false))
})

test("stopping the torrent that plays in MpvCore closes the player", async () => {
    const end = vi.fn()
    act(() => {
        appStore.set(endServerStreamAtom, { end })
        appStore.set(clientIdAtom, "client")
        changeMpvCore({ active: true, miniPlayer: true, playbackInfo: { playbackType: "torrent" } })
    })
    await page.push(figures.type, figures.payload)
    await stopStream()
    await waitFor(() => expect(end).toHaveBeenCalledOnce())
})

const loaded: ServerStreamEvent = { type: "torrentstream-state", payload: { state: "loaded" } }
const stopped: ServerStreamEvent = { type: "torrentstream-state", payload: { state: "stopped" } }
const ready: ServerStreamEvent = { type: "debrid-stream-state", payload: { status: "ready" } }

test.each<[string, "torrent" | "debrid", ServerStreamEvent[], string, string[], boolean]>([
    ["closes the player if the torrent has started playing", "torrent", [loaded], "torrent", [], true],
    ["stops a loaded torrent while a file plays", "torrent", [loaded], "localfile", [STOP_TORRENT], false],
    ["closes the player if the debrid stream has started playing", "debrid", [ready], "debrid", [], true],
    ["cancels a ready debrid stream while a file plays", "debrid", [ready], "localfile", [CANCEL_DEBRID], false],
    ["doesn't stop the next torrent", "torrent", [loaded, stopped, torrentStep], "localfile", [], false],
])("confirming the stop dialog %s", async (_, kind, events, streamType, requests, isPlayerEnded) => {
    const user = userEvent.setup()
    const end = vi.fn()
    act(() => {
        appStore.set(endServerStreamAtom, { end })
        appStore.set(clientIdAtom, "client")
        appStore.set(streamRecordsAtom, { type: "start", kind, identity: {}, requestedBy: "page" })
        appStore.set(streamRecordsAtom, { type: "requested" })
    })
    const step = kind === "torrent" ? torrentStep : debridStep
    await page.push(step.type, step.payload)
    await user.click(screen.getByRole("button", { name: "Stop stream" }))
    await screen.findByRole("dialog")
    for (const event of events) await page.push(event.type, event.payload)
    act(() => {
        appStore.set(nativePlayerStateAtom, { ...NATIVE_PLAYER_INITIAL_STATE, active: true, ...playing(streamType) })
        appStore.set(streamRecordsAtom, { type: "video", from: streamType })
    })
    await user.click(within(screen.getByRole("dialog")).getByRole("button", { name: "Stop stream" }))
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    await waitFor(() => expect(server.events.filter((event) => event.startsWith("POST"))).toEqual(requests))
    expect(end).toHaveBeenCalledTimes(isPlayerEnded ? 1 : 0)
})
