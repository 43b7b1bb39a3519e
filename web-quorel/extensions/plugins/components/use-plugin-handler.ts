import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { usePluginEventHandlerTriggeredEvent } from "../events/component-events"
import { usePluginTray } from "../tray/plugin-tray-context"
import type { PluginProperties } from "./plugin-registry"

/**
 * Returns a function that sends an event to the plugin's handler with the given name. Without a name, the function does
 * nothing.
 */
export function usePluginHandler() {
    const { sendEventHandlerTriggeredEvent } = usePluginEventHandlerTriggeredEvent()
    const { extensionId } = usePluginTray().trayIcon
    return useLatestCallback((handler: unknown, event: PluginProperties = {}) => {
        if (typeof handler === "string" && handler) {
            sendEventHandlerTriggeredEvent({ handlerName: handler, event }, extensionId)
        }
    })
}
