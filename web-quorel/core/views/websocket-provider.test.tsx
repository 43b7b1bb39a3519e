import { render } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { afterEach, expect, test, vi } from "vitest"
import { FakeWebSocket } from "../socket/fake-websocket"
import { serverAuthTokenAtom } from "../state/server-auth-token"
import { WebsocketProvider } from "./websocket-provider"

afterEach(() => {
    history.replaceState(null, "", "/")
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
})

test.each([
    ["/", 1],
    ["/splashscreen/crash", 0],
])("the page at %s opens %d sockets", (path, count) => {
    FakeWebSocket.install()
    vi.spyOn(console, "info").mockReturnValue()
    history.replaceState(null, "", path)
    const store = createStore()
    store.set(serverAuthTokenAtom, "token")
    render(
        <Provider store={store}>
            <WebsocketProvider>page</WebsocketProvider>
        </Provider>,
    )
    expect(FakeWebSocket.created).toHaveLength(count)
})
