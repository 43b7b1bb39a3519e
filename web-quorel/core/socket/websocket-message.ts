import { isRecord } from "../state/stored-values"
import type { PluginEventMessage, ServerEvents } from "./socket-events"

/** The envelope of every frame, in both directions, before anything is known of its contents. */
export interface WebsocketMessage {
    type: string
    payload?: unknown
}

/** Dozens of listeners hear each frame. */
const parsedFrames = new WeakMap<MessageEvent, Partial<WebsocketMessage>>()

/** Throws when the frame is not JSON. */
export function parseFrame(frame: MessageEvent): Partial<WebsocketMessage> {
    const known = parsedFrames.get(frame)
    if (known) return known
    const parsed: unknown = JSON.parse(frame.data)
    const message = isRecord(parsed) ? parsed : {}
    parsedFrames.set(frame, message)
    return message
}

/** For the frames that the connection itself lives on. Whatever reads as none of them is left to the listeners. */
export function readControlFrame(frame: MessageEvent): { type?: keyof ServerEvents; payload: Record<string, unknown> } {
    try {
        const { type, payload } = parseFrame(frame)
        return { type: type as keyof ServerEvents, payload: isRecord(payload) ? payload : {} }
    } catch {
        return { payload: {} }
    }
}

/** The events that a frame brings, alone or in a batch, of one extension unless the id is empty. */
export function selectPluginEvents(
    { type: frameType, payload }: Partial<WebsocketMessage>,
    extensionId = "",
): PluginEventMessage[] {
    if (frameType !== "plugin" || !isRecord(payload)) return []
    const batch = payload.type === "plugin:batch-events" && isRecord(payload.payload) && payload.payload.events
    const events = (Array.isArray(batch) ? batch : [payload]) as PluginEventMessage[]
    return events.filter((event) => isRecord(event) && (!extensionId || event.extensionId === extensionId))
}
