import { useStore } from "jotai"
import { useContext, useLayoutEffect } from "react"
import { createLogger } from "../browser/logger"
import { serverAuthTokenAtom } from "../state/server-auth-token"
import { serverStatusAtom } from "../state/server-status"
import type { ServerPluginEvents } from "./plugin-event-payloads"
import type { Reader } from "./plugin-event-reader"
import type { PluginEventMessage, ServerEvents } from "./socket-events"
import { WebsocketContext } from "./socket-state"
import { parseFrame, selectPluginEvents } from "./websocket-message"

const log = createLogger("Websocket")

interface MessageListener<Type extends keyof ServerEvents> {
    type: Type
    onMessage: (payload: ServerEvents[Type] | null | undefined) => void
    /** Additional dependencies. The listener is registered again when one of them changes. */
    deps?: unknown[]
}

interface PluginMessageListener<Type extends keyof ServerPluginEvents> {
    type: Type
    read: Reader<ServerPluginEvents[Type]>
    /** If undefined or empty, events of all extensions are received. */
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
    const { type, read, extensionId, onMessage } = listener
    const socket = useContext(WebsocketContext)

    useLayoutEffect(
        () =>
            listenToPluginEvents(socket, extensionId, (event) => {
                if (event.type === type) onMessage(read(event.payload), event.extensionId ?? "")
            }),
        [socket, type, read, extensionId, onMessage],
    )
}

export type PluginMessageReaders<Type extends keyof ServerPluginEvents> = {
    [Each in Type]: Reader<ServerPluginEvents[Each]>
}

export type PluginMessageHandlers<Type extends keyof ServerPluginEvents> = {
    [Each in Type]: (payload: ServerPluginEvents[Each], extensionId: string) => void
}

/**
 * Handles several types of plugin events in the order in which they arrive. Use this for events that depend on each
 * other.
 */
export function useWebsocketPluginMessageHandlers<Type extends keyof ServerPluginEvents>(
    /** If empty, events of all extensions are handled. */
    extensionId: string,
    readers: PluginMessageReaders<Type>,
    handlers: PluginMessageHandlers<Type>,
): void {
    const socket = useContext(WebsocketContext)

    useLayoutEffect(
        () =>
            listenToPluginEvents(socket, extensionId, (event) => {
                if (!Object.hasOwn(readers, event.type)) return
                const type = event.type as Type
                handlers[type](readers[type](event.payload), event.extensionId ?? "")
            }),
        [socket, extensionId, readers, handlers],
    )
}

/**
 * Calls `onEvent` for each plugin event. An event that can't be read or handled doesn't affect the others in its frame.
 */
function listenToPluginEvents(
    socket: WebSocket | null,
    extensionId: string | undefined,
    onEvent: (event: PluginEventMessage) => void,
): () => void {
    return listenToFrames(socket, (frame) => {
        try {
            for (const event of selectPluginEvents(parseFrame(frame), extensionId)) {
                try {
                    onEvent(event)
                } catch (error) {
                    log.warning("Dropped plugin event", event.extensionId, event.type, error)
                }
            }
        } catch (error) {
            log.error("Error parsing plugin message", error)
        }
    })
}

/**
 * Call this in a layout effect. An ordinary effect runs after the next paint, and would miss frames that arrive right
 * after the socket opens or while a listener is replaced.
 */
function listenToFrames(socket: WebSocket | null, onFrame: (frame: MessageEvent) => void): () => void {
    socket?.addEventListener("message", onFrame)
    return () => socket?.removeEventListener("message", onFrame)
}
