import { useAtom, useStore } from "jotai"
import { useEffect } from "react"
import type { PluginTrayIconData } from "@/core/records/plugin-tray"
import { usePluginTrayClickedEvent, usePluginTrayClosedEvent, usePluginTrayOpenedEvent } from "../events/tray-events"
import { pluginTrayActiveIdAtom, pluginTrayIconsAtom, pluginTrayRequestedAtom } from "./plugin-tray-state"

/** So long the icon of a requested tray stands there before its panel opens from it. */
const OPENING_DELAY = 100

/** The bar that answers them comes and goes with the window's width, and on a phone with the list. */
const answeredRequests = new WeakSet<PluginTrayIconData>()

/** Opens what is asked for, and tells each plugin once when its panel opens and closes, whatever the reason. */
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
            // It may have been removed while it was open.
            setOpenId((id) => (id === openId ? null : id))
            setRequested((now) => (now?.extensionId === openId ? null : now))
        }
    }, [openId, store, setOpenId, setRequested, sendTrayOpenedEvent, sendTrayClosedEvent])
}
