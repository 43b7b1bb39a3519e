/*
 * Checks that the listening hooks pass a frame's payload to the right callback and ignore the
 * rest. The hooks are rendered inside `wrapper`, which supplies the shared `store` and the fake
 * `socket` through context; both are made anew before each test. A test then pushes frames into
 * the socket and compares what the callbacks heard. Delivery needs no waiting, so the expectations
 * follow the pushes directly.
 */
import { renderHook } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import type { ReactNode } from "react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import type { ServerStatus } from "../records/server-status"
import { serverAuthTokenAtom } from "../state/server-auth-token"
import { serverStatusAtom } from "../state/server-status"
import { FakeWebSocket } from "./fake-websocket"
import { readNothing, readRecord, readText } from "./plugin-event-reader"
import { WebsocketContext } from "./socket-state"
import { useWebsocketMessageListener, useWebsocketPluginMessageListener } from "./use-websocket-listener"

let socket: FakeWebSocket
let store: ReturnType<typeof createStore>

beforeEach(() => {
    socket = new FakeWebSocket("ws://server")
    store = createStore()
    for (const method of ["warn", "error"] as const) vi.spyOn(console, method).mockReturnValue()
})

afterEach(() => {
    vi.restoreAllMocks()
})

/**
 * Reads `socket` during rendering, so a test can reassign the variable and rerender to move the
 * hook to another socket.
 */
function wrapper({ children }: { children: ReactNode }) {
    return (
        <Provider store={store}>
            <WebsocketContext value={socket.asSocket()}>{children}</WebsocketContext>
        </Provider>
    )
}

test("calls the latest callback, only for messages of its type and from the current socket", () => {
    const heard: unknown[] = []
    const { rerender, unmount } = renderHook(
        ({ name }) =>
            useWebsocketMessageListener({ type: "scan-progress", onMessage: (payload) => heard.push([name, payload]) }),
        { wrapper, initialProps: { name: "old" } },
    )
    socket.push({ type: "scan-progress", payload: 1 })
    socket.push({ type: "scan-ended", payload: 2 })
    // `parseFrame` throws on this text. The listener catches the error, so it is logged once
    // instead of escaping to the socket.
    socket.pushText("no JSON")
    expect(console.error).toHaveBeenCalledExactlyOnceWith("[Websocket] Error parsing message", expect.any(SyntaxError))

    const replaced = socket
    // The socket and the new `onMessage` closure are both effect dependencies, so the rerender
    // removes the old listener and adds one here. That is why 3 goes unheard and 4 arrives under
    // the name "new".
    socket = new FakeWebSocket("ws://server")
    rerender({ name: "new" })
    replaced.push({ type: "scan-progress", payload: 3 })
    socket.push({ type: "scan-progress", payload: 4 })
    unmount()
    socket.push({ type: "scan-progress", payload: 5 })
    expect(heard).toEqual([
        ["old", 1],
        ["new", 4],
    ])
})

// The first row differs from `isBlockedAtom`: without a status, the hook finds no
// `serverHasPassword` and lets messages through. Only a known password with no token holds them
// back.
test.each<{ status: ServerStatus | undefined; token?: string; isHeard: boolean }>([
    { status: undefined, isHeard: true },
    { status: { serverHasPassword: false }, isHeard: true },
    { status: { serverHasPassword: true }, isHeard: false },
    { status: { serverHasPassword: true }, token: "digest", isHeard: true },
])(
    "with status $status and token $token, non-plugin listeners receive messages: $isHeard",
    ({ status, token, isHeard }) => {
        store.set(serverStatusAtom, status)
        store.set(serverAuthTokenAtom, token)
        const onMessage = vi.fn()
        const onPluginMessage = vi.fn()
        renderHook(
            () => {
                useWebsocketMessageListener({ type: "plugin", onMessage })
                useWebsocketPluginMessageListener({
                    type: "screen:reload",
                    read: readNothing,
                    onMessage: onPluginMessage,
                })
            },
            { wrapper },
        )
        socket.push({ type: "plugin", payload: { type: "screen:reload", extensionId: "notes" } })
        expect(onMessage).toHaveBeenCalledTimes(isHeard ? 1 : 0)
        // The plugin hook reads neither status nor token, so its callback runs once in every row.
        expect(onPluginMessage).toHaveBeenCalledOnce()
    },
)

test.each([
    { extensionId: undefined, expected: ["notes 1", "notes 2", "clock 4"] },
    { extensionId: "", expected: ["notes 1", "notes 2", "clock 4"] },
    { extensionId: "clock", expected: ["clock 4"] },
])(
    "a plugin listener for extension $extensionId receives $expected, even if other events in the frame are unreadable",
    ({ extensionId, expected }) => {
        const heard: string[] = []
        renderHook(
            () =>
                useWebsocketPluginMessageListener({
                    type: "marketplace:set-url",
                    read: readRecord({ url: readText }),
                    extensionId,
                    onMessage: ({ url }, id) => heard.push(`${id} ${url}`),
                }),
            { wrapper },
        )
        const set = (extensionId: string, url: unknown) => ({
            type: "marketplace:set-url",
            extensionId,
            payload: url && { url },
        })
        // Of these five, only 2 and 4 can be heard. The null entry, the null payload and the type
        // "a" yield nothing, yet they must not end the loop before 4 is reached.
        const events = [null, set("notes", 2), set("clock", null), { ...set("clock", 3), type: "a" }, set("clock", 4)]
        socket.push({ type: "plugin", payload: set("notes", 1) })
        socket.push({ type: "plugin", payload: { type: "plugin:batch-events", extensionId: "", payload: { events } } })
        // Here the plugin event's type is the type of the frame itself, which should be "plugin",
        // so 5 is missing from each expected list.
        socket.push({ type: "marketplace:set-url", payload: set("clock", 5) })
        expect(heard).toEqual(expected)
    },
)
