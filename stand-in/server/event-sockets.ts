import type { IncomingMessage } from "node:http"
import type { Duplex } from "node:stream"
import { type WebSocket, WebSocketServer } from "ws"
import type { ClientMessage, EventMessage, ServerEvents } from "@/core/socket/socket-events"
import { parseJson, writeRecord } from "./json"
import type { MessageCall } from "./operation"
import { noteGuest } from "./operations/covena"
import type { ServerState } from "./server-state"

/** Delay in ms before a disconnected guest application counts as closed, so that its page has time to reload. */
const TIME_TO_RETURN = 4000

export class EventSockets {
    readonly messages: ClientMessage[] = []
    private readonly server = new WebSocketServer({ noServer: true })

    private readonly clients = new Map<WebSocket, MessageCall>()

    constructor(private readonly answer: (call: MessageCall, message: ClientMessage) => void) {}

    accept(request: IncomingMessage, connection: Duplex, head: Buffer, call: MessageCall, identity: object) {
        this.server.handleUpgrade(request, connection, head, (socket) => {
            // The desktop app reads this line from the server's output.
            console.log("Client connected")
            this.clients.set(socket, call)
            this.noteGuest(call)
            socket.on("close", () => {
                this.clients.delete(socket)
                setTimeout(() => this.noteGuest(call), TIME_TO_RETURN).unref()
            })
            send(socket, { type: "client-identity", payload: identity })
            socket.on("message", (frame) => this.receive(socket, String(frame)))
            socket.on("error", (error) => console.error("Socket failed", error))
        })
    }

    /** Sends a message to all clients, or only to the clients of one application. */
    push<Type extends keyof ServerEvents>(
        message: EventMessage<ServerEvents, Type>,
        application?: ServerState,
        except?: WebSocket,
    ) {
        for (const [socket, { state }] of this.clients) {
            if (socket !== except && (!application || application === state)) send(socket, message)
        }
    }

    /** Sends a message through all connections of one client. */
    tell<Type extends keyof ServerEvents>(clientId: string, message: EventMessage<ServerEvents, Type>) {
        for (const [socket, { client }] of this.clients) if (client.id === clientId) send(socket, message)
    }

    /** Closes all connections. Clients reconnect unless the server stops as well. */
    endConnections() {
        for (const socket of this.server.clients) socket.terminate()
    }

    private receive(sender: WebSocket, frame: string) {
        const message = parseJson(frame) as ClientMessage | null
        if (!message?.type) return
        this.messages.push(message)
        if (message.type === "ping") send(sender, { type: "pong", payload: message.payload })
        const call = this.clients.get(sender)
        if (!call) return
        if (message.type === "main-tab-claim") this.push(message, call.state, sender)
        this.answer(call, message)
    }

    private noteGuest(call: MessageCall) {
        const isOpen = [...this.clients.values()].some(({ state }) => state === call.state)
        if (call.state.guestNumber) noteGuest(call, isOpen)
    }
}

/** Empty lists become null, except in plugin messages. */
const send = (socket: WebSocket, message: { type: keyof ServerEvents; payload: unknown }) =>
    socket.send(message.type === "plugin" ? JSON.stringify(message) : writeRecord(message))
