import { useServerReturns } from "@/core/socket/use-server-returns"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"

/** Calls back each time the server is there again after it was away. */
export function useAfterOutage(onReturn: () => void): void {
    useUpdateEffect(onReturn, [useServerReturns()])
}
