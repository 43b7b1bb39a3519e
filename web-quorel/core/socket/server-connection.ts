import { atom, type createStore } from "jotai"
import {
    type ClientIdentity,
    ensureClientIdentity,
    setClientIdentity,
    subscribeClientIdentity,
} from "../api/client-identity"
import { getServerBaseUrl } from "../api/server-address"
import { createLogger } from "../browser/logger"
import { serverAuthTokenAtom } from "../state/server-auth-token"
import { serverStatusAtom } from "../state/server-status"
import { Heartbeat } from "./heartbeat"
import { PluginFrameQueue } from "./plugin-frame-queue"
import { clientIdAtom, websocketAtom, websocketConnectedAtom, websocketRetryCountAtom } from "./socket-state"
import { readControlFrame } from "./websocket-message"

const SHORTEST_RECONNECT_DELAY = 1000
const LONGEST_RECONNECT_DELAY = 3000
/**
 * Time limit for the WebSocket handshake in ms, because a hung server accepts connections but never responds. The limit
 * is long, so that slow servers can still respond.
 */
const LONGEST_HANDSHAKE = 15_000

const log = createLogger("WebsocketProvider")

/** True if a required token is missing. The server is assumed to require one until its first status arrives. */
const isBlockedAtom = atom((get) => get(serverStatusAtom)?.serverHasPassword !== false && !get(serverAuthTokenAtom))

/**
 * Maintains one socket to the server between `start` and `stop`, and publishes the socket and its state in the store.
 */
export class ServerConnection {
    private socket: WebSocket | undefined
    private heartbeat: Heartbeat | undefined
    private handshakeTimer: ReturnType<typeof setTimeout> | undefined
    private reconnectTimer: ReturnType<typeof setTimeout> | undefined
    /**
     * Aborted when a socket is replaced or no longer needed, so that its late close or error event doesn't trigger a
     * reconnect.
     */
    private listening = new AbortController()
    private subscriptions: (() => void)[] = []

    constructor(private readonly store: ReturnType<typeof createStore>) {}

    start(): void {
        this.publishIdentity(ensureClientIdentity())
        this.subscriptions = [
            subscribeClientIdentity((identity) => this.publishIdentity(identity)),
            this.store.sub(isBlockedAtom, () => this.followBlocking()),
        ]
        this.followBlocking()
    }

    stop(): void {
        for (const unsubscribe of this.subscriptions) unsubscribe()
        this.disconnect()
    }

    private publishIdentity({ clientId }: ClientIdentity): void {
        log.info("Tovarin-Client-Id", clientId)
        this.store.set(clientIdAtom, clientId || null)
    }

    private followBlocking(): void {
        if (this.store.get(isBlockedAtom)) this.disconnect()
        else this.connect()
    }

    private connect(): void {
        this.giveUpSocket()
        try {
            const socket = new WebSocket(buildSocketUrl(this.store.get(serverAuthTokenAtom)))
            this.socket = socket
            this.heartbeat = new Heartbeat(socket, () => this.closeAndReconnect())
            this.listenTo(socket)
            this.handshakeTimer = setTimeout(() => this.endHandshake(), LONGEST_HANDSHAKE)
            this.store.set(websocketAtom, socket)
        } catch (error) {
            log.error("Failed to create WebSocket connection:", error)
            this.scheduleReconnect()
        }
    }

    private disconnect(): void {
        this.giveUpSocket()
        this.store.set(websocketAtom, null)
        this.store.set(websocketConnectedAtom, false)
    }

    private giveUpSocket(): void {
        this.clearTimers()
        this.listening.abort()
        this.socket?.close()
        this.socket = undefined
    }

    private clearTimers(): void {
        this.heartbeat?.stop()
        clearTimeout(this.handshakeTimer)
        clearTimeout(this.reconnectTimer)
    }

    /** Closing a socket before it opens triggers its error and close events, which schedule the next attempt. */
    private endHandshake(): void {
        log.warn("The server did not respond to the WebSocket handshake")
        this.socket?.close()
    }

    private listenTo(socket: WebSocket): void {
        this.listening = new AbortController()
        const { signal } = this.listening
        new PluginFrameQueue(socket, signal)
        socket.addEventListener("open", () => this.onOpen(), { signal })
        socket.addEventListener("message", (frame) => this.onMessage(frame), { signal })
        socket.addEventListener("close", (event) => this.onClose(event), { signal })
        socket.addEventListener("error", (event) => this.onError(event), { signal })
    }

    private onOpen(): void {
        log.info("WebSocket connection opened")
        clearTimeout(this.handshakeTimer)
        this.store.set(websocketConnectedAtom, true)
        this.store.set(websocketRetryCountAtom, 0)
        this.heartbeat?.start()
    }

    private onMessage(frame: MessageEvent): void {
        const { type, payload } = readControlFrame(frame)
        if (type === "pong") this.heartbeat?.receivePong()
        if (type === "client-identity") setClientIdentity(stringOrEmpty(payload.clientId), stringOrEmpty(payload.proof))
    }

    private onClose({ code, reason }: CloseEvent): void {
        log.info(`WebSocket connection closed: ${code} ${reason}`)
        this.scheduleReconnect()
    }

    private onError(event: Event): void {
        log.error("WebSocket encountered an error:", event)
        this.closeAndReconnect()
    }

    private closeAndReconnect(): void {
        this.socket?.close()
        this.scheduleReconnect()
    }

    /**
     * Runs twice if a connection can't be established: on the socket's error event and on its close event.
     * `ServerWatchdog` relies on the resulting retry count.
     */
    private scheduleReconnect(): void {
        this.clearTimers()
        this.store.set(websocketConnectedAtom, false)

        const attempt = this.store.get(websocketRetryCountAtom) + 1
        this.store.set(websocketRetryCountAtom, attempt)
        const delay = Math.min(SHORTEST_RECONNECT_DELAY * 2 ** (attempt - 1), LONGEST_RECONNECT_DELAY)
        log.info(`Reconnecting in ${delay}ms (attempt ${attempt})`)
        this.reconnectTimer = setTimeout(() => this.connect(), delay)
    }
}

function buildSocketUrl(token: string | undefined): string {
    const { clientId, clientIdProof } = ensureClientIdentity()
    const query = new URLSearchParams()
    if (clientId) query.set("id", clientId)
    if (clientIdProof) query.set("proof", clientIdProof)
    query.set("platform", "quorel")
    if (token) query.set("token", token)
    const scheme = window.location.protocol === "https:" ? "wss" : "ws"
    return `${scheme}://${getServerBaseUrl(true)}/events?${query}`
}

function stringOrEmpty(value: unknown): string {
    return typeof value === "string" ? value : ""
}
