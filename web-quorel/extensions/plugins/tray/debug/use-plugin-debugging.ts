/*
 * Combines the list of development extensions, the reload action and the debug logs into one
 * object. When a plugin is unloaded, the list is fetched again after a delay, while
 * usePluginDebugLogs handles the same message at once.
 */
import { useCallback } from "react"
import { useListDevelopmentModeExtensions, useReloadExternalExtension } from "@/core/api/extension-management"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { usePluginDebugLogs } from "./use-plugin-debug-logs"

/** Time in ms after which the server should have removed an unloaded extension from its list. */
const UNLOADING_TIME = 1000

export function usePluginDebugging() {
    const { data: extensions, refetch } = useListDevelopmentModeExtensions()
    const { mutate: reloadExternalExtension, isPending: isReloadingExtension } = useReloadExternalExtension()

    // An immediate refetch could still return the extension that has just been unloaded.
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
