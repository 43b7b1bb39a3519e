import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { PlaylistClientMessage, PlaylistServerMessage } from "@/core/records/playlist"
import { reachProgress } from "../library/list-entries"
import type { MessageCall } from "../operation"
import { findAnime } from "./anime"
import { noteListChange } from "./offline-sync"
import { playlists, type StoredPlaylist } from "./playlist"

/** The current playlist, and the index of its current episode. */
const playlistPlayback = () => ({ playlist: undefined as StoredPlaylist | undefined, place: 0 })

const tellAll = ({ push }: MessageCall, message: PlaylistServerMessage) => push("playlist", message)

export function answerPlaylistMessage(call: MessageCall, message: PlaylistClientMessage) {
    const playback = call.state.get(playlistPlayback)
    switch (message.type) {
        case "current-playlist":
            return tellCurrent(call)
        case "stop-playlist":
            playback.playlist = undefined
            return tellCurrent(call)
        case "reopen-episode":
            return play(call)
        case "start-playlist":
            playback.playlist = call.state.get(playlists).all.find(({ dbId }) => dbId === message.payload.dbId)
            playback.place = 0
            return play(call)
        case "play-episode":
            if (message.payload.isCurrentCompleted) completeCurrent(call)
            playback.place += message.payload.which === "next" ? 1 : -1
            return play(call)
    }
}

const currentEpisode = ({ state }: MessageCall) => {
    const { playlist, place } = state.get(playlistPlayback)
    return playlist?.episodes[place]
}

function tellCurrent(call: MessageCall) {
    const { playlist } = call.state.get(playlistPlayback)
    tellAll(call, { type: "current-playlist", payload: { playlist, playlistEpisode: currentEpisode(call) } })
}

/** Makes the client play the current episode, or ends the playlist if there is none. */
function play(call: MessageCall) {
    const playlistEpisode = currentEpisode(call)
    if (!playlistEpisode) call.state.get(playlistPlayback).playlist = undefined
    tellCurrent(call)
    if (playlistEpisode) call.tell("playlist", { type: "play-episode", payload: { playlistEpisode } })
}

function completeCurrent(call: MessageCall) {
    const current = currentEpisode(call)
    if (!current?.episode) return
    current.isCompleted = true
    const anime = findAnime(call.state, Number(current.episode.baseAnime?.id))
    reachProgress(anime, Number(current.episode.progressNumber), anime.media.episodes)
    noteListChange(call.state)
}

/** Continues with the next episode after one has ended. Ignores episodes other than the playlist's current one. */
export function continuePlaylist(call: MessageCall, ended: { mediaId: number; episode: AnimeEntryEpisode }) {
    const { episode } = currentEpisode(call) ?? {}
    if (episode?.baseAnime?.id !== ended.mediaId || episode.episodeNumber !== ended.episode.episodeNumber) return
    completeCurrent(call)
    call.state.get(playlistPlayback).place++
    play(call)
}

/** If a playlist is active, reports that a stream has started. Clients then close the playlist's torrent search. */
export function reportPlaylistEpisodePlaying(call: MessageCall) {
    if (currentEpisode(call)) tellAll(call, { type: "playing-episode" })
}
