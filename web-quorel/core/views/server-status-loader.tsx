import { useQueryClient } from "@tanstack/react-query"
import { useCallback, useEffect } from "react"
import { API_ENDPOINTS } from "../api/endpoints"
import { useGetStatus } from "../api/status"
import { createLogger } from "../browser/logger"
import { useWebsocketMessageListener } from "../socket/use-websocket-listener"
import { useServerStatus, useSetServerStatus } from "../state/server-status"

const POLL_INTERVAL = 2000

const serverLog = createLogger("SERVER")
const log = createLogger("Data Wrapper")

/** Keeps the shared server status current, and asks again and again until the server is ready. Draws nothing. */
export function ServerStatusLoader(): null {
    const queryClient = useQueryClient()
    const { data: status, refetch } = useGetStatus()
    const setServerStatus = useSetServerStatus()
    const isReady = useServerStatus()?.serverReady === true

    useEffect(() => {
        if (!status) return
        // The whole record holds passwords and keys, which a log must not.
        const { serverReady, isOffline, updating, version } = status
        serverLog.info("Server status", { serverReady, isOffline, updating, version })
        setServerStatus(status)
    }, [status, setServerStatus])

    useEffect(() => {
        if (isReady) return
        const interval = setInterval(() => {
            log.info("Refetching server status")
            void refetch()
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

    return null
}
