import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { usePluginEventHandlerTriggeredEvent } from "../events/component-events"
import { usePluginTray } from "../tray/plugin-tray-context"
import type { PluginProperties } from "./plugin-registry"

/** Tells the plugin around that a handler's moment has come. A property that names no handler tells nothing. */
export function usePluginHandler() {
    const { sendEventHandlerTriggeredEvent } = usePluginEventHandlerTriggeredEvent()
    const { extensionId } = usePluginTray().trayIcon
    return useLatestCallback((handler: unknown, event: PluginProperties = {}) => {
        if (typeof handler === "string" && handler) {
            sendEventHandlerTriggeredEvent({ handlerName: handler, event }, extensionId)
        }
    })
}
