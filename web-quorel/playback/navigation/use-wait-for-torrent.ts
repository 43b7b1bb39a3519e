import { useAtomValue, useStore } from "jotai"
import { useEffect } from "react"
import { appStore } from "@/core/state/app-store"
import { playerTransportAtom } from "@/player/state/player-transport"
import { torrentSearchDrawerTypeAtom } from "@/torrents/torrent-search-state"
import { isPlaylistSearchOpenAtom } from "../playlists/playlist-state"
import { ownPendingVideoAtom } from "../streams/stream-state"

/**
 * Pauses the video while the user searches for another episode's torrent, and resumes the video if none is selected.
 */
export function useWaitForTorrent(): void {
    const player = useStore()
    const isOwnSearchOpen = useAtomValue(torrentSearchDrawerTypeAtom) !== undefined
    // Read this value from the page's store, because the playlist's torrent search belongs to the page, not to the
    // player.
    const isPlaylistSearchOpen = useAtomValue(isPlaylistSearchOpenAtom, { store: appStore })
    const isSearching = isOwnSearchOpen || isPlaylistSearchOpen

    useEffect(() => {
        const transport = player.get(playerTransportAtom)
        if (!isSearching || !transport || transport.isPaused) return
        transport.pause()
        return () => {
            if (!player.get(ownPendingVideoAtom)) transport.play()
        }
    }, [player, isSearching])
}
