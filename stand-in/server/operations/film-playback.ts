import { randomUUID } from "node:crypto"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { NativePlayerPlaybackInfo } from "@/core/records/playback-info"
import type { PlaybackPosition, PlaybackStatus, VideoCorePlaybackState } from "@/core/records/video-core-messages"
import { type Film, subtitleTracks } from "../film/film"
import { hasOddity } from "../film/film-oddities"
import { listSubtitleFiles } from "../film/subtitle-files"
import { reachProgress } from "../library/list-entries"
import type { SampleFile } from "../library/local-files"
import { charactersOf } from "../library/sample-library"
import { signedAddress } from "../media-addresses"
import type { Call, MessageCall } from "../operation"
import type { ServerState } from "../server-state"
import { episodeDescriber, findAnime } from "./anime"
import { watchHistory } from "./continuity"
import { filmOf, findStreamedFile } from "./file-streams"
import { noteListChange } from "./offline-sync"
import { NEAR_END, type PlaybackWatcher } from "./playback-watcher"
import { serverSettings } from "./stored-settings"

/** What a client's built-in player plays. */
interface FilmPlayback {
    id: string
    mediaId: number
    episode: AnimeEntryEpisode
    /** The server's player, which leaves it to the server what comes next. */
    isOpenedByServer: boolean
    /** Absent for what doesn't come from a file of the library. */
    film?: Film
    /** Counts the jumps in the film, across restarts of the server, too. */
    generation: number
    /** Seconds. The player has the subtitles up to there. */
    subtitledUntil: number
    watcher?: PlaybackWatcher
    /** The player has yet to get the stream. */
    isOpening: boolean
    /** The player has yet to let go of the stream before. */
    isTakingOver?: boolean
}

type StreamType = "localfile" | "covena" | "torrent" | "debrid"

/** Time to open a file. */
const PREPARATION = 250
/** Seconds of subtitles that a player has in advance, at least and after each sending. */
const SUBTITLES_AHEAD = { least: 60, sent: 120 }

/** By client. */
const filmPlaybacks = () => new Map<string, FilmPlayback>()

export function openInPlayer(call: MessageCall, file: SampleFile, streamType: StreamType, watcher?: PlaybackWatcher) {
    const { state, tell } = call
    const anime = findAnime(state, file.mediaId)
    const localFile = streamType === "localfile" || streamType === "covena" ? file : undefined
    const episode = episodeDescriber(state, anime)(file, localFile)
    const playback: FilmPlayback = {
        ...startPlayback(randomUUID(), file.mediaId, episode, filmOf(state, file)),
        watcher,
        isOpening: true,
        isTakingOver: currentPlayback(call)?.isOpening === false,
    }
    replacePlayback(call, playback)
    tell("native-player", { type: "open-and-await", payload: `Loading ${file.name}...` })
    const payload: NativePlayerPlaybackInfo = {
        id: playback.id,
        streamType,
        streamUrl: signedAddress(state, "/api/v1/directstream/stream", { path: file.path }),
        streamPath: file.path,
        mkvMetadata: playback.film?.metadata,
        subtitleTracks: subtitleFilesOf(state, file),
        media: anime.media,
        episode,
        localFile,
    }
    setTimeout(watch, PREPARATION, call, playback, payload).unref()
}

function watch(call: MessageCall, playback: FilmPlayback, payload: NativePlayerPlaybackInfo) {
    if (currentPlayback(call) !== playback) return
    playback.isOpening = false
    call.tell("native-player", { type: "watch", payload })
    const left = call.state.get(watchHistory)[playback.mediaId]
    const isSame = left?.episodeNumber === playback.episode.episodeNumber
    sendSubtitles(call, playback, isSame ? (left?.currentTime ?? 0) : 0)
}

const startPlayback = (id: string, mediaId: number, episode: AnimeEntryEpisode, film?: Film): FilmPlayback => ({
    id,
    mediaId,
    episode,
    isOpenedByServer: true,
    film,
    generation: Date.now(),
    subtitledUntil: 0,
    isOpening: false,
})

function replacePlayback({ state, client }: MessageCall, playback?: FilmPlayback) {
    const playbacks = state.get(filmPlaybacks)
    const previous = playbacks.get(client.id)
    if (playback) playbacks.set(client.id, playback)
    else playbacks.delete(client.id)
    previous?.watcher?.onEnd?.()
}

function subtitleFilesOf(state: ServerState, { name, path }: SampleFile) {
    const isAddition = hasOddity(name, "moreSubtitleFiles")
    if (!isAddition && !hasOddity(name, "subtitleFiles")) return []
    const addressOf = ({ number }: { number: number }) =>
        signedAddress(state, `/api/v1/directstream/subs/${number}`, { path })
    return listSubtitleFiles(subtitleTracks(), addressOf, isAddition)
}

function sendSubtitles({ tell }: Pick<Call, "tell">, playback: FilmPlayback, from: number) {
    const { film, id, generation } = playback
    playback.subtitledUntil = from + SUBTITLES_AHEAD.sent
    const events = film?.subtitlesBetween(from, playback.subtitledUntil) ?? []
    const payload = { events, playbackId: id, generationId: generation, seekTime: from }
    tell("native-player", { type: "subtitle-event", payload })
}

export const currentPlayback = ({ state, client }: MessageCall) => state.get(filmPlaybacks).get(client.id)

/** A player tells of its stream when it has loaded it, and to a server that has started meanwhile. */
export function followPlayback(call: MessageCall, { state: told }: { state: Partial<VideoCorePlaybackState> }) {
    const { id, media, episode, streamPath } = told.playbackInfo ?? {}
    // While the next stream opens, it tells of the one before.
    if (!id || !media?.id || !episode || currentPlayback(call)?.isOpening) return
    if (currentPlayback(call)?.id !== id) {
        const film = streamPath ? filmOf(call.state, findStreamedFile(call.state, streamPath)) : undefined
        const isOpenedByServer = told.playerType === "native"
        replacePlayback(call, { ...startPlayback(id, media.id, episode, film), isOpenedByServer })
    }
    call.tell("videocore", { type: "in-sight-data", payload: { characters: describeCharacters(call.state, media.id) } })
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
        episodeNumber: playback.episode.episodeNumber,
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
    const { state, push } = call
    const playback = currentPlayback(call)
    if (!playback || !state.get(serverSettings).library?.autoUpdateProgress) return
    const anime = findAnime(state, playback.mediaId)
    const progress = playback.episode.progressNumber ?? 0
    if (progress <= (anime.listEntry?.progress ?? 0)) return
    reachProgress(anime, progress, anime.media.episodes)
    noteListChange(state)
    push("refreshed-anilist-anime-collection", null)
}

export function closePlayer(call: MessageCall) {
    if (!currentPlayback(call)) return
    replacePlayback(call)
    call.tell("videocore", { type: "terminate" })
}

/** A player names no stream when it is closed before one has come, and when it lets go of one for the next. */
export function endPlayback(call: MessageCall, { id }: { id: string }) {
    const playback = currentPlayback(call)
    if (!id && playback?.isTakingOver) playback.isTakingOver = false
    else if (id ? playback?.id === id : playback?.isOpenedByServer) replacePlayback(call)
}
