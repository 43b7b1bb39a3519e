import type { TorrentClientTorrent } from "@/core/records/torrent-client"

export interface TorrentDialogProps {
    /** A new one each time that the dialog opens. */
    question?: { torrent: TorrentClientTorrent }
    open: boolean
    close: () => void
}
