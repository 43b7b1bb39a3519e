/*
 * Simulates a desktop media player and reports its playback to the client. `play` starts a timer
 * that calls `advancePlayback` every second, which moves the position, stores it in the watch
 * history, pushes events and finally closes the player and continues the playlist. The state holds
 * a single playback, so starting a file replaces the one before. Manual tracking uses the same
 * slot but no timer, because its position can't be observed.
 */
import type { PlaybackPlayVideoRequest, PlaybackStartManualTrackingRequest } from "@/core/records/playback-request"
import { reachProgress } from "../library/list-entries"
import type { SampleFile } from "../library/local-files"
import type { SampleAnime } from "../library/sample-library"
import type { Call, Operations } from "../operation"
import { RequestFailure } from "../request-failure"
import { libraryFiles, type ServerState } from "../server-state"
import { findAnime, playableFiles } from "./anime"
import { watchHistory } from "./continuity"
import { noteListChange } from "./offline-sync"
import { NEAR_END, type PlaybackWatcher } from "./playback-watcher"
import { continuePlaylist } from "./playlist-playback"
import { serverSettings } from "./stored-settings"

interface Playback {
    anime: SampleAnime
    episode: number
    /** Undefined while the user plays the episode in a player that the server can't observe. */
    file?: SampleFile
    /** Share of the episode that has played, from 0 to 1. */
    completion: number
    /**
     * Set by `updateProgress`, whether the update came automatically or was requested by the
     * client.
     */
    isProgressUpdated: boolean
    watcher?: PlaybackWatcher
}

/** Share of an episode that the simulated player plays per second, so that each episode takes 50 seconds. */
const SHARE_PER_SECOND = 0.02

/**
 * `timer` and `playback` are separate because a closed player keeps its last playback. Its
 * progress can then still be saved, and the next episode can still be requested.
 */
const mediaPlayer = () => ({
    playback: undefined as Playback | undefined,
    timer: undefined as NodeJS.Timeout | undefined,
})

/**
 * A file that belongs to no anime is refused like a missing one, because `play` needs `mediaId` to
 * find the anime.
 */
export function findFile(state: ServerState, path: string): SampleFile {
    const file = state.get(libraryFiles).scanned.find((each) => each.path === path)
    if (!file?.mediaId) throw new RequestFailure(404, `The library has no ${path}`)
    return file
}

function requirePlayback(state: ServerState): Playback {
    const { playback } = state.get(mediaPlayer)
    if (!playback) throw new RequestFailure(400, "Nothing is playing")
    return playback
}

/**
 * Looks only at main episodes in the library, so a special with the same number isn't picked.
 * After episode 6 it finds episode 7, or undefined if that file is missing.
 */
const followingFile = (state: ServerState, { anime, episode }: Playback) =>
    playableFiles(state, anime.media.id).find(
        ({ metadata }) => metadata.type === "main" && metadata.episode === episode + 1,
    )

/**
 * Builds the payload that the tracking events share. While an episode is tracked manually the file
 * name is empty, and an unknown number of episodes becomes 0.
 */
function describePlayback(state: ServerState, playback: Playback) {
    const { anime, episode, file, completion, isProgressUpdated } = playback
    return {
        mediaId: anime.media.id,
        episodeNumber: episode,
        filename: file?.name ?? "",
        completionPercentage: completion,
        canPlayNext: Boolean(followingFile(state, playback)),
        progressUpdated: isProgressUpdated,
        mediaTitle: anime.media.title.userPreferred,
        mediaCoverImage: anime.media.coverImage.large,
        mediaTotalEpisodes: anime.media.episodes ?? 0,
    }
}

export function play(call: Call, file: SampleFile, watcher?: PlaybackWatcher) {
    const player = call.state.get(mediaPlayer)
    // The earlier timer holds on to its own playback, so without this it would keep advancing and
    // reporting that one next to the new one.
    clearInterval(player.timer)
    // Must run before `playback` is replaced, or the earlier watcher would never learn that its
    // playback has ended.
    player.playback?.watcher?.onEnd?.()
    const anime = findAnime(call.state, file.mediaId)
    const { episode } = file.metadata
    player.playback = { anime, episode, file, completion: 0, isProgressUpdated: false, watcher }
    call.push("playback-manager-progress-tracking-started", describePlayback(call.state, player.playback))
    // `unref` lets the Node process exit while a video is still playing.
    player.timer = setInterval(advancePlayback, 1000, call, player.playback).unref()
}

function advancePlayback(call: Call, playback: Playback) {
    const { state, push } = call
    // Taken before the position moves, so that the block below runs only in the tick that crosses
    // `NEAR_END`. That happens after about 40 of the 50 seconds.
    const wasCompleted = playback.completion >= NEAR_END
    playback.completion = Math.min(1, playback.completion + SHARE_PER_SECOND)
    rememberPosition(state, playback)
    if (!wasCompleted && playback.completion >= NEAR_END) {
        playback.watcher?.onNearEnd?.()
        push("playback-manager-progress-video-completed", describePlayback(state, playback))
        // If the setting is off, the progress stays as it is until the client calls
        // `PlaybackSyncCurrentProgress`.
        if (state.get(serverSettings).library?.autoUpdateProgress) {
            updateProgress(state, playback)
            push("playback-manager-progress-updated", describePlayback(state, playback))
        }
    }
    push("playback-manager-progress-playback-state", describePlayback(state, playback))
    if (playback.completion < 1) return
    // Closing comes before the playlist continues. In the reverse order it would stop the timer of
    // any video that the playlist had just started.
    closeMediaPlayer(call)
    const { anime, episode } = playback
    continuePlaylist(call, { mediaId: anime.media.id, episode: { episodeNumber: episode } })
}

export function closeMediaPlayer({ state, push }: Call) {
    const player = state.get(mediaPlayer)
    clearInterval(player.timer)
    // Pushed before `onEnd`, so the client hears of the closed player before the watcher reacts.
    push("playback-manager-progress-tracking-stopped", "Player closed")
    player.playback?.watcher?.onEnd?.()
}

function rememberPosition(state: ServerState, { anime: { media }, episode, completion }: Playback) {
    // The duration is given in minutes and stored in seconds: 24 minutes become 1440, and half of
    // the episode gives a `currentTime` of 720. There is one entry per anime, so a later episode
    // overwrites the earlier one.
    const duration = media.duration * 60
    state.get(watchHistory)[media.id] = {
        mediaId: media.id,
        episodeNumber: episode,
        currentTime: Math.round(duration * completion),
        duration,
        timeUpdated: new Date().toISOString(),
    }
}

/**
 * Shared by the automatic and the requested update, so that both mark the playback and report the
 * changed list.
 */
function updateProgress(state: ServerState, playback: Playback) {
    reachProgress(playback.anime, playback.episode, playback.anime.media.episodes)
    playback.isProgressUpdated = true
    noteListChange(state)
}

export const playbackManagerOperations: Operations<"PLAYBACK_MANAGER"> = {
    PlaybackPlayVideo: (call, { path }: PlaybackPlayVideoRequest) => play(call, findFile(call.state, path)),
    PlaybackSyncCurrentProgress({ state }) {
        const playback = requirePlayback(state)
        updateProgress(state, playback)
        return playback.anime.media.id
    },
    PlaybackPlayNextEpisode(call) {
        // Fails with its own error if nothing was played, before the next file is looked up.
        const next = followingFile(call.state, requirePlayback(call.state))
        if (!next) throw new RequestFailure(400, "The next episode is not in the library")
        play(call, next)
    },
    PlaybackCancelCurrentPlaylist() {},
    PlaybackPlaylistNext() {
        throw new RequestFailure(400, "No playlist is playing")
    },
    PlaybackStartManualTracking({ state, push }, { mediaId, episodeNumber }: PlaybackStartManualTrackingRequest) {
        const anime = findAnime(state, mediaId)
        const playback = { anime, episode: episodeNumber, completion: 0, isProgressUpdated: false }
        const player = state.get(mediaPlayer)
        // Stops the simulated player, whose timer would otherwise go on reporting the earlier
        // file. No new timer starts, so `completion` stays at 0.
        clearInterval(player.timer)
        player.playback = playback
        push("playback-manager-manual-tracking-playback-state", describePlayback(state, playback))
    },
    PlaybackCancelManualTracking({ state, push }) {
        // Requests that need a playback fail with status 400 from here on.
        state.get(mediaPlayer).playback = undefined
        push("playback-manager-manual-tracking-stopped", null)
    },
}
