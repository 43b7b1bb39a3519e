/*
 * Checks when the sending hook puts messages on the socket, holds them back or drops them. Fake
 * timers stop the clock, so a test can tell what is sent at once from what a timer sends later.
 * Tests render the hook, call its send functions and compare `socket.sent`, with `openSocket`
 * called early or late depending on whether the queue is needed.
 */
import { act, renderHook } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import type { ReactNode } from "react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { FakeWebSocket } from "./fake-websocket"
import { WebsocketContext, websocketConnectedAtom } from "./socket-state"
import { useWebsocketSender } from "./use-websocket-sender"
import type { WebsocketMessage } from "./websocket-message"

let socket: FakeWebSocket
let store: ReturnType<typeof createStore>

beforeEach(() => {
    vi.useFakeTimers()
    FakeWebSocket.install()
    for (const method of ["info", "warn"] as const) vi.spyOn(console, method).mockReturnValue()
    socket = new FakeWebSocket("ws://server")
    store = createStore()
})

afterEach(() => {
    vi.useRealTimers()
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
})

/** The sender without its message types, because tests send arbitrary messages. */
interface AnySender {
    sendMessage: (message: WebsocketMessage) => boolean
    sendPluginMessage: (type: string, payload: unknown, extensionId: string) => true
}

function renderSender() {
    const wrapper = ({ children }: { children: ReactNode }) => (
        <Provider store={store}>
            <WebsocketContext value={socket.asSocket()}>{children}</WebsocketContext>
        </Provider>
    )
    const { result, rerender, unmount } = renderHook(useWebsocketSender, { wrapper })
    // The functions come from the first render and are not refreshed, so tests that rerender with
    // another socket or unmount also check that these early functions keep working.
    return { ...(result.current as AnySender), rerender, unmount }
}

/**
 * Sets both signs of an open connection: the fake socket's own state and the atom, which
 * `ServerConnection` sets in its open handler. `act` lets React finish any rerender that the atom
 * causes.
 */
function openSocket() {
    socket.accept()
    act(() => store.set(websocketConnectedAtom, true))
}

const getSentTypes = () => socket.sent.map(({ type }) => type)

test("queues up to 500 messages while the socket is closed, and sends them in order once it opens", () => {
    const { sendMessage } = renderSender()
    const types = Array.from({ length: 501 }, (_, index) => `message-${index}`)
    // `some` stops at the first true, so false also shows that all 501 calls were made. Messages 0
    // to 499 fill the queue and message 500 is dropped.
    expect(types.some((type) => sendMessage({ type }))).toBe(false)
    expect(console.warn).toHaveBeenCalledExactlyOnceWith(
        "[WebsocketSender] Message queue full (500), dropping message of type message-500",
    )

    vi.advanceTimersByTime(60_000)
    openSocket()
    vi.advanceTimersByTime(100)
    expect(getSentTypes()).toEqual(types.slice(0, 500))
})

test("sends queued messages before a new one, even on another socket", () => {
    const { sendMessage, rerender } = renderSender()
    sendMessage({ type: "first" })
    sendMessage({ type: "second" })
    socket = new FakeWebSocket("ws://server")
    rerender()
    openSocket()
    // No time passes between opening and this call, so the two waiting messages must go out
    // without the help of a timer.
    expect(sendMessage({ type: "third" })).toBe(true)
    expect(getSentTypes()).toEqual(["first", "second", "third"])
    vi.advanceTimersByTime(10_000)
    expect(getSentTypes()).toHaveLength(3)
})

test("a message that can't be sent doesn't block others", () => {
    openSocket()
    const { sendMessage } = renderSender()
    expect(sendMessage({ type: "endless", payload: 1n })).toBe(false)
    expect(sendMessage({ type: "sound" })).toBe(true)
    expect(getSentTypes()).toEqual(["sound"])
})

test("sends plugin events of a burst in batches of up to 20, without duplicates", () => {
    openSocket()
    const { sendPluginMessage } = renderSender()
    const event = (payload: unknown) => ({ type: "tray:click", payload, extensionId: "notes" })
    const send = (payload: unknown) => sendPluginMessage("tray:click", payload, "notes")
    const batchOf = (...payloads: unknown[]) => ({
        type: "plugin",
        payload: { type: "client:batch-events", extensionId: "", payload: { events: payloads.map(event) } },
    })

    // Three equal but separate objects end up as one event, so duplicates are found by content,
    // not identity.
    for (const payload of [{ a: 1 }, { a: 1 }, { a: 1 }]) expect(send(payload)).toBe(true)
    expect(socket.sent).toEqual([])
    vi.advanceTimersByTime(10)
    // A lone event goes out without the batch wrapper. `splice(0)` also empties `sent`, so the
    // next check sees only newer frames.
    expect(socket.sent.splice(0)).toEqual([{ type: "plugin", payload: event({ a: 1 }) }])

    for (const payload of ["b", "a", "b"]) send(payload)
    vi.advanceTimersByTime(10)
    expect(socket.sent.splice(0)).toEqual([batchOf("b", "a")])

    const burst = Array.from({ length: 21 }, (_, index) => index)
    for (const payload of burst) send(payload)
    // Payload 19 is the twentieth event and fills the batch, which goes out before the clock
    // moves. Payload 20 waits for the timer and is sent alone.
    expect(socket.sent.splice(0)).toEqual([batchOf(...burst.slice(0, 20))])
    vi.advanceTimersByTime(10)
    expect(socket.sent).toEqual([{ type: "plugin", payload: event(20) }])
})

test("drops a plugin event that can't be serialized as JSON, and sends the others", () => {
    vi.spyOn(console, "error").mockReturnValue()
    openSocket()
    const { sendPluginMessage } = renderSender()
    const endless: Record<string, unknown> = {}
    endless.self = endless
    for (const payload of [1, endless, 2]) sendPluginMessage("tray:click", payload, "notes")
    vi.advanceTimersByTime(10)
    sendPluginMessage("tray:click", 3, "notes")
    vi.advanceTimersByTime(10)
    // `toMatchObject` ignores extra properties but compares array lengths, so the first batch
    // holds exactly 1 and 2.
    expect(socket.sent).toMatchObject([
        { payload: { payload: { events: [{ payload: 1 }, { payload: 2 }] } } },
        { payload: { payload: 3 } },
    ])
})

test("sends an unmounting component's last events if the socket is open, and leaves no timers running", () => {
    openSocket()
    const { sendMessage, sendPluginMessage, unmount } = renderSender()
    sendPluginMessage("tray:close", {}, "notes")
    // The clock hasn't moved since the event was passed in, so unmounting must send it without
    // waiting for the batch timer.
    unmount()
    sendMessage({ type: "goodbye" })
    expect(getSentTypes()).toEqual(["plugin", "goodbye"])

    socket.drop()
    // With the component unmounted and the socket gone, this call must not start a timer that
    // nothing would clear.
    sendMessage({ type: "too late" })
    expect(vi.getTimerCount()).toBe(0)
})
