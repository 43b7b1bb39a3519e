import { useAtomValue } from "jotai"
import { useEffect, useRef } from "react"
import { websocketConnectedAtom } from "@/core/socket/socket-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

/** Calls back each time the server is there again after it was away. */
export function useAfterOutage(onReturn: () => void): void {
    const isConnected = useAtomValue(websocketConnectedAtom)
    const wasConnected = useRef(false)
    const notify = useLatestCallback(onReturn)

    useEffect(() => {
        if (!isConnected) return
        if (wasConnected.current) notify()
        wasConnected.current = true
    }, [isConnected, notify])
}
