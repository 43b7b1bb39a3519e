import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useGetLatestUpdate } from "../api/releases"
import { useWebsocketMessageListener } from "../socket/use-websocket-listener"
import { useServerStatus } from "../state/server-status"

/**
 * Requests the latest release on mount and after each "check-for-updates" event, unless the user has turned off update
 * checks.
 */
export function useLatestUpdate(checkFurther?: () => Promise<void>) {
    const status = useServerStatus()
    const isCheckOff = status?.settings?.library?.disableUpdateCheck === true
    const { data: update, isLoading, refetch } = useGetLatestUpdate({ enabled: !!status && !isCheckOff })

    const checkAgain = useLatestCallback(async () => {
        if (isCheckOff) return
        await refetch()
        await checkFurther?.()
    })
    useWebsocketMessageListener({ type: "check-for-updates", onMessage: checkAgain })

    return { update, isLoading, isCheckOff }
}
