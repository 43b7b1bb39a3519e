import { useReconnectCount } from "@/core/socket/use-reconnect-count"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"

/** Calls `onReturn` each time the connection to the server is restored. */
export function useOnReconnect(onReturn: () => void): void {
    useUpdateEffect(onReturn, [useReconnectCount()])
}
