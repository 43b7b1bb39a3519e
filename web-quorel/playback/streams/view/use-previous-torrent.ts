/*
 * Provides the batch torrent an anime was last streamed from, and lets the user set it aside for
 * now or delete it on the server.
 */
import { useState } from "react"
import { useDeleteTorrentstreamBatchHistory, useGetTorrentstreamBatchHistory } from "@/core/api/torrentstream"
import type { TorrentstreamBatchHistory, TorrentstreamStateMessage } from "@/core/records/torrent-stream"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

export interface PreviousTorrent {
    /**
     * The batch torrent that the anime was last streamed from. Null if there is none, or after `ignore` or `remove` has
     * been called.
     */
    history: TorrentstreamBatchHistory | null
    ignore: () => void
    remove: () => void
    isRemoving: boolean
}

export function usePreviousTorrent(mediaId: number | null | undefined): PreviousTorrent {
    const { data: history, refetch } = useGetTorrentstreamBatchHistory(mediaId)
    const { mutate, isPending } = useDeleteTorrentstreamBatchHistory()
    // Holds the ignored history object itself rather than a flag. The comparison is by identity,
    // so a different object from a later fetch is offered again.
    const [ignored, setIgnored] = useState<TorrentstreamBatchHistory | null>()

    const onTorrentState = useLatestCallback((message: TorrentstreamStateMessage | null | undefined) => {
        // Playback that has just started may have changed the stored history, so it's fetched
        // again.
        if (mediaId && message?.state === "started-playing") void refetch()
    })
    useWebsocketMessageListener({ type: "torrentstream-state", onMessage: onTorrentState })

    const ignore = () => setIgnored(history)
    return {
        history: history?.torrent?.isBatch && history !== ignored ? history : null,
        ignore,
        // Ignoring comes first, so the torrent disappears at once instead of when the deletion has
        // finished.
        remove: () => {
            ignore()
            mutate({ mediaId: Number(mediaId) })
        },
        isRemoving: isPending,
    }
}
