import { useState } from "react"
import { useTorrentClientAction } from "@/core/api/torrent-client"
import type { TorrentClientActionRequest, TorrentClientTorrent } from "@/core/records/torrent-client"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

/** Sends a command. Resolves to false if the request fails. */
export type PerformTorrentCommand = (request: TorrentClientActionRequest) => Promise<boolean>

export function useTorrentCommands(torrents: TorrentClientTorrent[]) {
    const { mutateAsync, isPending } = useTorrentClientAction()
    /** Hashes of torrents that are being removed, until the list no longer contains them. */
    const [leaving, setLeaving] = useState<string[]>([])
    const remaining = leaving.filter((hash) => torrents.some((torrent) => torrent.hash === hash))
    if (remaining.length < leaving.length) setLeaving(remaining)

    const send = (request: TorrentClientActionRequest) =>
        mutateAsync(request).then(
            () => true,
            () => false,
        )

    const perform: PerformTorrentCommand = useLatestCallback(async (request) => {
        if (request.action !== "remove") return send(request)
        setLeaving((hashes) => [...hashes, request.hash])
        const isRemoved = await send(request)
        if (!isRemoved) setLeaving((hashes) => hashes.filter((hash) => hash !== request.hash))
        return isRemoved
    })
    return { perform, isPending, leaving }
}
