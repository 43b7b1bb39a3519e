import { useStore } from "jotai"
import { useEffect } from "react"
import { websocketConnectedAtom } from "./socket-state"

/**
 * Calls `onLoss`, which should be memoized, when the connection to the server is lost. Use this to reset the state of
 * running operations, because the page may miss the events that report their end. After a reconnect, the server reports
 * operations that are still running.
 */
export function useConnectionLoss(onLoss: () => void): void {
    const store = useStore()
    useEffect(
        () =>
            store.sub(websocketConnectedAtom, () => {
                if (!store.get(websocketConnectedAtom)) onLoss()
            }),
        [store, onLoss],
    )
}
