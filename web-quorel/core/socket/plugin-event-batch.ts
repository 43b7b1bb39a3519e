import type { PluginEventMessage, WebsocketMessage } from "./websocket-message"

const COLLECTING_TIME = 10
const FULL_BATCH = 20

/** Plugin pages send events in bursts: what comes close together leaves as one frame, each event once. */
export class PluginEventBatch {
    private events: PluginEventMessage[] = []
    private flushTimer: ReturnType<typeof setTimeout> | undefined

    constructor(private readonly send: (message: WebsocketMessage) => void) {}

    add(event: PluginEventMessage): void {
        this.events.push(event)
        if (this.events.length === 1) this.flushTimer = setTimeout(() => this.flush(), COLLECTING_TIME)
        if (this.events.length >= FULL_BATCH) this.flush()
    }

    flush(): void {
        clearTimeout(this.flushTimer)
        const [first, ...others] = withoutRepeats(this.events)
        this.events = []
        if (!first) return
        const payload: PluginEventMessage =
            others.length === 0
                ? first
                : { type: "client:batch-events", extensionId: "", payload: { events: [first, ...others] } }
        this.send({ type: "plugin", payload })
    }
}

function withoutRepeats(events: PluginEventMessage[]): PluginEventMessage[] {
    const seen = new Map<string, PluginEventMessage>()
    for (const event of events) {
        const text = JSON.stringify([event.type, event.extensionId, event.payload])
        if (!seen.has(text)) seen.set(text, event)
    }
    return [...seen.values()]
}
