import { redactSecrets } from "@/core/browser/redact-secrets"
import type { WebsocketLogEntry } from "@/core/records/issue-report"
import { parseFrame } from "@/core/socket/websocket-message"
import type { RecordedLogs } from "../recorded-logs"

/**
 * Records messages from the server's socket. Skips plugin events, because there are too many of them. Returns a
 * function that stops the recording.
 */
export function captureMessages(logs: RecordedLogs, socket: WebSocket): () => void {
    function onMessage(frame: MessageEvent): void {
        const message = readFrame(frame)
        if (!message || message.type === "plugin") return
        const entry: WebsocketLogEntry = {
            direction: "incoming",
            eventType: message.type || "unknown",
            payload: redactSecrets(message.payload),
            timestamp: new Date().toISOString(),
        }
        logs.websocketLogs.push(entry)
        logs.rrwebEvents.push({ type: 5, data: { tag: "websocket", payload: entry }, timestamp: Date.now() })
    }
    socket.addEventListener("message", onMessage)
    return () => socket.removeEventListener("message", onMessage)
}

function readFrame(frame: MessageEvent) {
    try {
        return parseFrame(frame)
    } catch {
        return undefined
    }
}
