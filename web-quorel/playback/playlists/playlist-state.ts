import { atom } from "jotai"
import type { Playlist, PlaylistEpisode } from "@/core/records/playlist"
import { isSamePlaylistEpisode } from "@/core/state/playlist-episode"
import { torrentSearchDrawerTypeAtom, torrentSearchStreamEpisodeAtom } from "@/torrents/torrent-search-state"

export type PlaylistDirection = "previous" | "next"

// What the server last said. It plays the playlist, one episode after the other.
export const currentPlaylistAtom = atom<Playlist | null>(null)
export const currentPlaylistEpisodeAtom = atom<PlaylistEpisode | null>(null)

/**
 * The last current episode that has come to play, and goes on while the next one is looked for. A playlist decides only
 * about that one: it may be forgotten, and other films play meanwhile, even some that it has yet to come to.
 */
export const playedPlaylistEpisodeAtom = atom<PlaylistEpisode | null>(null)

/** Where to go once the user has said whether the current episode counts as watched. */
export const playlistProgressPromptAtom = atom<PlaylistDirection | null>(null)

/** The current episode, as long as it needs a torrent from the user to play. */
export const soughtPlaylistEpisodeAtom = atom((get) => {
    const current = get(currentPlaylistEpisodeAtom)
    return isSamePlaylistEpisode({ episode: get(torrentSearchStreamEpisodeAtom) }, current) ? current : null
})

/** The search is for that episode, and not for a download, to which the user may have gone on. */
export const isPlaylistSearchOpenAtom = atom((get) => {
    const type = get(torrentSearchDrawerTypeAtom)
    return get(soughtPlaylistEpisodeAtom) !== null && type !== undefined && type !== "download"
})
