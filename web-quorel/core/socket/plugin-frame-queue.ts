import { isQuestionOpen, isSecretTyped } from "../browser/closed-elements"
import type { PluginEventMessage, ServerMessage } from "./socket-events"
import { parseFrame, selectPluginEvents } from "./websocket-message"

const PERIOD = 50

/**
 * Keeps back what plugins send while the user answers a question or types a secret. Afterwards everybody hears it, in its
 * order. It has to be the first to listen to the socket, and is made anew with it: a new socket's plugins start anew.
 */
export class PluginFrameQueue {
    /** The events of each frame. */
    private waiting: PluginEventMessage[][] = []
    private isHandingOn = false

    constructor(
        private readonly socket: WebSocket,
        private readonly signal: AbortSignal,
    ) {
        socket.addEventListener("message", (frame) => this.receive(frame), { signal })
    }

    private receive(frame: MessageEvent): void {
        const message = readFrame(frame)
        if (message.type === "plugin-unloaded") this.forgetPlugin(message.payload)
        if (message.type !== "plugin" || this.isHandingOn) return
        if (this.waiting.length === 0 && !mustWait()) return
        frame.stopImmediatePropagation()
        this.waiting.push(selectPluginEvents(message))
        if (this.waiting.length === 1) this.handOnLater(PERIOD)
    }

    private forgetPlugin(unloadedId: unknown): void {
        this.waiting = this.waiting.map((events) => events.filter(({ extensionId }) => extensionId !== unloadedId))
    }

    /** No event tells of every way in which a field loses the focus. */
    private handOnLater(delay: number): void {
        setTimeout(() => {
            if (this.signal.aborted) return
            if (mustWait()) this.handOnLater(PERIOD)
            else this.handOnFirst()
        }, delay)
    }

    /** One at a time, as they came: a frame may be for what the page draws because of the one before. */
    private handOnFirst(): void {
        const payload = { type: "plugin:batch-events", extensionId: "", payload: { events: this.waiting.shift() } }
        const message: ServerMessage = { type: "plugin", payload }
        this.isHandingOn = true
        this.socket.dispatchEvent(new MessageEvent("message", { data: JSON.stringify(message) }))
        this.isHandingOn = false
        if (this.waiting.length > 0) this.handOnLater(0)
    }
}

const mustWait = () => isQuestionOpen() || isSecretTyped()

function readFrame(frame: MessageEvent): ReturnType<typeof parseFrame> {
    try {
        return parseFrame(frame)
    } catch {
        return {}
    }
}
