/*
 * Keeps a list of discovered cast devices and at most one current connection, through which it
 * loads and controls media. `connect()` takes a device from that list, so discovery has to find it
 * first. Commands go to the current connection and do nothing without one, except `loadMedia()`,
 * which throws. Reports from the device and the receiver page come back as events. Failures become
 * "error" events, which need a listener, because an event emitter throws them otherwise.
 */
import { EventEmitter } from "node:events"
import type {
    CastDevice,
    CastMediaRequest,
    CastMediaStatus,
    CastReceiverMessage,
    CastReceiverSession,
    CastSenderStatus,
    CastSessionState,
    CastSubtitleEvent,
    CastTrackInfo,
} from "../../src/cast/cast-types"
import { createScopedLogger } from "../log"
import { CastConnection } from "./cast-connection"
import { discoverCastDevices } from "./device-discovery"
import { getLanAddress, rewriteUrlForLan } from "./lan-address"

const log = createScopedLogger("Cast")

/**
 * Videos with these MIME types are sent as video/mp4, because a device may reject the type although it can play the
 * video.
 */
const DISGUISED_TYPES = ["video/x-matroska", "video/webm"]

/**
 * `type` tells whether the search, the socket or the receiver page failed. A launch that the
 * device refuses isn't reported this way, but rejects the promise from `connect()`.
 */
export interface CastFailure {
    type: "discovery" | "connection" | "receiver"
    message: string
}

interface CastSenderEvents {
    deviceFound: [CastDevice]
    sessionUpdate: [CastSessionState]
    mediaStatus: [CastMediaStatus]
    receiverReady: []
    subtitleTrackChanged: [{ trackNumber: number }]
    error: [CastFailure]
}

/** Finds cast devices, and plays media on one of them. */
export class CastSender extends EventEmitter<CastSenderEvents> {
    /**
     * Keyed by device ID. The devices stay listed after a search has been stopped, so connecting
     * still works, and the next search clears them.
     */
    private readonly devices = new Map<string, CastDevice>()
    private endDiscovery?: () => void
    private connection?: CastConnection
    /**
     * Goes on counting across connections. The first ID is 1, so `loadMedia()` can treat a falsy
     * ID as missing.
     */
    private lastRequestId = 0

    getLanIP(): string {
        return getLanAddress()
    }

    startDiscovery() {
        this.stopDiscovery()
        log.info("Starting device discovery")
        this.devices.clear()
        // Handles both errors during the search and one thrown while starting it, so callers get
        // an event in either case.
        const fail = (error: Error) => {
            log.error("Discovery error:", error)
            this.emit("error", { type: "discovery", message: error.message })
        }
        try {
            this.endDiscovery = discoverCastDevices({ found: (device) => this.addDevice(device), failed: fail })
        } catch (error) {
            fail(error as Error)
        }
    }

    stopDiscovery() {
        this.endDiscovery?.()
        this.endDiscovery = undefined
    }

    getDevices(): CastDevice[] {
        // Returns a new array, which callers can sort without affecting the list.
        return [...this.devices.values()]
    }

    /** Connects to the device and launches the receiver application. Closes any previous connection first. */
    async connect(deviceId: string): Promise<CastReceiverSession> {
        const device = this.devices.get(deviceId)
        if (!device) throw new Error(`Device not found: ${deviceId}`)
        // Also ends a connection that's still being launched, whose own `connect()` promise then
        // rejects.
        if (this.connection) this.disconnect()

        log.info("Connecting to", device.name, device.host, device.port)
        const connection = new CastConnection(device, () => ++this.lastRequestId)
        // Set before the launch, so that `disconnect()` or another `connect()` can reach a
        // connection that isn't ready yet.
        this.connection = connection
        // Passes on selected members and moves `duration` up from `media`. It's undefined if the
        // device sent no media details.
        connection.on("mediaStatus", ({ mediaSessionId, playerState, currentTime, media, volume, idleReason }) => {
            const duration = media?.duration
            this.emit("mediaStatus", { mediaSessionId, playerState, currentTime, duration, volume, idleReason })
        })
        connection.on("receiverMessage", (message) => this.hearReceiver(message))
        connection.on("close", (error) => {
            // `disconnect()` clears the field before it closes the connection, so a deliberate end
            // stops here and isn't reported as a failure.
            if (this.connection !== connection) return
            this.connection = undefined
            if (!error) return
            log.error("Client error:", error)
            this.emit("error", { type: "connection", message: error.message })
        })

        const session = await connection.launch()
        log.info("App launched, session:", session.sessionId)
        this.emit("sessionUpdate", { connected: true, device, sessionId: session.sessionId })
        return session
    }

    disconnect() {
        log.info("Disconnecting")
        const connection = this.connection
        // Cleared before closing, because the "close" listener runs during `close()` and compares
        // itself with this field. STOP has to be sent before that, as a closed channel drops
        // messages.
        this.connection = undefined
        connection?.requestReceiver({ type: "STOP" })
        connection?.close()
        this.emit("sessionUpdate", { connected: false, device: null, sessionId: null })
    }

    getStatus(): CastSenderStatus {
        // Without a connection, the empty object yields false and undefined, which become null
        // below. During a launch, `connected` is already true while `sessionId` is still null.
        const { isOpen = false, device, session, mediaStatus } = this.connection ?? {}
        return {
            connected: isOpen,
            device: (isOpen && device) || null,
            sessionId: session?.sessionId ?? null,
            mediaStatus: mediaStatus ?? null,
        }
    }

    /** Returns the request's ID. */
    loadMedia({ streamUrl, contentType, title, subtitle, imageUrl, duration, serverPort }: CastMediaRequest): number {
        // The device fetches the video itself, so a local host name in the URL would refer to the
        // device instead of this computer.
        const contentId = rewriteUrlForLan(streamUrl, serverPort)
        const isDisguised = DISGUISED_TYPES.includes(contentType)
        // If `duration` is missing or 0, the spread adds nothing, and the request has no such
        // member.
        const requestId = this.connection?.requestMedia({
            type: "LOAD",
            media: {
                contentId,
                contentType: isDisguised ? "video/mp4" : contentType,
                streamType: "BUFFERED",
                metadata: {
                    type: 0,
                    metadataType: 0,
                    title: title || "Unknown",
                    subtitle: subtitle || "",
                    images: imageUrl ? [{ url: imageUrl }] : [],
                },
                ...(duration && { duration }),
            },
            autoplay: true,
            currentTime: 0,
        })
        // There's no ID if there's no connection, or if the device hasn't reported the running
        // application yet.
        if (!requestId) throw new Error("Not connected to a Cast device")
        if (isDisguised) log.info("Spoofing MIME type from", contentType, "to video/mp4")
        log.info("Loading media:", contentId, contentType)
        return requestId
    }

    play() {
        this.connection?.controlMedia("PLAY")
    }

    pause() {
        this.connection?.controlMedia("PAUSE")
    }

    stop() {
        this.connection?.controlMedia("STOP")
    }

    /**
     * The position is in seconds, as in the cast protocol.
     */
    seek(currentTime: number) {
        this.connection?.controlMedia("SEEK", { currentTime })
    }

    setVolume(level: number) {
        // Limits the level to the range from 0 to 1: 1.7 becomes 1, and -0.2 becomes 0.
        const volume = { level: Math.min(1, Math.max(0, level)) }
        this.connection?.requestReceiver({ type: "SET_VOLUME", volume })
    }

    setMuted(muted: boolean) {
        // Uses the same request type as the volume but sends no level with it.
        this.connection?.requestReceiver({ type: "SET_VOLUME", volume: { muted } })
    }

    /** Requests the media status, which arrives in a "mediaStatus" event. */
    getMediaStatus() {
        this.connection?.requestMedia({ type: "GET_STATUS" })
    }

    sendSubtitleEvents(payload: CastSubtitleEvent[]) {
        this.connection?.tellApplication({ type: "subtitleEvents", payload })
    }

    sendSubtitleTracks(payload: CastTrackInfo[]) {
        this.connection?.tellApplication({ type: "setTracks", payload })
    }

    switchSubtitleTrack(trackNumber: number) {
        this.connection?.tellApplication({ type: "switchTrack", payload: { trackNumber } })
    }

    sendFonts(urls: string[], serverPort?: number) {
        // The receiver page loads the fonts over the network, so their URLs need the LAN address
        // just like the video's.
        const payload = urls.map((url) => rewriteUrlForLan(url, serverPort))
        this.connection?.tellApplication({ type: "fonts", payload })
    }

    sendSubtitleHeader(payload: string) {
        this.connection?.tellApplication({ type: "subtitleHeader", payload })
    }

    disableSubtitles() {
        this.connection?.tellApplication({ type: "disableSubtitles" })
    }

    /**
     * The listeners are removed last, so they still get the final "sessionUpdate" from
     * `disconnect()`.
     */
    destroy() {
        this.stopDiscovery()
        this.disconnect()
        this.removeAllListeners()
    }

    private addDevice(device: CastDevice) {
        // A device can respond to a search more than once. The first entry is kept, even if a
        // later one has another address, until a new search starts.
        if (this.devices.has(device.id)) return
        log.info("Found device:", device.name, device.host, device.port)
        this.devices.set(device.id, device)
        this.emit("deviceFound", device)
    }

    private hearReceiver(message: CastReceiverMessage) {
        log.info("Custom message from receiver:", message.type)
        // Messages of types other than the three below are logged but cause no event.
        if (message.type === "receiverReady") this.emit("receiverReady")
        if (message.type === "subtitleTrackChanged") this.emit("subtitleTrackChanged", message.payload)
        if (message.type === "error") {
            log.error("Receiver error:", message.payload)
            this.emit("error", { type: "receiver", message: message.payload })
        }
    }
}
