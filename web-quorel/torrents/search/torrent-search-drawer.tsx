import { useAtomValue, useSetAtom } from "jotai"
import { useEffect } from "react"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { appStore } from "@/core/state/app-store"
import { isPlaylistSearchOpenAtom } from "@/playback/playlists/playlist-state"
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
    const type = useAtomValue(torrentSearchDrawerTypeAtom)
    const isOpen = type !== undefined
    // Of the page: a player over it has a search of its own.
    const isPlaylistSearchOpen = useAtomValue(isPlaylistSearchOpenAtom, { store: appStore })
    const setSelectedTorrents = useSetAtom(selectedTorrentsAtom)
    const { resetForcePlaybackMethod } = useForcePlaybackMethod()

    useEffect(() => {
        if (!isOpen) return
        setSelectedTorrents([])
        // A stream that was started has used the method up by then. Without one, it must not hold for the next.
        return resetForcePlaybackMethod
    }, [isOpen, setSelectedTorrents, resetForcePlaybackMethod])

    // The page may show another anime than the playlist's: each search opens where its anime is.
    const isMeant = isPlaylistDrawer ? type !== "download" : !isPlaylistSearchOpen
    return isMeant && <TorrentSearchSheet entry={entry} />
}
