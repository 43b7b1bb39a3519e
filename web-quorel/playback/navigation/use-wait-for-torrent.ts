import { useAtomValue, useStore } from "jotai"
import { useEffect } from "react"
import { appStore } from "@/core/state/app-store"
import { playerTransportAtom } from "@/player/state/player-transport"
import { torrentSearchDrawerTypeAtom } from "@/torrents/torrent-search-state"
import { isPlaylistSearchOpenAtom } from "../playlists/playlist-state"
import { ownComingFilmAtom } from "../streams/stream-state"

/** The film pauses while the user looks for a torrent of what follows it, and plays on if none is chosen. */
export function useWaitForTorrent(): void {
    const player = useStore()
    const isOwnSearchOpen = useAtomValue(torrentSearchDrawerTypeAtom) !== undefined
    // It belongs to the page, and lies over the player, too.
    const isPlaylistSearchOpen = useAtomValue(isPlaylistSearchOpenAtom, { store: appStore })
    const isSearching = isOwnSearchOpen || isPlaylistSearchOpen

    useEffect(() => {
        const transport = player.get(playerTransportAtom)
        if (!isSearching || !transport || transport.isPaused) return
        transport.pause()
        return () => {
            if (!player.get(ownComingFilmAtom)) transport.play()
        }
    }, [player, isSearching])
}
