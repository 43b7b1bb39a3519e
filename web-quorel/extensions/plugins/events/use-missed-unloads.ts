import { useCallback, useContext, useEffect, useRef } from "react"
import type { ServerMessage } from "@/core/socket/socket-events"
import { WebsocketContext } from "@/core/socket/socket-state"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"

/**
 * Dispatches "plugin-unloaded" for plugins that are no longer listed. The server's own event is missed if a plugin ends
 * while the connection is lost.
 */
export function useMissedUnloads(listed: string[] | undefined): void {
    const socket = useContext(WebsocketContext)
    const listedIds = useRef(new Set<string>())

    const onNews = useCallback((id: string | null | undefined) => void listedIds.current.delete(id ?? ""), [])
    useWebsocketMessageListener({ type: "plugin-loaded", onMessage: onNews })
    useWebsocketMessageListener({ type: "plugin-unloaded", onMessage: onNews })

    useEffect(() => {
        if (!listed) return
        const ids = new Set(listed)
        const missingIds = [...listedIds.current].filter((id) => !ids.has(id))
        listedIds.current = ids
        for (const id of missingIds) {
            const message: ServerMessage = { type: "plugin-unloaded", payload: id }
            socket?.dispatchEvent(new MessageEvent("message", { data: JSON.stringify(message) }))
        }
    }, [listed, socket])
}
