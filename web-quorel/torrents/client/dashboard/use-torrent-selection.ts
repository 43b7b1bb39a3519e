import { useState } from "react"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { NOTHING_SELECTED, removeMissingTorrents } from "./torrent-selection"

export function useTorrentSelection(torrents: TorrentClientTorrent[]) {
    const [state, change] = useState(NOTHING_SELECTED)
    const selection = removeMissingTorrents(state, torrents)
    if (selection !== state) change(selection)

    const selectedTorrents = torrents.filter(({ hash }) => selection.selected.has(hash ?? ""))
    const [first, second] = selectedTorrents
    return {
        selection,
        change,
        selectedTorrents,
        /** The torrent whose details are shown. */
        inspected: first && !second ? first : torrents.find(({ hash }) => hash === selection.focused),
    }
}
