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

/** Keeps the shared server status up to date, and polls the server until it's ready. */
export function useLiveServerStatus() {
    const queryClient = useQueryClient()
    const { data, dataUpdatedAt, isLoading, refetch } = useGetStatus()
    const setServerStatus = useSetServerStatus()
    // Use the shared status instead of the response, because a login or a settings change also updates it.
    const status = useServerStatus()
    const isReady = status?.serverReady === true

    // biome-ignore lint/correctness/useExhaustiveDependencies: also handles a response that equals the previous one
    useLayoutEffect(() => {
        if (!data) return
        // Don't log the whole status, because it contains passwords and keys.
        const { serverReady, isOffline, updating, version } = data
        serverLog.info("Server status", { serverReady, isOffline, updating, version })
        setServerStatus(data)
    }, [data, dataUpdatedAt, setServerStatus])

    useEffect(() => {
        if (isReady) return
        const interval = setInterval(() => {
            log.info("Refetching server status")
            // Don't cancel the running request: if responses take longer than the interval, none would ever arrive.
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
