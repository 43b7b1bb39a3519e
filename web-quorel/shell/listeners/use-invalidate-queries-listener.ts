import { useQueryClient } from "@tanstack/react-query"
import { useCallback } from "react"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"

/** Refetches the operations that the server reports as outdated. */
export function useInvalidateQueriesListener(): void {
    const queryClient = useQueryClient()
    const invalidateQueries = useCallback(
        (keys: string[] | null | undefined) => {
            for (const key of keys ?? []) void queryClient.invalidateQueries({ queryKey: [key] })
        },
        [queryClient],
    )
    useWebsocketMessageListener({ type: "invalidate-queries", onMessage: invalidateQueries })
}
