import { useEffect, useState } from "react"
import type { PluginSettings } from "@/core/records/extension"
import { usePluginTrays } from "./use-plugin-trays"

const POPOVER_OPENING_TIME = 100
const PANEL_CLOSING_TIME = 300

/** Follows the plugins' trays. In a narrow window a popover holds them, which opens and closes as they ask. */
export function useNarrowTray(isShown: boolean, settings: PluginSettings | null | undefined) {
    const [isOpen, setOpen] = useState(false)
    /** Until its plugin closes it, the tray comes back whenever the user opens the popover. */
    const [reopenTrayId, setReopenTrayId] = useState<string | null>(null)

    const { showTray } = usePluginTrays(settings, {
        onOpenRequest(extensionId) {
            if (!isShown) return
            setReopenTrayId(extensionId)
            setOpen(true)
            window.scrollTo({ top: 0, behavior: "smooth" })
        },
        onCloseRequest() {
            if (!isShown) return
            setReopenTrayId(null)
            setTimeout(() => setOpen(false), PANEL_CLOSING_TIME)
        },
    })

    useEffect(() => {
        if (!isOpen || !reopenTrayId) return
        const timer = setTimeout(() => showTray(reopenTrayId), POPOVER_OPENING_TIME)
        return () => clearTimeout(timer)
    }, [isOpen, reopenTrayId, showTray])

    return { open: isOpen, onOpenChange: setOpen }
}
