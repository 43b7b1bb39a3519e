import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type {
    PlaybackPosition,
    PlaybackStatus,
    VideoCoreCommand,
    VideoCorePlaybackState,
} from "@/core/records/video-core-messages"
import { reachProgress } from "../library/list-entries"
import { charactersOf } from "../library/sample-library"
import type { MessageCall } from "../operation"
import type { ServerState } from "../server-state"
import type { Video } from "../video/video"
import { findAnime } from "./anime"
import { watchHistory } from "./continuity"
import { findStreamedFile, videoOf } from "./file-streams"
import { noteListChange } from "./offline-sync"
import { NEAR_END, type PlaybackWatcher } from "./playback-watcher"
import { serverSettings } from "./stored-settings"

/** A video that the built-in player plays. */
export interface VideoPlayback {
    id: string
    mediaId: number
    episode: AnimeEntryEpisode
    /** True if the server opened the player. In that case, the server also starts a playlist's next episode. */
    isOpenedByServer: boolean
    /** The built-in player that plays the video. `sendPlayerCommand` uses this value as the type of its messages. */
    player: "videocore" | "mpvcore"
    streamPath?: string
    /** Undefined if the video has no `streamPath`, such as an online stream. */
    video?: Video
    /** Increases with every seek, even across restarts of the server. */
    generation: number
    /** Position in seconds up to which the player has received subtitles. */
    subtitledUntil: number
    watcher?: PlaybackWatcher
    /** True until the stream is sent to the player. */
    isOpening: boolean
}

/** If the player has fewer than `least` seconds of subtitles in advance, the next `sent` seconds are sent. */
const SUBTITLES_AHEAD = { least: 60, sent: 120 }

/** If the user has watched more than this share of an episode, it starts from the beginning next time. */
const WATCHED = 0.9

/** Playbacks by client ID. */
const videoPlaybacks = () => new Map<string, VideoPlayback>()

export const startPlayback = (
    id: string,
    mediaId: number,
    episode: AnimeEntryEpisode,
    video?: Video,
): VideoPlayback => ({
    id,
    mediaId,
    episode,
    isOpenedByServer: true,
    player: "videocore",
    video,
    generation: Date.now(),
    subtitledUntil: 0,
    isOpening: false,
})

export function replacePlayback({ state, client }: MessageCall, playback?: VideoPlayback) {
    const playbacks = state.get(videoPlaybacks)
    const previous = playbacks.get(client.id)
    if (playback) playbacks.set(client.id, playback)
    else playbacks.delete(client.id)
    previous?.watcher?.onEnd?.()
}

/** Sends the next subtitles to VideoCore. The native player reads them from the video. */
export function sendSubtitles({ tell }: MessageCall, playback: VideoPlayback, from: number) {
    const { video, id, generation, player } = playback
    if (player === "mpvcore") return
    playback.subtitledUntil = from + SUBTITLES_AHEAD.sent
    const events = video?.subtitlesBetween(from, playback.subtitledUntil) ?? []
    const payload = { events, playbackId: id, generationId: generation, seekTime: from }
    tell("native-player", { type: "subtitle-event", payload })
}

export const currentPlayback = ({ state, client }: MessageCall) => state.get(videoPlaybacks).get(client.id)

/**
 * Returns the position in seconds where the user left the episode. Returns 0 if the watch history has no position in
 * this episode, or only one near its end.
 */
export function readResumePosition({ state }: MessageCall, { mediaId, episode }: VideoPlayback): number {
    const { episodeNumber, currentTime, duration } = state.get(watchHistory)[mediaId] ?? {}
    if (!currentTime || !duration || episodeNumber !== episode.progressNumber) return 0
    return currentTime < duration * WATCHED ? currentTime : 0
}

/** Handles a player's description of its stream. Players send it after loading, and when the server requests it. */
export function handlePlaybackState(call: MessageCall, { state: told }: { state: Partial<VideoCorePlaybackState> }) {
    const { id, media, episode, streamPath } = told.playbackInfo ?? {}
    const current = currentPlayback(call)
    // While the next stream opens, the player still describes the previous one.
    const isNextOpening = current?.isOpening && !current.watcher?.signal?.aborted
    if (!id || !media?.id || !episode || isNextOpening) return
    if (current?.id !== id) {
        const video = streamPath ? videoOf(call.state, findStreamedFile(call.state, streamPath)) : undefined
        const isOpenedByServer = told.playerType === "native"
        replacePlayback(call, { ...startPlayback(id, media.id, episode, video), isOpenedByServer })
    }
    sendPlayerCommand(call, {
        type: "in-sight-data",
        payload: { characters: describeCharacters(call.state, media.id) },
    })
}

const describeCharacters = (state: ServerState, mediaId: number) =>
    charactersOf(findAnime(state, mediaId)).map(({ id, name, image }) => ({
        mal_id: id,
        name,
        images: { webp: { image_url: image } },
    }))

/** Handles the position, which players report every second. */
export function notePosition(call: MessageCall, { id, currentTime, duration }: PlaybackStatus) {
    const playback = currentPlayback(call)
    if (!id) return
    if (playback?.id !== id) return call.tell("videocore", { type: "get-playback-state" })
    if (playback.subtitledUntil - currentTime < SUBTITLES_AHEAD.least) {
        sendSubtitles(call, playback, Math.max(playback.subtitledUntil, currentTime))
    }
    // An unknown duration is NaN in the player and null in JSON.
    if (!duration) return
    if (currentTime > duration * NEAR_END) {
        playback.watcher?.onNearEnd?.()
        delete playback.watcher?.onNearEnd
    }
    call.state.get(watchHistory)[playback.mediaId] = {
        mediaId: playback.mediaId,
        // Use `progressNumber`, because a special can have the same `episodeNumber` as an ordinary episode.
        episodeNumber: playback.episode.progressNumber,
        currentTime,
        duration,
        timeUpdated: new Date().toISOString(),
    }
}

export function handleSeek(call: MessageCall, { currentTime }: PlaybackPosition) {
    const playback = currentPlayback(call)
    if (!playback) return
    playback.generation = Math.max(Date.now(), playback.generation + 1)
    sendSubtitles(call, playback, currentTime)
}

/** Updates the list progress if the user has enabled that. Rewatching an episode never lowers the progress. */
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

/** Commands that this server sends to the current player, which is VideoCore or MpvCore. */
type PlayerCommand = Extract<VideoCoreCommand, { type: "pause" | "resume" | "seek-to" | "terminate" | "in-sight-data" }>

export const sendPlayerCommand = (call: MessageCall, command: PlayerCommand) =>
    call.tell(currentPlayback(call)?.player ?? "videocore", command)

export function closePlayer(call: MessageCall) {
    if (!currentPlayback(call)) return
    sendPlayerCommand(call, { type: "terminate" })
    replacePlayback(call)
}

/**
 * Ignores events without the current playback's ID. For example, a player sends such an event if it is closed while a
 * stream is opening. The server then still sends the stream.
 */
export function endPlayback(call: MessageCall, { id }: { id: string }) {
    if (currentPlayback(call)?.id === id) replacePlayback(call)
}
