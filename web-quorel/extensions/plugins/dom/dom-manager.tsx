import { useCallback } from "react"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"

/** What one plugin has in the page while it runs. */
export function DOMManager({ extensionId, onUnloaded }: { extensionId: string; onUnloaded: () => void }) {
    const onPluginUnloaded = useCallback(
        (unloadedId: string | null | undefined) => {
            if (unloadedId === extensionId) onUnloaded()
        },
        [extensionId, onUnloaded],
    )
    useWebsocketMessageListener({ type: "plugin-unloaded", onMessage: onPluginUnloaded })
    return null
}
