import { useStore } from "jotai"
import { useRef } from "react"
import { useDownloadTorrentFile } from "@/core/api/torrent-files"
import type { AnimeMedia } from "@/core/records/anime-media"
import { clientIdAtom } from "@/core/socket/socket-state"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { selectedTorrentsAtom } from "../torrent-search-state"

interface SaveTorrentFilesOptions {
    destination: string
    media: AnimeMedia
    onSuccess: () => void
}

/**
 * Returns `save`, which makes the server save the '.torrent' files of the selected torrents. If the server sends a code
 * to confirm the request, the client sends it back. It does so only once per request, because another code may belong
 * to a request that someone else has sent with this client's ID.
 */
export function useSaveTorrentFiles({ destination, media, onSuccess }: SaveTorrentFilesOptions) {
    const store = useStore()
    const request = useDownloadTorrentFile()
    const confirmation = useDownloadTorrentFile()
    const mayBeAsked = useRef(false)

    const send = ({ mutate }: typeof request, clientId: string) => {
        const urls = store.get(selectedTorrentsAtom).flatMap(({ downloadUrl }) => downloadUrl || [])
        mutate({ download_urls: urls, destination, media, clientId }, { onSuccess })
    }

    const confirm = useLatestCallback((code: string | null | undefined) => {
        if (!code || !mayBeAsked.current || store.get(selectedTorrentsAtom).length === 0) return
        mayBeAsked.current = false
        send(confirmation, `CODE:${code}`)
    })
    useWebsocketMessageListener({ type: "download-torrent-file-permission-check", onMessage: confirm })

    return {
        isSaving: request.isPending || confirmation.isPending,
        save() {
            mayBeAsked.current = true
            send(request, store.get(clientIdAtom) ?? "")
        },
    }
}
