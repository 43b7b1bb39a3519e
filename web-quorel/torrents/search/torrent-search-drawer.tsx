import { useAtomValue, useSetAtom } from "jotai"
import { useEffect } from "react"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { appStore } from "@/core/state/app-store"
import { isPlaylistSearchOpenAtom } from "@/playback/playlists/playlist-state"
import { useForcePlaybackMethod } from "@/playback/start/force-playback-method"
import { dialogSlot } from "@/ui/layout/place"
import { selectedTorrentsAtom, torrentSearchDrawerTypeAtom } from "../torrent-search-state"

interface TorrentSearchDrawerProps {
    entry: AnimeEntry
    isPlaylistDrawer?: boolean
}

const TorrentSearchSheet = dialogSlot<{ entry: AnimeEntry }>(torrentSearchDrawerTypeAtom, () =>
    import("./torrent-search-sheet").then((module) => module.TorrentSearchSheet),
)

/** The torrent search for an anime. Open while `torrentSearchDrawerTypeAtom` is set. */
export function TorrentSearchDrawer({ entry, isPlaylistDrawer = false }: TorrentSearchDrawerProps) {
    const type = useAtomValue(torrentSearchDrawerTypeAtom)
    const isOpen = type !== undefined
    // Read this from `appStore`, because players and anime previews have their own search state.
    const isPlaylistSearchOpen = useAtomValue(isPlaylistSearchOpenAtom, { store: appStore })
    const setSelectedTorrents = useSetAtom(selectedTorrentsAtom)
    const { resetForcePlaybackMethod } = useForcePlaybackMethod()

    useEffect(() => {
        if (!isOpen) return
        setSelectedTorrents([])
        // Reset the forced playback method when the search closes, so that it doesn't apply to a later stream. A stream
        // that was started from this search has already read the method.
        return resetForcePlaybackMethod
    }, [isOpen, setSelectedTorrents, resetForcePlaybackMethod])

    // If a running playlist needs a torrent, there are two drawers, possibly for different anime: the playlist's for
    // streaming its episode, and the page's for downloads.
    const isMeant = isPlaylistDrawer ? type !== "download" : !isPlaylistSearchOpen
    return isMeant && <TorrentSearchSheet entry={entry} />
}
