import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type {
    PlaybackPosition,
    PlaybackStatus,
    VideoCoreCommand,
    VideoCorePlaybackState,
} from "@/core/records/video-core-messages"
import type { Film } from "../film/film"
import { reachProgress } from "../library/list-entries"
import { charactersOf } from "../library/sample-library"
import type { MessageCall } from "../operation"
import type { ServerState } from "../server-state"
import { findAnime } from "./anime"
import { watchHistory } from "./continuity"
import { filmOf, findStreamedFile } from "./file-streams"
import { noteListChange } from "./offline-sync"
import { NEAR_END, type PlaybackWatcher } from "./playback-watcher"
import { serverSettings } from "./stored-settings"

/** What a client's built-in player plays. */
export interface FilmPlayback {
    id: string
    mediaId: number
    episode: AnimeEntryEpisode
    /** The server's player, which leaves it to the server what comes next. */
    isOpenedByServer: boolean
    /** The player, by the type of its messages. */
    player: "videocore" | "mpvcore"
    streamPath?: string
    /** Absent for what doesn't come from a file of the library. */
    film?: Film
    /** Counts the jumps in the film, across restarts of the server, too. */
    generation: number
    /** Seconds. The player has the subtitles up to there. */
    subtitledUntil: number
    watcher?: PlaybackWatcher
    /** The player has yet to get the stream. */
    isOpening: boolean
}

/** Seconds of subtitles that a player has in advance, at least and after each sending. */
const SUBTITLES_AHEAD = { least: 60, sent: 120 }

/** Of the whole episode. */
const WATCHED = 0.9

/** By client. */
const filmPlaybacks = () => new Map<string, FilmPlayback>()

export const startPlayback = (id: string, mediaId: number, episode: AnimeEntryEpisode, film?: Film): FilmPlayback => ({
    id,
    mediaId,
    episode,
    isOpenedByServer: true,
    player: "videocore",
    film,
    generation: Date.now(),
    subtitledUntil: 0,
    isOpening: false,
})

export function replacePlayback({ state, client }: MessageCall, playback?: FilmPlayback) {
    const playbacks = state.get(filmPlaybacks)
    const previous = playbacks.get(client.id)
    if (playback) playbacks.set(client.id, playback)
    else playbacks.delete(client.id)
    previous?.watcher?.onEnd?.()
}

/** The native player reads them from the film. */
export function sendSubtitles({ tell }: MessageCall, playback: FilmPlayback, from: number) {
    const { film, id, generation, player } = playback
    if (player === "mpvcore") return
    playback.subtitledUntil = from + SUBTITLES_AHEAD.sent
    const events = film?.subtitlesBetween(from, playback.subtitledUntil) ?? []
    const payload = { events, playbackId: id, generationId: generation, seekTime: from }
    tell("native-player", { type: "subtitle-event", payload })
}

export const currentPlayback = ({ state, client }: MessageCall) => state.get(filmPlaybacks).get(client.id)

/** Where the user left the episode, in seconds. Players begin again when only the credits remain. */
export function readStart({ state }: MessageCall, { mediaId, episode }: FilmPlayback): number {
    const { episodeNumber, currentTime, duration } = state.get(watchHistory)[mediaId] ?? {}
    if (!currentTime || !duration || episodeNumber !== episode.progressNumber) return 0
    return currentTime < duration * WATCHED ? currentTime : 0
}

/** A player tells of its stream when it has loaded it, and to a server that has started meanwhile. */
export function followPlayback(call: MessageCall, { state: told }: { state: Partial<VideoCorePlaybackState> }) {
    const { id, media, episode, streamPath } = told.playbackInfo ?? {}
    const current = currentPlayback(call)
    // While the next stream opens, it tells of the one before.
    const isNextOpening = current?.isOpening && !current.watcher?.signal?.aborted
    if (!id || !media?.id || !episode || isNextOpening) return
    if (current?.id !== id) {
        const film = streamPath ? filmOf(call.state, findStreamedFile(call.state, streamPath)) : undefined
        const isOpenedByServer = told.playerType === "native"
        replacePlayback(call, { ...startPlayback(id, media.id, episode, film), isOpenedByServer })
    }
    orderPlayer(call, { type: "in-sight-data", payload: { characters: describeCharacters(call.state, media.id) } })
}

const describeCharacters = (state: ServerState, mediaId: number) =>
    charactersOf(findAnime(state, mediaId)).map(({ id, name, image }) => ({
        mal_id: id,
        name,
        images: { webp: { image_url: image } },
    }))

/** Comes every second. */
export function notePosition(call: MessageCall, { id, currentTime, duration }: PlaybackStatus) {
    const playback = currentPlayback(call)
    if (!id) return
    if (playback?.id !== id) return call.tell("videocore", { type: "get-playback-state" })
    if (playback.subtitledUntil - currentTime < SUBTITLES_AHEAD.least) {
        sendSubtitles(call, playback, Math.max(playback.subtitledUntil, currentTime))
    }
    // Not a number travels as null.
    if (!duration) return
    if (currentTime > duration * NEAR_END) {
        playback.watcher?.onNearEnd?.()
        delete playback.watcher?.onNearEnd
    }
    call.state.get(watchHistory)[playback.mediaId] = {
        mediaId: playback.mediaId,
        // A special has the number of an episode, too.
        episodeNumber: playback.episode.progressNumber,
        currentTime,
        duration,
        timeUpdated: new Date().toISOString(),
    }
}

export function followJump(call: MessageCall, { currentTime }: PlaybackPosition) {
    const playback = currentPlayback(call)
    if (!playback) return
    playback.generation = Math.max(Date.now(), playback.generation + 1)
    sendSubtitles(call, playback, currentTime)
}

/** An episode that is watched again takes nothing back. */
export function noteCompletion(call: MessageCall) {
    const { state } = call
    const playback = currentPlayback(call)
    if (!playback || !state.get(serverSettings).library?.autoUpdateProgress) return
    const anime = findAnime(state, playback.mediaId)
    const progress = playback.episode.progressNumber ?? 0
    if (progress <= (anime.listEntry?.progress ?? 0)) return
    reachProgress(anime, progress, anime.media.episodes)
    noteListChange(state)
}

/** Both players know these orders. */
type PlayerOrder = Extract<VideoCoreCommand, { type: "pause" | "resume" | "seek-to" | "terminate" | "in-sight-data" }>

export const orderPlayer = (call: MessageCall, order: PlayerOrder) =>
    call.tell(currentPlayback(call)?.player ?? "videocore", order)

export function closePlayer(call: MessageCall) {
    if (!currentPlayback(call)) return
    orderPlayer(call, { type: "terminate" })
    replacePlayback(call)
}

/**
 * A player names no stream when it is closed before one has come, nor when it lets go of one for the next. So what opens
 * still comes, also to a player that the user has closed.
 */
export function endPlayback(call: MessageCall, { id }: { id: string }) {
    if (currentPlayback(call)?.id === id) replacePlayback(call)
}
