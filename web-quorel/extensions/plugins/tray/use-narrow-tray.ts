import { useStore } from "jotai"
import { useEffect, useState } from "react"
import type { PluginSettings } from "@/core/records/extension"
import { pluginTrayActiveIdAtom, pluginTrayRequestedAtom } from "./plugin-tray-state"
import { usePluginTrays } from "./use-plugin-trays"

const POPOVER_OPENING_TIME = 100
const PANEL_CLOSING_TIME = 300

/** Handles plugins' tray events. If the window is narrow, also opens and closes the popover that contains the trays. */
export function useNarrowTray(isShown: boolean, settings: PluginSettings | null | undefined) {
    const store = useStore()
    const [isOpen, setOpen] = useState(false)
    /** The tray that opens again whenever the user opens the popover, until its plugin closes it. */
    const [reopenTrayId, setReopenTrayId] = useState<string | null>(null)

    const { showTray } = usePluginTrays(settings, {
        onOpenRequest(extensionId) {
            if (!isShown) return
            setReopenTrayId(extensionId)
            setOpen(true)
            window.scrollTo({ top: 0, behavior: "smooth" })
        },
        onCloseRequest(extensionId) {
            if (!isShown) return
            setReopenTrayId((id) => (id === extensionId ? null : id))
            setTimeout(() => {
                const isPanelOpen = store.get(pluginTrayActiveIdAtom) !== null
                const isPanelOpening = store.get(pluginTrayRequestedAtom)?.withContent
                if (!isPanelOpen && !isPanelOpening) setOpen(false)
            }, PANEL_CLOSING_TIME)
        },
    })

    useEffect(() => {
        if (!isOpen || !reopenTrayId) return
        const timer = setTimeout(() => showTray(reopenTrayId), POPOVER_OPENING_TIME)
        return () => clearTimeout(timer)
    }, [isOpen, reopenTrayId, showTray])

    return { open: isOpen, onOpenChange: setOpen }
}
