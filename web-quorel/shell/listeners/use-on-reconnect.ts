import { useReconnectCount } from "@/core/socket/use-reconnect-count"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"

export function useOnReconnect(onReturn: () => void): void {
    useUpdateEffect(onReturn, [useReconnectCount()])
}
