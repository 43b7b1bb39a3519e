import type { useStore } from "jotai"
import { websocketConnectedAtom } from "./socket-state"

/**
 * Resolves when the socket reconnects or the browser is back online. Both are needed, because a connection to a server
 * on this machine survives an internet outage.
 */
export function waitForReconnect(store: ReturnType<typeof useStore>): Promise<void> {
    return new Promise((resolve) => {
        const stop = store.sub(websocketConnectedAtom, () => store.get(websocketConnectedAtom) && finish())
        window.addEventListener("online", finish)
        function finish(): void {
            stop()
            window.removeEventListener("online", finish)
            resolve()
        }
    })
}
