import { useQueryClient } from "@tanstack/react-query"
import { useAtomValue } from "jotai"
import { useEffect, useRef } from "react"
import { websocketConnectedAtom } from "@/core/socket/socket-state"

/** Asks again for what failed while the server was away, as soon as it is back. */
export function useRetryAfterOutage(): void {
    const queryClient = useQueryClient()
    const isConnected = useAtomValue(websocketConnectedAtom)
    const wasConnected = useRef(false)

    useEffect(() => {
        if (!isConnected) return
        if (wasConnected.current) {
            void queryClient.refetchQueries({ type: "active", predicate: ({ state }) => state.status === "error" })
        }
        wasConnected.current = true
    }, [isConnected, queryClient])
}
