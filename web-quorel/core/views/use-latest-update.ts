import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useGetLatestUpdate } from "../api/releases"
import { useWebsocketMessageListener } from "../socket/use-websocket-listener"
import { useServerStatus } from "../state/server-status"

/** Asks for the newest release, now and whenever the server says so, unless the user wants no such checks. */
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
