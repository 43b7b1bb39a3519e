import { useAtomValue } from "jotai"
import { useContext, useLayoutEffect, useState } from "react"
import { PluginEventBatch } from "./plugin-event-batch"
import type { ClientPluginEvents } from "./plugin-event-payloads"
import { SendQueue } from "./send-queue"
import type { ClientMessage } from "./socket-events"
import { WebsocketContext, websocketConnectedAtom } from "./socket-state"

export interface WebsocketSender {
    /** Answers whether the message went out at once; else it waits for the socket, or was dropped. */
    sendMessage: (message: ClientMessage) => boolean
    sendPluginMessage: <Type extends keyof ClientPluginEvents>(
        type: Type,
        payload: ClientPluginEvents[Type],
        extensionId?: string,
    ) => true
}

/** The operations stay the same for the component's life. */
export function useWebsocketSender(): WebsocketSender {
    const socket = useContext(WebsocketContext)
    const isConnected = useAtomValue(websocketConnectedAtom)
    const [{ queue, batch, sender }] = useState(createSender)

    // biome-ignore lint/correctness/useExhaustiveDependencies: the same socket is looked at again once it is open
    useLayoutEffect(() => {
        queue.attach(socket)
        batch.flush()
    }, [queue, batch, socket, isConnected])

    useLayoutEffect(() => {
        batch.startCollecting()
        return () => {
            batch.endCollecting()
            queue.abandon()
        }
    }, [queue, batch])

    return sender
}

function createSender() {
    const queue = new SendQueue()
    const batch = new PluginEventBatch((message) => queue.send(message))
    const sender: WebsocketSender = {
        sendMessage: (message) => queue.send(message),
        sendPluginMessage: (type, payload, extensionId) => {
            batch.add({ type, payload, extensionId })
            return true
        },
    }
    return { queue, batch, sender }
}
