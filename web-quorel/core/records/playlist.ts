import type { AnimeEntryEpisode } from "./anime-entry"
import type { Received } from "./received"

/** How an episode is played; empty while that is not chosen. */
export type PlaylistWatchType = "" | "localfile" | "covena" | "torrent" | "debrid" | "online"

export type PlaylistEpisode = Received<{
    episode: AnimeEntryEpisode
    watchType: PlaylistWatchType
    /** It was watched before. */
    isCompleted: boolean
    /** The file is in the library of a Covena host. */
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
    /** Empty when there is none. */
    clientId: string
    /** How this device plays files. */
    localFilePlaybackMethod: string
    /** How it plays torrents and debrid streams. */
    streamPlaybackMethod: string
}

/** What the server tells of the playlist that plays. */
export type PlaylistServerMessage =
    | { type: "current-playlist"; payload?: Received<{ playlist: Playlist; playlistEpisode: PlaylistEpisode }> | null }
    | { type: "play-episode"; payload?: Received<{ playlistEpisode: PlaylistEpisode }> | null }
    | { type: "playing-episode" }

export type PlaylistClientMessage =
    | { type: "current-playlist" | "stop-playlist" | "reopen-episode" }
    | { type: "start-playlist"; payload: StartPlaylistRequest }
    | { type: "play-episode"; payload: { which: "previous" | "next"; isCurrentCompleted: boolean } }
