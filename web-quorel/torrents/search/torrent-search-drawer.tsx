import { useAtomValue, useSetAtom } from "jotai"
import { useEffect } from "react"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { usePlaylistManager } from "@/playback/playlists/use-playlist-manager"
import { useForcePlaybackMethod } from "@/playback/start/force-playback-method"
import { dialogPlace } from "@/ui/layout/place"
import { selectedTorrentsAtom, torrentSearchDrawerTypeAtom } from "../torrent-search-state"

interface TorrentSearchDrawerProps {
    entry: AnimeEntry
    isPlaylistDrawer?: boolean
}

const TorrentSearchSheet = dialogPlace<{ entry: AnimeEntry }>(torrentSearchDrawerTypeAtom, () =>
    import("./torrent-search-sheet").then((module) => module.TorrentSearchSheet),
)

/** The search for an anime's torrents, open while `torrentSearchDrawerTypeAtom` says what for. */
export function TorrentSearchDrawer({ entry, isPlaylistDrawer = false }: TorrentSearchDrawerProps) {
    const isOpen = useAtomValue(torrentSearchDrawerTypeAtom) !== undefined
    const { currentPlaylist } = usePlaylistManager()
    const setSelectedTorrents = useSetAtom(selectedTorrentsAtom)
    const { resetForcePlaybackMethod } = useForcePlaybackMethod()

    useEffect(() => {
        if (!isOpen) return
        setSelectedTorrents([])
        // A stream that was started has used the method up by then. Without one, it must not hold for the next.
        return resetForcePlaybackMethod
    }, [isOpen, setSelectedTorrents, resetForcePlaybackMethod])

    // While a playlist plays, only its own drawer may open.
    return (!currentPlaylist || isPlaylistDrawer) && <TorrentSearchSheet entry={entry} />
}
