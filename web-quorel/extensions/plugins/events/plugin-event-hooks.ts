import { useState } from "react"
import type { ClientPluginEvents, ServerPluginEvents } from "@/core/socket/plugin-event-payloads"
import type { Reader } from "@/core/socket/plugin-event-reader"
import type { PluginClientEvents } from "@/core/socket/plugin-event-types"
import { useWebsocketPluginMessageListener } from "@/core/socket/use-websocket-listener"
import { useWebsocketSender } from "@/core/socket/use-websocket-sender"

type ClientEventName = keyof typeof PluginClientEvents
type PayloadOf<Name extends ClientEventName> = ClientPluginEvents[(typeof PluginClientEvents)[Name]]

/** All plugins receive the event if `extensionId` is missing (in notifications) or empty (in requests). */
type SendPluginEvent<Payload> = (payload: Payload, extensionId?: string) => void

/**
 * Creates a hook that provides a function to send one type of event. The function stays the same on every render. Each
 * use of the hook batches its own events, so events of different types may arrive out of order.
 */
export function pluginEventSender<Name extends ClientEventName>(
    name: Name,
    type: (typeof PluginClientEvents)[Name],
): () => { [Operation in `send${Name}Event`]: SendPluginEvent<PayloadOf<Name>> } {
    // biome-ignore lint/correctness/noComponentHookFactories: called once per event type, when the module loads
    return function usePluginEventSender() {
        const { sendPluginMessage } = useWebsocketSender()
        const [operations] = useState(() => {
            const send: SendPluginEvent<PayloadOf<Name>> = (payload, extensionId) => {
                sendPluginMessage(type, payload, extensionId)
            }
            return { [`send${name}Event`]: send }
        })
        return operations as { [Operation in `send${Name}Event`]: (typeof operations)[string] }
    }
}

/** Creates a hook that listens to one type of event from one plugin, or from all plugins if the id is empty. */
export function pluginEventListener<Type extends keyof ServerPluginEvents>(
    type: Type,
    read: Reader<ServerPluginEvents[Type]>,
) {
    // biome-ignore lint/correctness/noComponentHookFactories: called once per event type, when the module loads
    return function usePluginEventListener(
        /** Pass a stable function, because each new function causes a new subscription. */
        onMessage: (payload: ServerPluginEvents[Type], extensionId: string) => void,
        extensionId: string,
    ): void {
        useWebsocketPluginMessageListener({ type, read, extensionId, onMessage })
    }
}
