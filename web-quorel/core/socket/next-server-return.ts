import type { useStore } from "jotai"
import { websocketConnectedAtom } from "./socket-state"

/** Resolves when the server is there again after an outage. The socket stays open over a short one. */
export function nextServerReturn(store: ReturnType<typeof useStore>): Promise<void> {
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
