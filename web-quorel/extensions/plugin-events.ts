import { useCallback } from "react"
import type { WebviewSidebarPayload } from "@/core/records/plugin-webview"
import { useWebsocketPluginMessageListener } from "@/core/socket/use-websocket-listener"
import { useWebsocketSender } from "@/core/socket/use-websocket-sender"

type PluginEventHandler<Payload> = (payload: Payload, extensionId: string) => void

/** Tells the plugins that there is a sidebar that wants their entries. */
export function usePluginWebviewSidebarMountedEvent() {
    const { sendPluginMessage } = useWebsocketSender()
    const sendWebviewSidebarMountedEvent = useCallback(
        (payload: Record<string, never>, extensionId = "") => {
            sendPluginMessage("webview:sidebar-mounted", payload, extensionId)
        },
        [sendPluginMessage],
    )
    return { sendWebviewSidebarMountedEvent }
}

/** With an empty extension id, every plugin's entries arrive. A new `handler` subscribes anew. */
export function usePluginWebviewSidebarListener(
    handler: PluginEventHandler<WebviewSidebarPayload>,
    extensionId: string,
): void {
    useWebsocketPluginMessageListener({ type: "webview:sidebar", extensionId, onMessage: handler })
}
