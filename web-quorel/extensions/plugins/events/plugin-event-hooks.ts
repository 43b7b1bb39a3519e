import { useState } from "react"
import type { ClientPluginEvents, ServerPluginEvents } from "@/core/socket/plugin-event-payloads"
import type { Reader } from "@/core/socket/plugin-event-reader"
import type { PluginClientEvents } from "@/core/socket/plugin-event-types"
import { useWebsocketPluginMessageListener } from "@/core/socket/use-websocket-listener"
import { useWebsocketSender } from "@/core/socket/use-websocket-sender"

type ClientEventName = keyof typeof PluginClientEvents
type PayloadOf<Name extends ClientEventName> = ClientPluginEvents[(typeof PluginClientEvents)[Name]]

/** Without an extension id, the event is a notice to all plugins; with an empty one, a request to them. */
type SendPluginEvent<Payload> = (payload: Payload, extensionId?: string) => void

/**
 * Makes a hook that gives the one operation to send an event, which stays the same for the component's life. Each
 * component that calls it has a batch of its own.
 */
export function pluginEventSender<Name extends ClientEventName>(
    name: Name,
    type: (typeof PluginClientEvents)[Name],
): () => { [Operation in `send${Name}Event`]: SendPluginEvent<PayloadOf<Name>> } {
    // biome-ignore lint/correctness/noComponentHookFactories: called once for each event, where modules are evaluated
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

/** Makes a hook that hears one type of event: of one plugin, or with an empty id of all. */
export function pluginEventListener<Type extends keyof ServerPluginEvents>(
    type: Type,
    read: Reader<ServerPluginEvents[Type]>,
) {
    // biome-ignore lint/correctness/noComponentHookFactories: called once for each event, where modules are evaluated
    return function usePluginEventListener(
        /** Another one subscribes anew. */
        onMessage: (payload: ServerPluginEvents[Type], extensionId: string) => void,
        extensionId: string,
    ): void {
        useWebsocketPluginMessageListener({ type, read, extensionId, onMessage })
    }
}
