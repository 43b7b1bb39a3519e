import { useAtomValue, useStore } from "jotai"
import { useEffect } from "react"
import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import type { PlaylistServerMessage } from "@/core/records/playlist"
import { websocketConnectedAtom } from "@/core/socket/socket-state"
import { useWebsocketSender } from "@/core/socket/use-websocket-sender"
import type { EventQueue } from "@/player/host/event-queue"
import { torrentSearchDrawerTypeAtom, torrentSearchStreamEpisodeAtom } from "@/torrents/torrent-search-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import {
    currentPlaylistAtom,
    currentPlaylistEpisodeAtom,
    isPlaylistSearchOpenAtom,
    playlistEpisodeWithoutTorrentAtom,
    playlistProgressPromptAtom,
} from "./playlist-state"
import { usePlayPlaylistEpisode } from "./use-play-playlist-episode"

const log = createLogger("PLAYLIST")

/** Stores the state of the server's playlist, and plays the episodes that the server requests. */
export function useFollowPlaylist(inbox: EventQueue<PlaylistServerMessage>): void {
    const store = useStore()
    const { sendMessage } = useWebsocketSender()
    const isConnected = useAtomValue(websocketConnectedAtom)
    const playEpisode = usePlayPlaylistEpisode()

    useEffect(() => {
        if (isConnected) sendMessage({ type: "playlist", payload: { type: "current-playlist" } })
    }, [isConnected, sendMessage])

    /** Closes the torrent search if it's for the playlist's episode. */
    const closeSearch = () => {
        if (store.get(isPlaylistSearchOpenAtom)) store.set(torrentSearchDrawerTypeAtom, undefined)
        if (store.get(playlistEpisodeWithoutTorrentAtom)) store.set(torrentSearchStreamEpisodeAtom, null)
    }
    const follow = useLatestCallback((message: PlaylistServerMessage) => {
        switch (message.type) {
            case "current-playlist": {
                const { playlist = null, playlistEpisode = null } = message.payload ?? {}
                if (!playlist && store.get(currentPlaylistAtom)) {
                    // Close the playlist's torrent search first, otherwise the page's own search would open in its
                    // place.
                    closeSearch()
                    store.set(playlistProgressPromptAtom, null)
                }
                store.set(currentPlaylistAtom, playlist)
                store.set(currentPlaylistEpisodeAtom, playlistEpisode)
                return
            }
            case "playing-episode":
                return closeSearch()
            case "play-episode": {
                const playlistEpisode = message.payload?.playlistEpisode
                if (!playlistEpisode) return
                const { aniDBEpisode, baseAnime } = playlistEpisode.episode ?? {}
                log.info("Playing episode", aniDBEpisode, playlistEpisode.watchType)
                store.set(currentPlaylistEpisodeAtom, playlistEpisode)
                toast.info(`Playing episode ${aniDBEpisode} of ${baseAnime?.title?.userPreferred}`)
                playEpisode(playlistEpisode)
            }
        }
    })
    useEffect(() => inbox.setConsumer(follow), [inbox, follow])
}
