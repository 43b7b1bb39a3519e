/*
 * Keeps the sidebar entries that plugins send for their web view pages. Mounting announces the
 * sidebar to the plugins, their answers arrive through a listener and are stored by extension, and
 * unloading a plugin removes its entry. On each render the stored items become menu items, with
 * the current one determined from the path and the "id" parameter.
 */
import { type ComponentType, useCallback, useState } from "react"
import { createLogger } from "@/core/browser/logger"
import { usePathname, useSearchParams } from "@/core/navigation/router"
import type { WebviewSidebarPayload } from "@/core/records/plugin-webview"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import {
    usePluginWebviewSidebarListener,
    usePluginWebviewSidebarMountedEvent,
} from "@/extensions/plugins/events/sidebar-events"
import { removePluginItems, replacePluginItems } from "@/extensions/plugins/plugin-items"
import { usePluginContentRequest } from "@/extensions/plugins/use-plugin-content-request"
import type { SidebarMenuItem } from "./main-menu-items"
import { createPluginIcon } from "./plugin-icon"

interface PluginWebviewSidebarItem {
    extensionId: string
    label: string
    icon: string
    iconType: ComponentType<{ className?: string }>
}

const log = createLogger("PLUGIN WEBVIEW SIDEBAR ITEMS")

/**
 * Returns the sidebar entries of plugins whose web view has its own page. Plugins send these entries after they are
 * notified that the sidebar has mounted.
 */
export function usePluginWebviewSidebarItems(): SidebarMenuItem[] {
    const pathname = usePathname()
    const shownExtension = useSearchParams().get("id")
    const [items, setItems] = useState<PluginWebviewSidebarItem[]>([])

    // Both handlers change the items through an updater function. They therefore need no
    // dependencies, keep their identity between renders and don't work with an outdated list.
    const onSidebarItem = useCallback(({ label, icon }: WebviewSidebarPayload, extensionId: string) => {
        log.info("Setting up webview sidebar item", extensionId)
        setItems((before) => {
            // Reuses the icon component if the plugin sends the same icon again, for example with
            // a new label. React would treat a different component as another element type and
            // mount the icon anew.
            const shown = before.find((item) => item.extensionId === extensionId && item.icon === icon)
            const item = { extensionId, label, icon, iconType: shown?.iconType ?? createPluginIcon(icon) }
            return replacePluginItems(before, extensionId, [item])
        })
    }, [])
    usePluginWebviewSidebarListener(onSidebarItem, "")

    const onPluginUnloaded = useCallback((extensionId: string | null | undefined) => {
        setItems((before) => removePluginItems(before, extensionId))
    }, [])
    useWebsocketMessageListener({ type: "plugin-unloaded", onMessage: onPluginUnloaded })

    const { sendWebviewSidebarMountedEvent } = usePluginWebviewSidebarMountedEvent()
    // Plugins answer this event through the listener registered above, so keep that registration
    // before it.
    usePluginContentRequest(() => sendWebviewSidebarMountedEvent({}))

    // The ID is encoded for the link, while reading the search parameter decodes it again. "a&b"
    // becomes "a%26b" in the URL but is still compared as "a&b".
    return items.map(({ extensionId, label, iconType }) => ({
        id: extensionId,
        name: label,
        href: `/webview?id=${encodeURIComponent(extensionId)}`,
        iconType,
        isCurrent: pathname === "/webview" && shownExtension === extensionId,
    }))
}
