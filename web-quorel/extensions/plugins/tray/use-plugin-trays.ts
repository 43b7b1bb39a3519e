import { useStore } from "jotai"
import { useCallback, useMemo } from "react"
import type { PluginSettings } from "@/core/records/extension"
import { useIsMainTabRef } from "@/core/socket/socket-state"
import {
    type PluginMessageHandlers,
    useWebsocketMessageListener,
    useWebsocketPluginMessageHandlers,
} from "@/core/socket/use-websocket-listener"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { TRAY_EVENT_READERS, usePluginListTrayIconsEvent } from "../events/tray-events"
import { removePluginItems, replacePluginItems } from "../plugin-items"
import { usePluginsSuspended } from "../screen/use-plugins-suspended"
import { usePluginContentRequest } from "../use-plugin-content-request"
import { pluginTrayActiveIdAtom, pluginTrayIconsAtom, pluginTrayRequestedAtom } from "./plugin-tray-state"

interface TrayRequests {
    onOpenRequest: (extensionId: string) => void
    onCloseRequest: (extensionId: string) => void
}

/**
 * Handles plugins' tray events. Several components do this at the same time, so handling an event twice must have the
 * same result as handling it once.
 */
export function usePluginTrays(
    settings: PluginSettings | null | undefined,
    { onOpenRequest, onCloseRequest }: TrayRequests,
) {
    const store = useStore()
    const isMainTab = useIsMainTabRef()
    const arePluginsSuspended = usePluginsSuspended()

    /** Opens a plugin's tray: a pinned tray only in the main tab, an unpinned tray in every tab. */
    const showTray = useLatestCallback((extensionId: string) => {
        const trayIcon = store.get(pluginTrayIconsAtom).find((each) => each.extensionId === extensionId)
        if (!trayIcon) return
        if (!settings?.pinnedTrayPluginIds?.includes(extensionId)) {
            store.set(pluginTrayRequestedAtom, (requested) =>
                // A new object counts as a new request.
                requested?.extensionId === extensionId ? requested : { ...trayIcon },
            )
        } else if (isMainTab.current && trayIcon.withContent) store.set(pluginTrayActiveIdAtom, extensionId)
    })

    const hideTray = useCallback(
        (extensionId: string) => {
            store.set(pluginTrayActiveIdAtom, (id) => (id === extensionId ? null : id))
            store.set(pluginTrayRequestedAtom, (requested) =>
                requested?.extensionId === extensionId ? null : requested,
            )
        },
        [store],
    )

    const noteOpenRequest = useLatestCallback(onOpenRequest)
    const noteCloseRequest = useLatestCallback(onCloseRequest)
    const handlers = useMemo<PluginMessageHandlers<keyof typeof TRAY_EVENT_READERS>>(
        () => ({
            "tray:icon": (icon, extensionId) =>
                store.set(pluginTrayIconsAtom, (trayIcons) =>
                    replacePluginItems(trayIcons, extensionId, [{ ...icon, extensionId }]),
                ),
            "tray:badge-updated": (badge, extensionId) => {
                const isNew = (trayIcon: typeof badge) =>
                    trayIcon.badgeNumber !== badge.badgeNumber || trayIcon.badgeIntent !== badge.badgeIntent
                store.set(pluginTrayIconsAtom, (trayIcons) => {
                    const trayIcon = trayIcons.find((each) => each.extensionId === extensionId)
                    if (!trayIcon || !isNew(trayIcon)) return trayIcons
                    return trayIcons.map((each) => (each === trayIcon ? { ...each, ...badge } : each))
                })
            },
            "tray:open": (request, extensionId) => {
                if (arePluginsSuspended || isForAnother(request, extensionId)) return
                showTray(extensionId)
                noteOpenRequest(extensionId)
            },
            "tray:close": (request, extensionId) => {
                if (isForAnother(request, extensionId)) return
                hideTray(extensionId)
                noteCloseRequest(extensionId)
            },
        }),
        [store, arePluginsSuspended, showTray, hideTray, noteOpenRequest, noteCloseRequest],
    )
    useWebsocketPluginMessageHandlers("", TRAY_EVENT_READERS, handlers)

    const forgetPlugin = useCallback(
        (extensionId: string | null | undefined) => {
            if (!extensionId) return
            store.set(pluginTrayIconsAtom, (trayIcons) => removePluginItems(trayIcons, extensionId))
            hideTray(extensionId)
        },
        [store, hideTray],
    )
    useWebsocketMessageListener({ type: "plugin-unloaded", onMessage: forgetPlugin })

    const { sendListTrayIconsEvent } = usePluginListTrayIconsEvent()
    usePluginContentRequest(() => sendListTrayIconsEvent({}, ""))

    return { showTray }
}

/** Whether a plugin tries to open or close another plugin's tray, which isn't allowed. */
function isForAnother(request: { extensionId: string }, sender: string): boolean {
    return request.extensionId !== "" && request.extensionId !== sender
}
