import { useAtom, useStore } from "jotai"
import { useEffect } from "react"
import type { PluginTrayIconData } from "@/core/records/plugin-tray"
import { usePluginTrayClickedEvent, usePluginTrayClosedEvent, usePluginTrayOpenedEvent } from "../events/tray-events"
import { pluginTrayActiveIdAtom, pluginTrayIconsAtom, pluginTrayRequestedAtom } from "./plugin-tray-state"

/** Delay in ms between showing the icon of a requested tray and opening its panel. */
const OPENING_DELAY = 100

/**
 * Requests about which the plugin has already been notified. They are stored here, because the component that uses
 * `useOpenTray` mounts again when the window switches between narrow and wide, and when the popover opens.
 */
const answeredRequests = new WeakSet<PluginTrayIconData>()

/** Opens the tray that the user or a plugin has requested, and notifies plugins when their panels open or close. */
export function useOpenTray(): void {
    const store = useStore()
    const [requested, setRequested] = useAtom(pluginTrayRequestedAtom)
    const [openId, setOpenId] = useAtom(pluginTrayActiveIdAtom)
    const { sendTrayClickedEvent } = usePluginTrayClickedEvent()
    const { sendTrayOpenedEvent } = usePluginTrayOpenedEvent()
    const { sendTrayClosedEvent } = usePluginTrayClosedEvent()

    useEffect(() => {
        if (!requested) return
        const { extensionId, withContent } = requested
        if (!answeredRequests.has(requested)) sendTrayClickedEvent({}, extensionId)
        answeredRequests.add(requested)
        if (!withContent) return
        setOpenId((id) => (id === extensionId ? id : null))
        const timer = setTimeout(() => setOpenId(extensionId), OPENING_DELAY)
        return () => clearTimeout(timer)
    }, [requested, setOpenId, sendTrayClickedEvent])

    useEffect(() => {
        if (!openId) return
        sendTrayOpenedEvent({}, openId)
        return () => {
            const isLoaded = store.get(pluginTrayIconsAtom).some(({ extensionId }) => extensionId === openId)
            if (isLoaded) sendTrayClosedEvent({}, openId)
            // The icon may have been removed while its panel was open.
            setOpenId((id) => (id === openId ? null : id))
            setRequested((now) => (now?.extensionId === openId ? null : now))
        }
    }, [openId, store, setOpenId, setRequested, sendTrayOpenedEvent, sendTrayClosedEvent])
}
