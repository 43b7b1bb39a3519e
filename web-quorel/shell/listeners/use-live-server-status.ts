import { useQueryClient } from "@tanstack/react-query"
import { useCallback, useEffect, useLayoutEffect } from "react"
import { API_ENDPOINTS } from "@/core/api/endpoints"
import { useGetStatus } from "@/core/api/status"
import { createLogger } from "@/core/browser/logger"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useServerStatus, useSetServerStatus } from "@/core/state/server-status"

const POLL_INTERVAL = 2000

const serverLog = createLogger("SERVER")
const log = createLogger("Data Wrapper")

/** Keeps the shared server status current, and asks again and again until the server is ready. */
export function useLiveServerStatus() {
    const queryClient = useQueryClient()
    const { data, dataUpdatedAt, isLoading, refetch } = useGetStatus()
    const setServerStatus = useSetServerStatus()
    // Not the answer itself: pages read the shared status, which a login or a change of settings writes too.
    const status = useServerStatus()
    const isReady = status?.serverReady === true

    // biome-ignore lint/correctness/useExhaustiveDependencies: an answer equal to the one before it counts as well
    useLayoutEffect(() => {
        if (!data) return
        // The whole record holds passwords and keys, which a log must not.
        const { serverReady, isOffline, updating, version } = data
        serverLog.info("Server status", { serverReady, isOffline, updating, version })
        setServerStatus(data)
    }, [data, dataUpdatedAt, setServerStatus])

    useEffect(() => {
        if (isReady) return
        const interval = setInterval(() => {
            log.info("Refetching server status")
            // An answer may take longer than the interval; cancelled each time, it would never come.
            void refetch({ cancelRefetch: false })
        }, POLL_INTERVAL)
        return () => {
            log.info("Clearing interval")
            clearInterval(interval)
        }
    }, [isReady, refetch])

    const onServerReady = useCallback(() => {
        log.info("Anilist data loaded, refetching server status")
        void refetch()
    }, [refetch])
    useWebsocketMessageListener({ type: "server-ready", onMessage: onServerReady })

    const onSettingsChanged = useCallback(() => {
        log.info("Settings changed, refetching server status")
        void queryClient.invalidateQueries({ queryKey: [API_ENDPOINTS.SETTINGS.GetSettings.key] })
        void refetch()
    }, [queryClient, refetch])
    useWebsocketMessageListener({ type: "settings-changed", onMessage: onSettingsChanged })

    return { status, isLoading }
}
