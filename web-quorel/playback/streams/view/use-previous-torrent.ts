import { useState } from "react"
import { useDeleteTorrentstreamBatchHistory, useGetTorrentstreamBatchHistory } from "@/core/api/torrentstream"
import type { TorrentstreamBatchHistory } from "@/core/records/torrent-stream"

export interface PreviousTorrent {
    /** Where the anime's last episode came from, when others are in there. */
    history: TorrentstreamBatchHistory | null
    ignore: () => void
    remove: () => void
    isRemoving: boolean
}

export function usePreviousTorrent(mediaId: number | null | undefined): PreviousTorrent {
    const { data: history } = useGetTorrentstreamBatchHistory(mediaId)
    const { mutate, isPending } = useDeleteTorrentstreamBatchHistory()
    const [ignored, setIgnored] = useState<TorrentstreamBatchHistory | null>()

    const ignore = () => setIgnored(history)
    return {
        history: history?.torrent?.isBatch && history !== ignored ? history : null,
        ignore,
        remove: () => {
            ignore()
            mutate({ mediaId: Number(mediaId) })
        },
        isRemoving: isPending,
    }
}
