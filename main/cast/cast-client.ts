import { EventEmitter } from "node:events"
import { connect, type TLSSocket } from "node:tls"
import { type CastMessage, encodeCastMessage, readCastMessages } from "./cast-message"

interface CastClientEvents {
    message: [CastMessage]
    /** The last event, with the reason when it wasn't asked for. */
    close: [error?: Error]
}

export interface CastChannel<Incoming> {
    send(message: object): void
    /** Returns what removes the listener again. */
    listen(listener: (message: Incoming) => void): () => void
}

/** One connection to a cast device: virtual channels of JSON messages over one socket. */
export class CastClient extends EventEmitter<CastClientEvents> {
    private socket?: TLSSocket
    private received: Buffer = Buffer.alloc(0)
    private isClosed = false

    connect(host: string, port: number, whenConnected: () => void) {
        // Devices sign their certificates themselves.
        const socket = connect({ host, port, rejectUnauthorized: false }, whenConnected)
        socket.on("data", (bytes) => this.receive(bytes))
        socket.on("error", (error) => this.end(error))
        socket.on("close", () => this.end())
        this.socket = socket
    }

    createChannel<Incoming>(source: string, destination: string, namespace: string): CastChannel<Incoming> {
        const isForChannel = (message: CastMessage) =>
            message.namespace === namespace &&
            message.source === destination &&
            [source, "*"].includes(message.destination)
        return {
            send: (message) => {
                if (this.isClosed) return
                const payload = JSON.stringify(message)
                this.socket?.write(encodeCastMessage({ source, destination, namespace, payload }))
            },
            listen: (listener) => {
                const hear = (message: CastMessage) => {
                    if (message.payload && isForChannel(message)) listener(JSON.parse(message.payload))
                }
                this.on("message", hear)
                return () => this.off("message", hear)
            },
        }
    }

    /** What has been sent still arrives. */
    close() {
        if (this.socket?.connecting) this.socket.destroy()
        else this.socket?.destroySoon()
        this.end()
    }

    private receive(bytes: Buffer) {
        try {
            const { messages, rest } = readCastMessages(Buffer.concat([this.received, bytes]))
            this.received = rest
            for (const message of messages) this.emit("message", message)
        } catch (error) {
            // Whatever answers there, it doesn't speak the protocol.
            this.socket?.destroy(error as Error)
        }
    }

    private end(error?: Error) {
        if (this.isClosed) return
        this.isClosed = true
        this.emit("close", error)
        this.removeAllListeners()
    }
}
