import { useServerReturns } from "@/core/socket/use-server-returns"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"

/** Calls `onReturn` each time the connection to the server is restored. */
export function useAfterOutage(onReturn: () => void): void {
    useUpdateEffect(onReturn, [useServerReturns()])
}
