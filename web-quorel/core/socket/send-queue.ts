import { createLogger } from "../browser/logger"
import type { ClientMessage } from "./socket-events"

const LONGEST_QUEUE = 500
const RETRY_PERIOD = 1000
const DELAY_AFTER_OPEN = 100
const SOCKET_STATES = ["CONNECTING", "OPEN", "CLOSING", "CLOSED"]

const log = createLogger("WebsocketSender")

/** Sends one component's messages in order, and queues them while the socket isn't open. */
export class SendQueue {
    private socket: WebSocket | null = null
    private waiting: ClientMessage[] = []
    private flushTimer: ReturnType<typeof setTimeout> | undefined
    private isAbandoned = false

    /** Call this with each new socket, and again when the socket has opened. */
    attach(socket: WebSocket | null): void {
        this.isAbandoned = false
        this.socket = socket
        if (this.isOpen() && this.waiting.length > 0) this.flushAfter(DELAY_AFTER_OPEN)
    }

    /**
     * Drops the queued messages. Messages that are sent after this, while the component unmounts, are dropped unless
     * the socket is open.
     */
    abandon(): void {
        this.isAbandoned = true
        this.waiting = []
        clearTimeout(this.flushTimer)
    }

    /** Returns true if the message was sent immediately, and false if it was queued or dropped. */
    send(message: ClientMessage): boolean {
        if (this.isOpen()) {
            this.flush()
            if (this.transmit(message)) return true
        }
        if (!this.isAbandoned) this.enqueue(message)
        return false
    }

    private enqueue(message: ClientMessage): void {
        if (this.waiting.length >= LONGEST_QUEUE) {
            log.warning(`Message queue full (${LONGEST_QUEUE}), dropping message of type ${message.type}`)
            return
        }
        this.waiting.push(message)
        const size = this.waiting.length
        log.info(`Queued message of type ${message.type}, queue size: ${size}, socket state: ${this.describeState()}`)
        if (size === 1) this.flushAfter(RETRY_PERIOD)
    }

    private flush(): void {
        if (this.isOpen()) this.waiting = this.waiting.filter((message) => !this.transmit(message))
        if (this.waiting.length > 0) this.flushAfter(RETRY_PERIOD)
    }

    private flushAfter(delay: number): void {
        clearTimeout(this.flushTimer)
        this.flushTimer = setTimeout(() => this.flush(), delay)
    }

    private transmit(message: ClientMessage): boolean {
        try {
            this.socket?.send(JSON.stringify(message))
            return true
        } catch {
            return false
        }
    }

    private isOpen(): boolean {
        return this.socket?.readyState === WebSocket.OPEN
    }

    private describeState(): string {
        if (!this.socket) return "null"
        return SOCKET_STATES[this.socket.readyState] ?? `UNKNOWN (${this.socket.readyState})`
    }
}
