import { isRecord } from "../state/stored-values"
import type { PluginEventMessage, ServerEvents } from "./socket-events"

/** Structure of every frame in both directions, before its contents are validated. */
export interface WebsocketMessage {
    type: string
    payload?: unknown
}

/** Caches parsed frames, because dozens of listeners receive each frame. */
const parsedFrames = new WeakMap<MessageEvent, Partial<WebsocketMessage>>()

/** Throws if the frame isn't valid JSON. */
export function parseFrame(frame: MessageEvent): Partial<WebsocketMessage> {
    const known = parsedFrames.get(frame)
    if (known) return known
    const parsed: unknown = JSON.parse(frame.data)
    const message = isRecord(parsed) ? parsed : {}
    parsedFrames.set(frame, message)
    return message
}

/**
 * Returns the type and payload of a frame, or an empty payload if the frame is invalid. Doesn't throw, because other
 * listeners already log invalid frames.
 */
export function readControlFrame(frame: MessageEvent): { type?: keyof ServerEvents; payload: Record<string, unknown> } {
    try {
        const { type, payload } = parseFrame(frame)
        return { type: type as keyof ServerEvents, payload: isRecord(payload) ? payload : {} }
    } catch {
        return { payload: {} }
    }
}

/**
 * Returns the plugin events in a message, whether single or batched. If `extensionId` isn't empty, returns only that
 * extension's events.
 */
export function selectPluginEvents(
    { type: frameType, payload }: Partial<WebsocketMessage>,
    extensionId = "",
): PluginEventMessage[] {
    if (frameType !== "plugin" || !isRecord(payload)) return []
    const batch = payload.type === "plugin:batch-events" && isRecord(payload.payload) && payload.payload.events
    const events = (Array.isArray(batch) ? batch : [payload]) as PluginEventMessage[]
    return events.filter((event) => isRecord(event) && (!extensionId || event.extensionId === extensionId))
}
