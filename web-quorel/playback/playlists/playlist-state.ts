import { atom } from "jotai"
import type { Playlist, PlaylistEpisode } from "@/core/records/playlist"
import { isSamePlaylistEpisode } from "@/core/state/playlist-episode"
import { torrentSearchDrawerTypeAtom, torrentSearchStreamEpisodeAtom } from "@/torrents/torrent-search-state"

export type PlaylistDirection = "previous" | "next"

// The latest playlist state from the server, which runs the playlist and requests one episode after another.
export const currentPlaylistAtom = atom<Playlist | null>(null)
export const currentPlaylistEpisodeAtom = atom<PlaylistEpisode | null>(null)

/**
 * The last playlist episode that the built-in player has opened. `currentPlaylistEpisodeAtom` may already contain the
 * next one, which is still being prepared.
 */
export const playedPlaylistEpisodeAtom = atom<PlaylistEpisode | null>(null)

/**
 * The episode to play after the prompt, which asks whether the current one counts as watched. Null while the prompt is
 * closed.
 */
export const playlistProgressPromptAtom = atom<PlaylistDirection | null>(null)

/** The playlist's current episode while the user must select a torrent for it, otherwise null. */
export const playlistEpisodeWithoutTorrentAtom = atom((get) => {
    const current = get(currentPlaylistEpisodeAtom)
    return isSamePlaylistEpisode({ episode: get(torrentSearchStreamEpisodeAtom) }, current) ? current : null
})

/** Whether the torrent search is open to stream the playlist's episode, not to download it. */
export const isPlaylistSearchOpenAtom = atom((get) => {
    const type = get(torrentSearchDrawerTypeAtom)
    return get(playlistEpisodeWithoutTorrentAtom) !== null && type !== undefined && type !== "download"
})
