import type { TorrentClientTorrent } from "@/core/records/torrent-client"

export interface TorrentDialogProps {
    /** The torrent that the dialog is about. A new object each time the dialog opens, which resets the form. */
    question?: { torrent: TorrentClientTorrent }
    open: boolean
    close: () => void
}
