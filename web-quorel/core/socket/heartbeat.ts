import { createLogger } from "../browser/logger"

const PERIOD = 15_000
const PING_OFFSET = 5000
const LONGEST_SILENCE = 45_000

const log = createLogger("WebsocketProvider")

/** Detects that an open socket no longer reaches the server. Create a new instance for each socket. */
export class Heartbeat {
    private lastPongAt = Date.now()
    private timers: ReturnType<typeof setTimeout>[] = []

    constructor(
        private readonly socket: WebSocket,
        private readonly onLost: () => void,
    ) {}

    start(): void {
        const startPinging = () => this.timers.push(setInterval(() => this.ping(), PERIOD))
        this.timers = [setInterval(() => this.check(), PERIOD), setTimeout(startPinging, PING_OFFSET)]
    }

    stop(): void {
        // `clearTimeout` also clears intervals.
        for (const timer of this.timers) clearTimeout(timer)
        this.timers = []
    }

    receivePong(): void {
        this.lastPongAt = Date.now()
    }

    private check(): void {
        const silence = Date.now() - this.lastPongAt
        if (silence > LONGEST_SILENCE) {
            log.warn(`No pong response for ${Math.round(silence / 1000)}s, reconnecting`)
            this.onLost()
        } else if (this.socket.readyState !== WebSocket.OPEN) {
            log.warn("Heartbeat check failed, reconnecting")
            this.onLost()
        }
    }

    private ping(): void {
        if (this.socket.readyState !== WebSocket.OPEN) {
            log.warn("Failed to send ping, WebSocket not open", this.socket.readyState)
            return
        }
        try {
            this.socket.send(JSON.stringify({ type: "ping", payload: { timestamp: Date.now() } }))
        } catch (error) {
            log.error("Failed to send ping", error)
            this.onLost()
        }
    }
}
