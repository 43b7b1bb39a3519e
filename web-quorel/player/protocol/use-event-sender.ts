/*
 * Wraps player events in the envelope of the shared websocket connection and adds the client id.
 */
import { useStore } from "jotai"
import type { VideoCoreEvent, VideoCoreEvents } from "@/core/records/video-core-messages"
import { clientIdAtom } from "@/core/socket/socket-state"
import { useWebsocketSender } from "@/core/socket/use-websocket-sender"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

/**
 * Makes the payload argument optional for events whose payload type allows undefined, such as
 * "video-loaded-metadata", and required for the others.
 */
type Payload<Type extends keyof VideoCoreEvents> = undefined extends VideoCoreEvents[Type]
    ? [payload?: VideoCoreEvents[Type]]
    : [payload: VideoCoreEvents[Type]]

export type SendVideoCoreEvent = <Type extends keyof VideoCoreEvents>(type: Type, ...payload: Payload<Type>) => void

/** Returns a function that sends player events to the server. Events are queued while the connection is down. */
export function useEventSender(): SendVideoCoreEvent {
    const player = useStore()
    const { sendMessage } = useWebsocketSender()
    return useLatestCallback((type, ...[payload]) => {
        // Read at the time of sending, so a client id that arrives later is picked up. It is empty
        // until one is known.
        const clientId = player.get(clientIdAtom) ?? ""
        sendMessage({ type: "videocore", payload: { clientId, type, payload } as VideoCoreEvent })
    }) as SendVideoCoreEvent
}
