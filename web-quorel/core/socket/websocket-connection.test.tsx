/*
 * Runs WebsocketConnection against a fake socket, with a fresh Jotai store for each test. openPage
 * renders the component, accepts the newest fake socket and returns both. The tests then push
 * frames as the server would, fire window and document events as the user would, and check the
 * store's atoms and socket.sent.
 */
import { act, render } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { StrictMode } from "react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { serverStatusAtom } from "../state/server-status"
import { FakeWebSocket } from "./fake-websocket"
import { isMainTabAtom, websocketAtom } from "./socket-state"
import { WebsocketConnection } from "./websocket-connection"

let store: ReturnType<typeof createStore>

beforeEach(() => {
    FakeWebSocket.install()
    for (const method of ["info", "warn", "error"] as const) vi.spyOn(console, method).mockReturnValue()
    store = createStore()
    store.set(serverStatusAtom, { serverHasPassword: false })
})

afterEach(() => {
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
})

function openPage() {
    const page = render(
        <StrictMode>
            <Provider store={store}>
                <WebsocketConnection />
            </Provider>
        </StrictMode>,
    )
    // StrictMode runs the mount effects, their cleanup and the effects again, so the socket is
    // read after rendering to get the one whose connection stays started.
    const socket = FakeWebSocket.latest
    act(() => socket.accept())
    return { page, socket }
}

function setVisibility(state: DocumentVisibilityState) {
    vi.spyOn(document, "visibilityState", "get").mockReturnValue(state)
    document.dispatchEvent(new Event("visibilitychange"))
}

test("keeps one socket open per page, and closes it on unmount", () => {
    const { page, socket } = openPage()
    expect(FakeWebSocket.created.filter(({ readyState }) => readyState === FakeWebSocket.OPEN)).toEqual([socket])
    expect(store.get(websocketAtom)).toBe(socket)
    page.unmount()
    expect(socket.readyState).toBe(FakeWebSocket.CLOSING)
})

test("claims the main tab when the user returns to the page, and yields only to clients that aren't desktop clients", () => {
    const { socket } = openPage()
    expect(store.get(isMainTabAtom)).toBe(true)

    // The page is already the main tab here, yet focus still sends a claim.
    window.dispatchEvent(new Event("focus"))
    const [claim] = socket.sent
    expect(claim).toEqual({ type: "main-tab-claim", payload: { tabId: expect.any(String), isDesktop: true } })

    socket.push({ type: "main-tab-claim", payload: { tabId: "another desktop", isDesktop: true } })
    // The page's own claim, recognizable by its tabId, doesn't make it yield even with isDesktop
    // false.
    socket.push({ ...claim, payload: { ...(claim?.payload as object), isDesktop: false } })
    expect(store.get(isMainTabAtom)).toBe(true)
    // A missing isDesktop counts as not being a desktop client.
    socket.push({ type: "main-tab-claim", payload: { tabId: "a phone" } })
    expect(store.get(isMainTabAtom)).toBe(false)

    setVisibility("hidden")
    expect(store.get(isMainTabAtom)).toBe(false)
    setVisibility("visible")
    expect(store.get(isMainTabAtom)).toBe(true)
    // One claim came from focus and one from becoming visible. Hiding the page and receiving
    // claims sent none.
    expect(socket.sent).toHaveLength(2)
})
