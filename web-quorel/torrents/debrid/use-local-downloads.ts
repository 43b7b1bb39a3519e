import { useAtomValue } from "jotai"
import { useState } from "react"
import type { DebridDownloadProgress } from "@/core/records/debrid"
import { websocketConnectedAtom } from "@/core/socket/socket-state"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useUpdateEffect } from "@/ui/foundation/use-update-effect"

export type LocalDownloads = ReadonlyMap<string, DebridDownloadProgress>

const NONE: LocalDownloads = new Map()

/** Returns the progress of the server's downloads from the debrid service, by item ID. */
export function useLocalDownloads(onEnd: () => void): LocalDownloads {
    const [downloads, setDownloads] = useState(NONE)
    const hold = useLatestCallback((progress: DebridDownloadProgress | null | undefined) => {
        const { itemID, status } = progress ?? {}
        if (!progress || !itemID) return
        setDownloads((held) => {
            const next = new Map(held)
            if (status === "downloading") next.set(itemID, progress)
            else next.delete(itemID)
            return next
        })
        if (status === "completed" || status === "cancelled") onEnd()
    })
    useWebsocketMessageListener({ type: "debrid-download-progress", onMessage: hold })

    // After a reconnect, discard the progress, because downloads may have ended while the socket was disconnected.
    const isConnected = useAtomValue(websocketConnectedAtom)
    useUpdateEffect(() => {
        if (!isConnected) return
        setDownloads(NONE)
        onEnd()
    }, [isConnected])

    return downloads
}
