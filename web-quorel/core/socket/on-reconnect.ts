import type { useStore } from "jotai"
import { websocketConnectedAtom } from "./socket-state"

type Store = ReturnType<typeof useStore>

/**
 * Calls `callback` each time the socket reconnects or the browser is back online, until the returned function is
 * called. Both are needed, because a connection to a server on this machine survives an internet outage.
 */
export function onReconnect(store: Store, callback: () => void): () => void {
    const unsubscribe = store.sub(websocketConnectedAtom, () => store.get(websocketConnectedAtom) && callback())
    window.addEventListener("online", callback)
    return () => {
        unsubscribe()
        window.removeEventListener("online", callback)
    }
}

/** Resolves when the socket reconnects or the browser is back online. */
export function waitForReconnect(store: Store): Promise<void> {
    return new Promise((resolve) => {
        const stop = onReconnect(store, () => {
            stop()
            resolve()
        })
    })
}
