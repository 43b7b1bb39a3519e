import { createLogger } from "../browser/logger"
import type { ClientMessage } from "./socket-events"
import { readControlFrame } from "./websocket-message"

const log = createLogger("TAB")

/** Identifies this page until it is reloaded. */
const tabId = `${Date.now()}-${Math.random().toString(36).slice(2)}`

/**
 * Makes this page a main tab (see `isMainTabAtom`) whenever the user opens or returns to it, until a client that isn't
 * a desktop client claims the role. Returns a function that leaves the election.
 */
export function joinMainTabElection(socket: WebSocket | null, setIsMainTab: (isMainTab: boolean) => void): () => void {
    const channel = new BroadcastChannel("main-tab-election")
    const listening = new AbortController()

    const claim = () => {
        if (document.visibilityState !== "visible") return
        channel.postMessage({ type: "claim", tabId })
        log.info("Claimed main tab")
        setIsMainTab(true)
        if (socket?.readyState === WebSocket.OPEN) {
            const message: ClientMessage = { type: "main-tab-claim", payload: { tabId, isDesktop: true } }
            socket.send(JSON.stringify(message))
        }
    }

    const yieldToOthers = (frame: MessageEvent) => {
        const { type, payload } = readControlFrame(frame)
        if (type !== "main-tab-claim" || payload.tabId === tabId || payload.isDesktop === true) return
        setIsMainTab(false)
        log.warning("Yielded")
    }

    const { signal } = listening
    document.addEventListener("visibilitychange", claim, { signal })
    window.addEventListener("focus", claim, { signal })
    socket?.addEventListener("message", yieldToOthers, { signal })
    claim()

    return () => {
        listening.abort()
        channel.close()
    }
}
