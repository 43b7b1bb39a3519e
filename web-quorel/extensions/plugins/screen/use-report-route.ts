/*
 * Sends the path and query of the current page from the main tab. The effect broadcasts them on
 * mount and after each change, while the listener answers only the plugin that asked.
 */
import { useCallback, useEffect } from "react"
import { usePathname, useSearchParams } from "@/core/navigation/router"
import { useIsMainTabRef } from "@/core/socket/socket-state"
import { usePluginScreenChangedEvent, usePluginScreenGetCurrentListener } from "../events/screen-events"

/** Reports the current page to all plugins when it changes, and to a single plugin on request. */
export function useReportRoute(): void {
    const { sendScreenChangedEvent } = usePluginScreenChangedEvent()
    const isMainTab = useIsMainTabRef()
    const pathname = usePathname()
    // As a string, it changes only with its content, not with the object's identity.
    const search = useSearchParams().toString()

    const tell = useCallback(
        (extensionId?: string) => {
            if (!isMainTab.current) return
            // "id=5" becomes "?id=5", but an empty query stays empty.
            sendScreenChangedEvent({ pathname, query: search && `?${search}` }, extensionId)
        },
        [sendScreenChangedEvent, isMainTab, pathname, search],
    )

    useEffect(() => tell(), [tell])
    const answer = useCallback((_: unknown, extensionId: string) => tell(extensionId), [tell])
    usePluginScreenGetCurrentListener(answer, "")
}
