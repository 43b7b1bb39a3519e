import { renderHook } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import type { ReactNode } from "react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import type { ServerStatus } from "../records/server-status"
import { serverAuthTokenAtom } from "../state/server-auth-token"
import { serverStatusAtom } from "../state/server-status"
import { FakeWebSocket } from "./fake-websocket"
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

function wrapper({ children }: { children: ReactNode }) {
    return (
        <Provider store={store}>
            <WebsocketContext value={socket.asSocket()}>{children}</WebsocketContext>
        </Provider>
    )
}

test("a listener hears its type only, by its newest callback, from the socket in use", () => {
    const heard: unknown[] = []
    const { rerender, unmount } = renderHook(
        ({ name }) =>
            useWebsocketMessageListener({ type: "scan-progress", onMessage: (payload) => heard.push([name, payload]) }),
        { wrapper, initialProps: { name: "old" } },
    )
    socket.push({ type: "scan-progress", payload: 1 })
    socket.push({ type: "scan-ended", payload: 2 })
    socket.pushText("no JSON")
    expect(console.error).toHaveBeenCalledExactlyOnceWith("[Websocket] Error parsing message", expect.any(SyntaxError))

    const replaced = socket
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

test.each<{ status: ServerStatus | undefined; token?: string; isHeard: boolean }>([
    { status: undefined, isHeard: true },
    { status: { serverHasPassword: false }, isHeard: true },
    { status: { serverHasPassword: true }, isHeard: false },
    { status: { serverHasPassword: true }, token: "digest", isHeard: true },
])("with status $status and token $token a plain message is heard: $isHeard", ({ status, token, isHeard }) => {
    store.set(serverStatusAtom, status)
    store.set(serverAuthTokenAtom, token)
    const onMessage = vi.fn()
    const onPluginMessage = vi.fn()
    renderHook(
        () => {
            useWebsocketMessageListener({ type: "plugin", onMessage })
            useWebsocketPluginMessageListener({ type: "webview:sidebar", onMessage: onPluginMessage })
        },
        { wrapper },
    )
    socket.push({ type: "plugin", payload: { type: "webview:sidebar", extensionId: "notes" } })
    expect(onMessage).toHaveBeenCalledTimes(isHeard ? 1 : 0)
    expect(onPluginMessage).toHaveBeenCalledOnce()
})

test.each([
    { extensionId: undefined, expected: ["notes 1", "notes 2", "clock 4"] },
    { extensionId: "", expected: ["notes 1", "notes 2", "clock 4"] },
    { extensionId: "clock", expected: ["clock 4"] },
])("a plugin listener for extension $extensionId hears $expected, alone or in a batch", ({ extensionId, expected }) => {
    const heard: string[] = []
    renderHook(
        () =>
            useWebsocketPluginMessageListener({
                type: "webview:sidebar",
                extensionId,
                onMessage: (payload, id) => heard.push(`${id} ${payload}`),
            }),
        { wrapper },
    )
    const events = [
        { type: "webview:sidebar", extensionId: "notes", payload: 2 },
        { type: "webview:close", extensionId: "clock", payload: 3 },
        { type: "webview:sidebar", extensionId: "clock", payload: 4 },
    ]
    socket.push({ type: "plugin", payload: { type: "webview:sidebar", extensionId: "notes", payload: 1 } })
    socket.push({ type: "plugin", payload: { type: "plugin:batch-events", extensionId: "", payload: { events } } })
    socket.push({ type: "webview:sidebar", payload: { type: "webview:sidebar", extensionId: "clock", payload: 5 } })
    expect(heard).toEqual(expected)
})
