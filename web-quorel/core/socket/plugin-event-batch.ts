import { createLogger } from "../browser/logger"
import type { ClientMessage, PluginEventMessage } from "./socket-events"

const COLLECTING_TIME = 10
const FULL_BATCH = 20

const log = createLogger("WebsocketSender")

/**
 * Combines plugin events that are sent in quick succession into batches without duplicates, because plugin components
 * send events in bursts.
 */
export class PluginEventBatch {
    private events: PluginEventMessage[] = []
    private flushTimer: ReturnType<typeof setTimeout> | undefined
    private isCollecting = true

    constructor(private readonly send: (message: ClientMessage) => void) {}

    add(event: PluginEventMessage): void {
        this.events.push(event)
        if (!this.isCollecting || this.events.length >= FULL_BATCH) this.flush()
        else if (this.events.length === 1) this.flushTimer = setTimeout(() => this.flush(), COLLECTING_TIME)
    }

    startCollecting(): void {
        this.isCollecting = true
    }

    /**
     * Sends the collected events. Events that are added after this, while a component unmounts, are sent immediately.
     */
    endCollecting(): void {
        this.isCollecting = false
        this.flush()
    }

    flush(): void {
        clearTimeout(this.flushTimer)
        const [first, ...others] = selectSendable(this.events)
        this.events = []
        if (!first) return
        const payload: PluginEventMessage =
            others.length === 0
                ? first
                : { type: "client:batch-events", extensionId: "", payload: { events: [first, ...others] } }
        this.send({ type: "plugin", payload })
    }
}

/**
 * Removes duplicates, and events that can't be serialized as JSON. One such event would prevent the whole frame from
 * being sent.
 */
function selectSendable(events: PluginEventMessage[]): PluginEventMessage[] {
    const byText = new Map<string, PluginEventMessage>()
    for (const event of events) {
        try {
            const text = JSON.stringify([event.type, event.extensionId, event.payload])
            if (!byText.has(text)) byText.set(text, event)
        } catch (error) {
            log.error(`Dropping plugin event of type ${event.type}, which can't be serialized as JSON`, error)
        }
    }
    return [...byText.values()]
}
