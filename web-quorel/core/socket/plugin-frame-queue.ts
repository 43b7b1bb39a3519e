import { isConsentDialogOpen, isSecretFieldFocused } from "../browser/closed-elements"
import type { PluginEventMessage, ServerMessage } from "./socket-events"
import { parseFrame, selectPluginEvents } from "./websocket-message"

const PERIOD = 50

/**
 * Holds plugin events back while the user answers a consent dialog or types a secret, then passes them on in order.
 * Must be the first listener on its socket, because it stops held events from reaching later listeners. Events that are
 * still held when the socket is replaced are dropped, because the page then queries the plugins again.
 */
export class PluginFrameQueue {
    /** Held events, grouped by frame. */
    private waiting: PluginEventMessage[][] = []
    private isDelivering = false

    constructor(
        private readonly socket: WebSocket,
        private readonly signal: AbortSignal,
    ) {
        socket.addEventListener("message", (frame) => this.receive(frame), { signal })
    }

    private receive(frame: MessageEvent): void {
        const message = readFrame(frame)
        if (message.type === "plugin-unloaded") this.forgetPlugin(message.payload)
        if (message.type !== "plugin" || this.isDelivering) return
        if (this.waiting.length === 0 && !mustWait()) return
        frame.stopImmediatePropagation()
        this.waiting.push(selectPluginEvents(message))
        if (this.waiting.length === 1) this.deliverLater(PERIOD)
    }

    private forgetPlugin(unloadedId: unknown): void {
        this.waiting = this.waiting.map((events) => events.filter(({ extensionId }) => extensionId !== unloadedId))
    }

    /** Checks `mustWait` repeatedly, because a field can lose focus without triggering an event. */
    private deliverLater(delay: number): void {
        setTimeout(() => {
            if (this.signal.aborted) return
            if (mustWait()) this.deliverLater(PERIOD)
            else this.deliverNext()
        }, delay)
    }

    /**
     * Delivers one frame at a time, so that the page can render in between. Later events may depend on what it renders.
     */
    private deliverNext(): void {
        const payload = { type: "plugin:batch-events", extensionId: "", payload: { events: this.waiting.shift() } }
        const message: ServerMessage = { type: "plugin", payload }
        this.isDelivering = true
        this.socket.dispatchEvent(new MessageEvent("message", { data: JSON.stringify(message) }))
        this.isDelivering = false
        if (this.waiting.length > 0) this.deliverLater(0)
    }
}

const mustWait = () => isConsentDialogOpen() || isSecretFieldFocused()

function readFrame(frame: MessageEvent): ReturnType<typeof parseFrame> {
    try {
        return parseFrame(frame)
    } catch {
        return {}
    }
}
