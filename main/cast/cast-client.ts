import { EventEmitter } from "node:events"
import { connect, type TLSSocket } from "node:tls"
import { type CastMessage, encodeCastMessage, readCastMessages } from "./cast-message"

interface CastClientEvents {
    message: [CastMessage]
    /** Emitted once, after all other events. The error is set if the connection failed. */
    close: [error?: Error]
}

export interface CastChannel<Incoming> {
    send(message: object): void
    /** Returns a function that removes the listener. */
    listen(listener: (message: Incoming) => void): () => void
}

/** A connection to a cast device, with several channels for JSON messages over one socket. */
export class CastClient extends EventEmitter<CastClientEvents> {
    private socket?: TLSSocket
    private received: Buffer = Buffer.alloc(0)
    private isClosed = false

    connect(host: string, port: number, whenConnected: () => void) {
        // Cast devices have self-signed certificates.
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

    /** Closes the connection after pending messages have been written. */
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
            // The device has sent invalid data, or a listener has failed.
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
