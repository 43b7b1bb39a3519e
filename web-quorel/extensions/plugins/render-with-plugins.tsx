import { createMemoryHistory, createRootRoute, createRouter, RouterContextProvider } from "@tanstack/react-router"
import { act } from "@testing-library/react"
import type { ReactNode } from "react"
import type { ClientPluginEvents, SentPluginEvents } from "@/core/socket/plugin-event-payloads"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import type { PluginEventMessage } from "@/core/socket/socket-events"

/** Renders components in a test, and returns functions with which the test can act as the plugins. */
export function renderWithPlugins(children: ReactNode) {
    const router = createRouter({ history: createMemoryHistory(), routeTree: createRootRoute() })
    const { socket, push } = renderWithServerEvents(
        <RouterContextProvider router={router}>{children}</RouterContextProvider>,
    )
    socket.accept()
    return {
        push,
        visit: async (address: string) => {
            router.history.push(address)
            await act(() => router.load())
        },
        sendFromPlugin: <Type extends keyof SentPluginEvents>(
            extensionId: string,
            type: Type,
            payload: SentPluginEvents[Type],
        ) => push("plugin", { type, extensionId, payload }),
        /** Returns the events of this type that plugins have received, each with the id of the addressed plugin. */
        sentToPlugins: <Type extends keyof ClientPluginEvents>(type: Type) =>
            socket.sent
                .map(({ payload }) => payload as PluginEventMessage)
                .flatMap((event) =>
                    event.type === "client:batch-events"
                        ? (event.payload as { events: PluginEventMessage[] }).events
                        : event,
                )
                .filter((event) => event.type === type)
                .map((event) => [event.extensionId, event.payload as ClientPluginEvents[Type]] as const),
    }
}
