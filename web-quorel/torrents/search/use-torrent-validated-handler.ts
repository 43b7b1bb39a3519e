import { useStore } from "jotai"
import { startTransition } from "react"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { selectedTorrentsAtom, type TorrentSearchDrawerType } from "../torrent-search-state"
import { useStreamTorrent } from "./use-stream-torrent"

/**
 * Returns `onTorrentValidated`, which streams the selected torrent, or opens the file selection if the search type
 * requires it.
 */
export function useTorrentValidatedHandler({
    type = "download",
    entry,
}: {
    type?: TorrentSearchDrawerType
    entry: AnimeEntry
}) {
    const store = useStore()
    const streamTorrent = useStreamTorrent(type, entry)
    const onTorrentValidated = useLatestCallback(() => {
        const [torrent] = store.get(selectedTorrentsAtom)
        if (torrent && streamTorrent(torrent)) startTransition(() => store.set(selectedTorrentsAtom, []))
    })
    return { onTorrentValidated }
}
