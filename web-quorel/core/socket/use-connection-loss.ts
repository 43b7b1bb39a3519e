import { useStore } from "jotai"
import { useEffect } from "react"
import { websocketConnectedAtom } from "./socket-state"

/**
 * Calls back, always the same function, when the server can't tell anything any more. What its events would have ended is
 * unknown from then on, and what still goes on it tells again.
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
