import { once } from "node:events"
import type { AddressInfo } from "node:net"
import { createServer, type TLSSocket } from "node:tls"
import { onTestFinished } from "vitest"
import { CAST_APP_ID } from "./cast-connection"
import { encodeCastMessage, readCastMessages } from "./cast-message"

/** The key and certificate are only for tests and protect nothing. */
const KEY = `-----BEGIN PRIVATE KEY-----
MIGHAgEAMBMGByqGSM49AgEGCCqGSM49AwEHBG0wawIBAQQginVoclbNeOsKLE8Z
e1llIAE9wVwQYxICaLtHPS84bdShRANCAAQlYrIuONe30eeTlZc4jS6Q1OW0iop2
6IRrDuvEpeULh81nB4iXQ70RjD3YqgZ4Qh0GaoL6tcaTvcY/bKJIAer8
-----END PRIVATE KEY-----`
const CERTIFICATE = `-----BEGIN CERTIFICATE-----
MIIBdTCCARugAwIBAgIUA74PovM1/H7RenMbs5/YIG4ZdEYwCgYIKoZIzj0EAwIw
DzENMAsGA1UEAwwEY2FzdDAgFw0yNjEyMjMyMjMyNDVaGA8yMTI2MTEyOTIyMzI0
NVowDzENMAsGA1UEAwwEY2FzdDBZMBMGByqGSM49AgEGCCqGSM49AwEHA0IABCVi
si4417fR55OVlziNLpDU5bSKinbohGsO68Sl5QuHzWcHiJdDvRGMPdiqBnhCHQZq
gvq1xpO9xj9sokgB6vyjUzBRMB0GA1UdDgQWBBQAbrK3nMQMTtAFr6IhTLh07Ike
zjAfBgNVHSMEGDAWgBQAbrK3nMQMTtAFr6IhTLh07IkezjAPBgNVHRMBAf8EBTAD
AQH/MAoGCCqGSM49BAMCA0gAMEUCIBZBLtLe7L/0Pbxltru79/QvdLrXwPjumFPR
pKwwVLbFAiEAi0IYR4zSa6ID/UFet1kPbcxPaaWtHLjtUhBjBSqcFbc=
-----END CERTIFICATE-----`

export const PLATFORM = "urn:x-cast:com.google.cast"
export const TRANSPORT = "transport-1"

interface ReceivedMessage {
    destination: string
    namespace: string
    data: { type: string; requestId?: number; [member: string]: unknown }
}

interface LaunchAnswer {
    type: string
    status?: object
}

const LAUNCHED: LaunchAnswer = {
    type: "RECEIVER_STATUS",
    status: { applications: [{ appId: CAST_APP_ID, sessionId: "session-1", transportId: TRANSPORT, isIdle: false }] },
}

/**
 * A fake cast device on this machine for tests. It speaks the protocol but plays nothing, and closes after the test.
 */
export class LoopbackDevice {
    readonly received: ReceivedMessage[] = []
    isConnected = false
    private sender?: TLSSocket
    private readonly server = createServer({ key: KEY, cert: CERTIFICATE }, (socket) => this.accept(socket))

    private constructor(private readonly launchAnswer: LaunchAnswer | null) {}

    /** If `launchAnswer` is null, the device never responds to launch requests. */
    static async start({ launchAnswer = LAUNCHED }: { launchAnswer?: LaunchAnswer | null } = {}) {
        const device = new LoopbackDevice(launchAnswer)
        device.server.listen(0, "127.0.0.1")
        await once(device.server, "listening")
        onTestFinished(() => {
            device.sender?.destroy()
            device.server.close()
        })
        return device
    }

    get port() {
        return (this.server.address() as AddressInfo).port
    }

    /** Sends a message from the device ("receiver-0") or from the application that it runs (`TRANSPORT`). */
    tell(source: "receiver-0" | typeof TRANSPORT, namespace: string, data: object) {
        const payload = JSON.stringify(data)
        this.write(encodeCastMessage({ source, destination: "*", namespace, payload }))
    }

    write(bytes: Buffer) {
        this.sender?.write(bytes)
    }

    private accept(socket: TLSSocket) {
        let partial: Buffer = Buffer.alloc(0)
        this.sender = socket
        this.isConnected = true
        socket.on("error", () => {})
        socket.on("close", () => {
            this.isConnected = false
        })
        socket.on("data", (bytes) => {
            const { messages, rest } = readCastMessages(Buffer.concat([partial, bytes]))
            partial = rest
            for (const { destination, namespace, payload = "" } of messages) {
                this.hear({ destination, namespace, data: JSON.parse(payload) })
            }
        })
    }

    private hear(message: ReceivedMessage) {
        this.received.push(message)
        const { type, requestId } = message.data
        if (type === "LAUNCH" && this.launchAnswer) {
            this.tell("receiver-0", message.namespace, { ...this.launchAnswer, requestId })
        }
    }
}
