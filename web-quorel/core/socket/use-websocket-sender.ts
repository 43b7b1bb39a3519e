import { useAtomValue } from "jotai"
import { useContext, useLayoutEffect, useState } from "react"
import { PluginEventBatch } from "./plugin-event-batch"
import type { ClientPluginEvents } from "./plugin-event-payloads"
import { SendQueue } from "./send-queue"
import type { ClientMessage } from "./socket-events"
import { WebsocketContext, websocketConnectedAtom } from "./socket-state"

export interface WebsocketSender {
    /** Returns true if the message was sent immediately, and false if it was queued or dropped. */
    sendMessage: (message: ClientMessage) => boolean
    sendPluginMessage: <Type extends keyof ClientPluginEvents>(
        type: Type,
        payload: ClientPluginEvents[Type],
        extensionId?: string,
    ) => true
}

/** Returns functions that send messages to the server. They don't change while the component is mounted. */
export function useWebsocketSender(): WebsocketSender {
    const socket = useContext(WebsocketContext)
    const isConnected = useAtomValue(websocketConnectedAtom)
    const [{ queue, batch, sender }] = useState(createSender)

    // biome-ignore lint/correctness/useExhaustiveDependencies: also runs when the same socket has opened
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
