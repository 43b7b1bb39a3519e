import type { AnimeEntryEpisode } from "./anime-entry"
import type { Received } from "./received"

/** Source from which an episode is played. Empty if none has been selected. */
export type PlaylistWatchType = "" | "localfile" | "covena" | "torrent" | "debrid" | "online"

export type PlaylistEpisode = Received<{
    episode: AnimeEntryEpisode
    watchType: PlaylistWatchType
    /** True if the episode has been watched. */
    isCompleted: boolean
    /** True if the file is in the library of a Covena host. */
    isCovena: boolean
}>

export type Playlist = Received<{
    dbId: number
    name: string
    episodes: PlaylistEpisode[]
}>

export interface CreatePlaylistRequest {
    name: string
    episodes: PlaylistEpisode[]
}

export interface UpdatePlaylistRequest extends CreatePlaylistRequest {
    dbId: number
}

export interface DeletePlaylistRequest {
    dbId: number
}

export interface StartPlaylistRequest {
    dbId: number
    clientId: string
    localFilePlaybackMethod: string
    streamPlaybackMethod: string
}

/** Messages from the server about the current playlist. */
export type PlaylistServerMessage =
    | { type: "current-playlist"; payload?: Received<{ playlist: Playlist; playlistEpisode: PlaylistEpisode }> | null }
    | { type: "play-episode"; payload?: Received<{ playlistEpisode: PlaylistEpisode }> | null }
    | { type: "playing-episode" }

export type PlaylistClientMessage =
    | { type: "current-playlist" | "stop-playlist" | "reopen-episode" }
    | { type: "start-playlist"; payload: StartPlaylistRequest }
    | { type: "play-episode"; payload: { which: "previous" | "next"; isCurrentCompleted: boolean } }
