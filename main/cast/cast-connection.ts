/*
 * Runs one session with a cast device over a single `CastClient` socket. `launch()` comes first:
 * it opens the socket, starts the heartbeat and listens for receiver statuses, and the first
 * status that lists the application creates the channels to it. Until then, media requests and
 * messages to the application are dropped. Media statuses and messages from the receiver page come
 * back as events, and the end of the socket leads to a single "close" event.
 */
import { EventEmitter } from "node:events"
import type {
    CastDevice,
    CastMediaStatus,
    CastReceiverMessage,
    CastReceiverSession,
    CastSenderMessage,
} from "../../src/cast/cast-types"
import { type CastChannel, CastClient } from "./cast-client"

/**
 * Channels compare namespaces exactly, so the receiver page has to use this same string.
 */
export const CAST_NAMESPACE = "urn:x-cast:com.quorel.cast"
/**
 * Application ID under which the receiver page's URL is registered with Google Cast. Casting doesn't work with the
 * fallback ID, because that ID isn't registered.
 */
export const CAST_APP_ID = import.meta.env.VITE_CAST_APP_ID ?? "00000000"

const PLATFORM = "urn:x-cast:com.google.cast"
const SENDER = "sender-0"
/**
 * Addresses the device itself, whereas a launched application is addressed by its transport ID.
 */
const RECEIVER = "receiver-0"

/**
 * In milliseconds, like `LAUNCH_TIMEOUT`.
 */
const HEARTBEAT_INTERVAL = 5000
const LAUNCH_TIMEOUT = 15_000

/**
 * A response repeats the `requestId` of its request, which is how `launchApplication()` tells its
 * own response from other statuses.
 */
interface ReceiverMessage {
    type: string
    requestId?: number
    status?: { applications?: (CastReceiverSession & { appId: string })[] }
}

/** Media status in the form that the device sends. */
type MediaStatusEntry = Omit<CastMediaStatus, "duration"> & { media?: { duration?: number } }

interface MediaMessage {
    type: string
    status?: MediaStatusEntry[]
}

interface CastConnectionEvents {
    mediaStatus: [MediaStatusEntry]
    receiverMessage: [CastReceiverMessage]
    /** Emitted once, after all other events. The error is set if the connection failed. */
    close: [error?: Error]
}

/**
 * Both channels are created together for the same transport ID, so there are either both or none.
 */
interface ApplicationChannels {
    media: CastChannel<MediaMessage>
    custom: CastChannel<CastReceiverMessage>
}

/** Connects to a cast device, launches the receiver application on it, and exchanges messages with both. */
export class CastConnection extends EventEmitter<CastConnectionEvents> {
    /** True once the device has accepted the connection. */
    isOpen = false
    /**
     * Set once `launch()` has succeeded, so it's still undefined while the application is starting
     * on a connected device.
     */
    session?: CastReceiverSession
    /**
     * First entry of the latest status that had one. An empty status list leaves the previous
     * entry in place.
     */
    mediaStatus?: MediaStatusEntry
    private readonly client = new CastClient()
    /**
     * Created before there's a socket, which works because a channel looks up the socket when it
     * sends. Field initializers run in order, so `client` has to be declared above.
     */
    private readonly receiver = this.client.createChannel<ReceiverMessage>(SENDER, RECEIVER, `${PLATFORM}.receiver`)
    private application?: ApplicationChannels
    private heartbeat?: NodeJS.Timeout

    constructor(
        readonly device: CastDevice,
        private readonly nextRequestId: () => number,
    ) {
        super()
        this.client.on("close", (error) => {
            clearInterval(this.heartbeat)
            this.emit("close", error)
        })
    }

    /**
     * Connects to the device and launches the receiver application. Rejects if either fails or the connection closes.
     */
    async launch(): Promise<CastReceiverSession> {
        // Needed because `open()` just waits for the connect callback and would stay pending
        // forever if the socket failed. If the connection closes after a successful launch, this
        // promise still rejects, but the races have already attached handlers to it, so the
        // rejection doesn't count as unhandled.
        const whenClosed = new Promise<never>((_, reject) => {
            this.once("close", (error) => reject(error ?? new Error("The connection to the cast device has ended")))
        })
        await Promise.race([this.open(), whenClosed])
        this.session = await Promise.race([this.launchApplication(), whenClosed])
        return this.session
    }

    close() {
        this.client.close()
    }

    tellApplication(message: CastSenderMessage) {
        this.application?.custom.send(message)
    }

    /** Returns the request's ID, or undefined if the device hasn't reported a running receiver application yet. */
    requestMedia(request: { type: string; [member: string]: unknown }): number | undefined {
        return this.application && this.request(this.application.media, request)
    }

    /**
     * Does nothing before the first media status, because a command has to name the media session
     * that it's for.
     */
    controlMedia(type: "PLAY" | "PAUSE" | "STOP" | "SEEK", details?: object) {
        if (!this.mediaStatus) return
        this.requestMedia({ type, mediaSessionId: this.mediaStatus.mediaSessionId, ...details })
    }

    /**
     * Needs just an open socket, not a running application, so a STOP request can also end an
     * application that's still being launched.
     */
    requestReceiver(request: { type: string; [member: string]: unknown }) {
        if (this.isOpen) this.request(this.receiver, request)
    }

    private request(channel: CastChannel<unknown>, request: object) {
        const requestId = this.nextRequestId()
        channel.send({ ...request, requestId })
        return requestId
    }

    private async open() {
        await new Promise<void>((resolve) => this.client.connect(this.device.host, this.device.port, resolve))
        this.isOpen = true
        // The cast protocol expects a CONNECT message to each destination before any other message
        // to it. `openApplication()` does the same for the application.
        this.client.createChannel(SENDER, RECEIVER, `${PLATFORM}.tp.connection`).send({ type: "CONNECT" })
        const heartbeat = this.client.createChannel<{ type: string }>(SENDER, RECEIVER, `${PLATFORM}.tp.heartbeat`)
        heartbeat.listen(({ type }) => type === "PING" && heartbeat.send({ type: "PONG" }))
        this.heartbeat = setInterval(() => heartbeat.send({ type: "PING" }), HEARTBEAT_INTERVAL)
        // Listeners run in the order of their registration, and this one precedes the one in
        // `launchApplication()`. The application's channels therefore exist by the time the launch
        // promise resolves. `??=` keeps them when later statuses list the application again.
        this.receiver.listen((message) => {
            const application = message.type === "RECEIVER_STATUS" && findApplication(message)
            if (application) this.application ??= this.openApplication(application.transportId)
        })
    }

    private openApplication(transportId: string): ApplicationChannels {
        this.client.createChannel(SENDER, transportId, `${PLATFORM}.tp.connection`).send({ type: "CONNECT" })
        const media = this.client.createChannel<MediaMessage>(SENDER, transportId, `${PLATFORM}.media`)
        media.listen(({ type, status }) => {
            if (type !== "MEDIA_STATUS" || !status?.[0]) return
            this.mediaStatus = status[0]
            this.emit("mediaStatus", this.mediaStatus)
        })
        const custom = this.client.createChannel<CastReceiverMessage>(SENDER, transportId, CAST_NAMESPACE)
        custom.listen((message) => this.emit("receiverMessage", message))
        return { media, custom }
    }

    /**
     * Settles with the response to the launch request: resolves if it lists the application, and
     * rejects for any other response or after the timeout. If the connection closes, this only
     * cleans up, and the rejection comes from `whenClosed` in `launch()`.
     */
    private launchApplication() {
        return new Promise<CastReceiverSession>((resolve, reject) => {
            const end = () => {
                clearTimeout(timeout)
                ignore()
            }
            const timeout = setTimeout(() => {
                end()
                reject(new Error("App launch timed out"))
            }, LAUNCH_TIMEOUT)
            const ignore = this.receiver.listen((message) => {
                // `requestId` is declared further down, but no response can arrive before this
                // function has run to its end.
                if (message.requestId !== requestId) return
                end()
                const application = message.type === "RECEIVER_STATUS" && findApplication(message)
                if (!application) return reject(new Error("Failed to launch app"))
                resolve({ sessionId: application.sessionId, transportId: application.transportId })
            })
            const requestId = this.request(this.receiver, { type: "LAUNCH", appId: CAST_APP_ID })
            this.once("close", end)
        })
    }
}

/**
 * Matches the application ID, since the device may be running a different application. Undefined
 * if the message has no status or no list.
 */
const findApplication = ({ status }: ReceiverMessage) =>
    status?.applications?.find(({ appId }) => appId === CAST_APP_ID)
