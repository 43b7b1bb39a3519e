import type { IncomingMessage } from "node:http"
import type { Duplex } from "node:stream"
import { type WebSocket, WebSocketServer } from "ws"
import type { ClientMessage, EventMessage, ServerEvents } from "@/core/socket/socket-events"
import { parseJson } from "./json"
import type { Call } from "./operation"

type Client = Call["client"]

/** The clients' sockets. */
export class EventSockets {
    /** All that clients have sent. */
    readonly messages: ClientMessage[] = []
    private readonly server = new WebSocketServer({ noServer: true })

    private readonly clients = new Map<WebSocket, Client>()

    constructor(private readonly answer: (client: Client, message: ClientMessage) => void) {}

    accept(request: IncomingMessage, connection: Duplex, head: Buffer, client: Client, identity: object) {
        this.server.handleUpgrade(request, connection, head, (socket) => {
            // The desktop application reads this line.
            console.log("Client connected")
            this.clients.set(socket, client)
            socket.on("close", () => this.clients.delete(socket))
            send(socket, { type: "client-identity", payload: identity })
            socket.on("message", (frame) => this.receive(socket, String(frame)))
            socket.on("error", (error) => console.error("Socket failed", error))
        })
    }

    push<Type extends keyof ServerEvents>(message: EventMessage<ServerEvents, Type>, except?: WebSocket) {
        for (const socket of this.server.clients) if (socket !== except) send(socket, message)
    }

    /** To one client, which may have several windows. */
    tell<Type extends keyof ServerEvents>(clientId: string, message: EventMessage<ServerEvents, Type>) {
        for (const [socket, { id }] of this.clients) if (id === clientId) send(socket, message)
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
        const client = this.clients.get(sender)
        if (client) this.answer(client, message)
    }
}

const send = (socket: WebSocket, message: { type: keyof ServerEvents; payload: unknown }) =>
    socket.send(JSON.stringify(message))
