import { atom } from "jotai"
import type { Playlist, PlaylistEpisode } from "@/core/records/playlist"

export type PlaylistDirection = "previous" | "next"

// What the server last said. It plays the playlist, one episode after the other.
export const currentPlaylistAtom = atom<Playlist | null>(null)
export const currentPlaylistEpisodeAtom = atom<PlaylistEpisode | null>(null)

/** Where to go once the user has said whether the current episode counts as watched. */
export const playlistProgressPromptAtom = atom<PlaylistDirection | null>(null)
