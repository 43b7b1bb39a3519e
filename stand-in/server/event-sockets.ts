import type { IncomingMessage } from "node:http"
import type { Duplex } from "node:stream"
import { type WebSocket, WebSocketServer } from "ws"
import type { ClientMessage, EventMessage, ServerEvents } from "@/core/socket/socket-events"
import { parseJson } from "./json"

/** The clients' sockets. */
export class EventSockets {
    /** All that clients have sent. */
    readonly messages: ClientMessage[] = []
    private readonly server = new WebSocketServer({ noServer: true })

    constructor(private readonly answer: (message: ClientMessage) => void) {}

    accept(request: IncomingMessage, connection: Duplex, head: Buffer, identity: object) {
        this.server.handleUpgrade(request, connection, head, (socket) => {
            // The desktop application reads this line.
            console.log("Client connected")
            send(socket, { type: "client-identity", payload: identity })
            socket.on("message", (frame) => this.receive(socket, String(frame)))
            socket.on("error", (error) => console.error("Socket failed", error))
        })
    }

    push<Type extends keyof ServerEvents>(message: EventMessage<ServerEvents, Type>, except?: WebSocket) {
        for (const socket of this.server.clients) if (socket !== except) send(socket, message)
    }

    close() {
        for (const socket of this.server.clients) socket.terminate()
    }

    private receive(sender: WebSocket, frame: string) {
        const message = parseJson(frame) as ClientMessage | null
        if (!message?.type) return
        this.messages.push(message)
        if (message.type === "ping") send(sender, { type: "pong", payload: message.payload })
        if (message.type === "main-tab-claim") this.push(message, sender)
        this.answer(message)
    }
}

const send = (socket: WebSocket, message: { type: keyof ServerEvents; payload: unknown }) =>
    socket.send(JSON.stringify(message))
