import { act, renderHook } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import type { ReactNode } from "react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import type { NativePlayerEvent } from "@/core/records/playback-info"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { clientIdAtom, WebsocketContext } from "@/core/socket/socket-state"
import { videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import { streamRecordsAtom } from "@/playback/streams/stream-state"
import { endServerStreamAtom, nativePlayerStateAtom } from "../state/native-player-state"
import { EventQueue } from "./event-queue"
import { useServerPlayback } from "./use-server-playback"

let socket: FakeWebSocket
let store: ReturnType<typeof createStore>
let inbox: EventQueue<NativePlayerEvent>

beforeEach(() => {
    vi.useFakeTimers()
    FakeWebSocket.install()
    vi.spyOn(console, "info").mockReturnValue()
    socket = new FakeWebSocket("ws://server")
    socket.accept()
    store = createStore()
    store.set(clientIdAtom, "me")
    inbox = new EventQueue()
})

afterEach(() => {
    vi.useRealTimers()
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
})

function openPlayer() {
    const wrapper = ({ children }: { children: ReactNode }) => (
        <Provider store={store}>
            <WebsocketContext value={socket.asSocket()}>{children}</WebsocketContext>
        </Provider>
    )
    return renderHook(() => useServerPlayback(inbox), { wrapper }).result
}

function tell(...events: NativePlayerEvent[]) {
    act(() => {
        for (const event of events) inbox.put(event)
    })
}
const open: NativePlayerEvent = { type: "open-and-await", payload: "Loading the file" }
const watch = (id: string): NativePlayerEvent => ({ type: "watch", payload: { id, streamType: "localfile" } })
const endFromOutside = () => act(() => store.get(endServerStreamAtom)?.end())
const pass = (time: number) => act(() => vi.advanceTimersByTime(time))
const getState = () => store.get(nativePlayerStateAtom)
const isSmall = () => store.get(videoCoreMiniPlayerAtom)

test("reports once that a stream has ended, and closes the player after a delay", () => {
    openPlayer()
    tell(open, watch("a"))
    expect(getState()).toMatchObject({ active: true, loadingState: null, playbackInfo: { id: "a" } })

    endFromOutside()
    expect(getState()).toMatchObject({ active: true, loadingState: "Ending stream...", playbackInfo: null })
    const payload = { id: "a", clientId: "me", playerType: "native", playbackType: "localfile" }
    expect(socket.sent).toEqual([{ type: "videocore", payload: { clientId: "me", type: "video-terminated", payload } }])
    pass(700)
    expect(getState().active).toBe(false)
})

test("the player stays open at full size if another stream opens while the previous one is closing", () => {
    openPlayer()
    tell(open, watch("a"))
    endFromOutside()
    tell(open)
    pass(5000)
    expect(getState()).toMatchObject({ active: true, loadingState: "Loading the file" })
    expect(isSmall()).toBe(false)
})

test("a mini-player stays small for the next stream only if it was already waiting for that stream", () => {
    openPlayer()
    tell(open, watch("a"))
    store.set(videoCoreMiniPlayerAtom, true)
    tell(open, watch("b"))
    expect(isSmall()).toBe(true)
    tell(watch("c"))
    expect(isSmall()).toBe(false)
})

test.each(["Loading the file", ""])(
    "a player that the user shrinks while it loads stays a mini-player, with the loading text %j",
    (payload) => {
        openPlayer()
        tell({ type: "open-and-await", payload })
        expect(isSmall()).toBe(false)
        store.set(videoCoreMiniPlayerAtom, true)
        tell(watch("a"))
        expect(isSmall()).toBe(true)
    },
)

test("if a stream can't be opened, shows the reason and then closes; without a reason, closes immediately", () => {
    openPlayer()
    tell(open, { type: "abort-open", payload: "no such file" })
    pass(2999)
    expect(getState()).toMatchObject({ active: true, playbackError: "no such file" })
    pass(1 + 700)
    expect(getState().active).toBe(false)

    socket.sent.length = 0
    tell(open, { type: "abort-open", payload: "" })
    expect(getState()).toMatchObject({ active: false, playbackError: null })
    expect(socket.sent).toEqual([])
})

test("doesn't open for a file that the user canceled, but opens for the next one", () => {
    openPlayer()
    const identity = {}
    store.set(streamRecordsAtom, { type: "start", kind: "file", identity, requestedBy: "player" })
    store.set(streamRecordsAtom, { type: "requested" })
    store.set(streamRecordsAtom, { type: "cancelled", identity })
    tell(open)
    expect(socket.sent).toMatchObject([{ payload: { type: "video-terminated" } }])
    expect(getState().active).toBe(false)
    tell(open, watch("b"))
    expect(getState()).toMatchObject({ active: true, playbackInfo: { id: "b" } })
})

test("opens at full size for an episode requested from a page, and otherwise keeps its size", () => {
    openPlayer()
    tell(open, watch("a"))
    store.set(videoCoreMiniPlayerAtom, true)
    store.set(streamRecordsAtom, { type: "start", kind: "file", identity: {}, requestedBy: "page" })
    store.set(streamRecordsAtom, { type: "requested" })
    tell(open, watch("b"))
    expect(isSmall()).toBe(false)
    store.set(videoCoreMiniPlayerAtom, true)
    tell(open, watch("c"))
    expect(isSmall()).toBe(true)
})
