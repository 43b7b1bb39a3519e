/*
 * Sends the viewport's size to plugins, from the main tab only. One function serves both paths:
 * the effect calls it without an ID on mount and when the settled size changes, the listener with
 * the ID of the plugin that asked.
 */
import { useCallback, useEffect } from "react"
import { useIsMainTabRef } from "@/core/socket/socket-state"
import { useDebounce } from "@/ui/foundation/use-debounce"
import { useViewport } from "@/ui/foundation/use-viewport"
import { usePluginDOMGetViewportSizeListener, usePluginDOMViewportSizeEvent } from "../events/screen-events"

const SETTLING_TIME = 400

/** Reports the size of the viewport to all plugins once it stops changing, and to a single plugin on request. */
export function PluginViewportSizeReporter() {
    const { sendDOMViewportSizeEvent } = usePluginDOMViewportSizeEvent()
    const isMainTab = useIsMainTabRef()
    const { width, height } = useDebounce(useViewport(), SETTLING_TIME)

    const tell = useCallback(
        (extensionId?: string) => {
            // Reads the ref at call time, so becoming the main tab sends nothing by itself.
            if (isMainTab.current) sendDOMViewportSizeEvent({ width, height }, extensionId)
        },
        [sendDOMViewportSizeEvent, isMainTab, width, height],
    )

    useEffect(() => tell(), [tell])
    const answer = useCallback((_: unknown, extensionId: string) => tell(extensionId), [tell])
    usePluginDOMGetViewportSizeListener(answer, "")
    return null
}
