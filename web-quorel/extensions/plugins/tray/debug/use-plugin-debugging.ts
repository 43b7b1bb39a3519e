import { useCallback } from "react"
import { useListDevelopmentModeExtensions, useReloadExternalExtension } from "@/core/api/extension-management"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { usePluginDebugLogs } from "./use-plugin-debug-logs"

/** Delay in ms after which the server no longer lists an unloaded extension. */
const UNLOADING_TIME = 1000

export function usePluginDebugging() {
    const { data: extensions, refetch } = useListDevelopmentModeExtensions()
    const { mutate: reloadExternalExtension, isPending: isReloadingExtension } = useReloadExternalExtension()

    const refetchLater = useCallback(() => {
        setTimeout(refetch, UNLOADING_TIME)
    }, [refetch])
    useWebsocketMessageListener({ type: "plugin-unloaded", onMessage: refetchLater })

    return {
        ...usePluginDebugLogs(),
        developmentModeExtensions: extensions ?? [],
        reloadExternalExtension,
        isReloadingExtension,
    }
}
