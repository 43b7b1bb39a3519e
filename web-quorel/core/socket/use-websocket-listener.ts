import { useStore } from "jotai"
import { useContext, useLayoutEffect } from "react"
import { createLogger } from "../browser/logger"
import { serverAuthTokenAtom } from "../state/server-auth-token"
import { serverStatusAtom } from "../state/server-status"
import type { ServerPluginEvents } from "./plugin-event-payloads"
import type { PluginEventMessage, ServerEvents } from "./socket-events"
import { WebsocketContext } from "./socket-state"
import { parseFrame, selectPluginEvents } from "./websocket-message"

const log = createLogger("Websocket")

interface MessageListener<Type extends keyof ServerEvents> {
    type: Type
    onMessage: (payload: ServerEvents[Type] | null | undefined) => void
    /** Further values whose change subscribes anew. */
    deps?: unknown[]
}

interface PluginMessageListener<Type extends keyof ServerPluginEvents> {
    type: Type
    /** Absent or empty for the events of every extension. */
    extensionId?: string
    onMessage: (payload: ServerPluginEvents[Type], extensionId: string) => void
}

export function useWebsocketMessageListener<Type extends keyof ServerEvents>(listener: MessageListener<Type>): void {
    const { type, onMessage, deps = [] } = listener
    const socket = useContext(WebsocketContext)
    const store = useStore()

    useLayoutEffect(
        () =>
            listenToFrames(socket, (frame) => {
                if (store.get(serverStatusAtom)?.serverHasPassword && !store.get(serverAuthTokenAtom)) {
                    log.warning("Unauthenticated, skipping message")
                    return
                }
                try {
                    const message = parseFrame(frame)
                    if (message.type === type) onMessage(message.payload as ServerEvents[Type])
                } catch (error) {
                    log.error("Error parsing message", error)
                }
            }),
        [socket, store, type, onMessage, ...deps],
    )
}

export function useWebsocketPluginMessageListener<Type extends keyof ServerPluginEvents>(
    listener: PluginMessageListener<Type>,
): void {
    const { type, extensionId, onMessage } = listener
    const socket = useContext(WebsocketContext)

    useLayoutEffect(
        () =>
            listenToPluginEvents(socket, extensionId, (event) => {
                if (event.type === type) onMessage(event.payload as ServerPluginEvents[Type], event.extensionId ?? "")
            }),
        [socket, type, extensionId, onMessage],
    )
}

export type PluginMessageHandlers = {
    [Type in keyof ServerPluginEvents]?: (payload: ServerPluginEvents[Type], extensionId: string) => void
}

/** For types that build on each other: they are handled in their order, also those of one frame. */
export function useWebsocketPluginMessageHandlers(
    /** Empty for the events of every extension. */
    extensionId: string,
    handlers: PluginMessageHandlers,
): void {
    const socket = useContext(WebsocketContext)

    useLayoutEffect(
        () =>
            listenToPluginEvents(socket, extensionId, (event) => {
                const handle = handlers[event.type as keyof ServerPluginEvents]
                handle?.(event.payload as never, event.extensionId ?? "")
            }),
        [socket, extensionId, handlers],
    )
}

function listenToPluginEvents(
    socket: WebSocket | null,
    extensionId: string | undefined,
    onEvent: (event: PluginEventMessage) => void,
): () => void {
    return listenToFrames(socket, (frame) => {
        try {
            for (const event of selectPluginEvents(parseFrame(frame), extensionId)) onEvent(event)
        } catch (error) {
            log.error("Error parsing plugin message", error)
        }
    })
}

/**
 * To be called in a layout effect: one that waits for the next painting would miss the frames that follow the opening
 * of a socket, or those that come while a listener is exchanged.
 */
function listenToFrames(socket: WebSocket | null, onFrame: (frame: MessageEvent) => void): () => void {
    socket?.addEventListener("message", onFrame)
    return () => socket?.removeEventListener("message", onFrame)
}
