import { vi } from "vitest"
import type { WebsocketMessage } from "./websocket-message"

/** A WebSocket for tests, in which the test acts as the server. Its events fire in the same order as in a browser. */
export class FakeWebSocket extends EventTarget {
    static readonly CONNECTING = 0
    static readonly OPEN = 1
    static readonly CLOSING = 2
    static readonly CLOSED = 3
    static created: FakeWebSocket[] = []

    readyState: number = FakeWebSocket.CONNECTING
    readonly sent: WebsocketMessage[] = []

    constructor(readonly url: string) {
        super()
        FakeWebSocket.created.push(this)
    }

    static install(): void {
        FakeWebSocket.created = []
        vi.stubGlobal("WebSocket", FakeWebSocket)
    }

    static get latest(): FakeWebSocket {
        const socket = FakeWebSocket.created.at(-1)
        if (!socket) throw new Error("No socket was created")
        return socket
    }

    send(text: string): void {
        this.sent.push(JSON.parse(text))
    }

    /**
     * Starts the closing handshake, which `drop` completes. If the socket hasn't opened yet, the connection fails
     * instead.
     */
    close(): void {
        if (this.readyState === FakeWebSocket.CONNECTING) setTimeout(() => this.refuse())
        if (this.readyState < FakeWebSocket.CLOSING) this.readyState = FakeWebSocket.CLOSING
    }

    accept(): void {
        this.readyState = FakeWebSocket.OPEN
        this.dispatchEvent(new Event("open"))
    }

    refuse(): void {
        this.readyState = FakeWebSocket.CLOSED
        this.dispatchEvent(new Event("error"))
        this.drop()
    }

    drop(): void {
        this.readyState = FakeWebSocket.CLOSED
        this.dispatchEvent(Object.assign(new Event("close"), { code: 1006, reason: "" }))
    }

    push(message: unknown): void {
        this.pushText(JSON.stringify(message))
    }

    pushText(data: string): void {
        this.dispatchEvent(new MessageEvent("message", { data }))
    }

    asSocket(): WebSocket {
        return this as unknown as WebSocket
    }
}
