import { atom } from "jotai"
import type { Playlist, PlaylistEpisode } from "@/core/records/playlist"
import { isSamePlaylistEpisode } from "@/core/state/playlist-episode"
import { torrentSearchDrawerTypeAtom, torrentSearchStreamEpisodeAtom } from "@/torrents/torrent-search-state"

export type PlaylistDirection = "previous" | "next"

// The latest playlist state from the server, which runs the playlist and requests one episode after another.
export const currentPlaylistAtom = atom<Playlist | null>(null)
export const currentPlaylistEpisodeAtom = atom<PlaylistEpisode | null>(null)

/**
 * The playlist episode that started playing last, even if the next one is already being prepared. The previous and next
 * buttons follow the playlist only while this episode plays, because the user can also start other videos.
 */
export const playedPlaylistEpisodeAtom = atom<PlaylistEpisode | null>(null)

/**
 * Which episode plays after the user has answered whether the current one counts as watched. Null while that question
 * isn't shown.
 */
export const playlistProgressPromptAtom = atom<PlaylistDirection | null>(null)

/** The playlist's current episode while the user must select a torrent for it, otherwise null. */
export const playlistEpisodeWithoutTorrentAtom = atom((get) => {
    const current = get(currentPlaylistEpisodeAtom)
    return isSamePlaylistEpisode({ episode: get(torrentSearchStreamEpisodeAtom) }, current) ? current : null
})

/**
 * Whether the torrent search is open to stream the playlist's episode. The user can also switch the search to
 * downloads.
 */
export const isPlaylistSearchOpenAtom = atom((get) => {
    const type = get(torrentSearchDrawerTypeAtom)
    return get(playlistEpisodeWithoutTorrentAtom) !== null && type !== undefined && type !== "download"
})
