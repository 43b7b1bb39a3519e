import { QueryClientProvider } from "@tanstack/react-query"
import { act, render } from "@testing-library/react"
import { Provider as StoreProvider } from "jotai"
import type { ReactNode } from "react"
import { appStore } from "../state/app-store"
import { queryClient } from "../state/query-client"
import { FakeWebSocket } from "./fake-websocket"
import type { ServerEvents } from "./socket-events"
import { WebsocketContext } from "./socket-state"

/** Renders components for a test. The returned `push` function sends them a server event. */
export function renderWithServerEvents(children: ReactNode) {
    const socket = new FakeWebSocket("ws://server")
    render(
        <StoreProvider store={appStore}>
            <QueryClientProvider client={queryClient}>
                <WebsocketContext value={socket.asSocket()}>{children}</WebsocketContext>
            </QueryClientProvider>
        </StoreProvider>,
    )
    return {
        socket,
        push: (type: keyof ServerEvents, payload: unknown = null) => act(async () => socket.push({ type, payload })),
    }
}
