import { randomUUID } from "node:crypto"
import type { MpvCorePlaybackInfo, NativePlayerPlaybackInfo } from "@/core/records/playback-info"
import type { SampleFile } from "../library/local-files"
import { signedAddress } from "../media-addresses"
import type { MessageCall } from "../operation"
import type { ServerState } from "../server-state"
import { hasOddity } from "../video/special-video-marks"
import { listSubtitleFiles } from "../video/subtitle-files"
import { subtitleTracks } from "../video/video"
import { episodeDescriber, findAnime } from "./anime"
import { findStreamedFile, LOW_QUALITY, videoOf } from "./file-streams"
import type { PlaybackWatcher } from "./playback-watcher"
import { isInWatchParty } from "./shared-playback"
import { serverSettings } from "./stored-settings"
import {
    currentPlayback,
    readResumePosition,
    replacePlayback,
    sendSubtitles,
    startPlayback,
    type VideoPlayback,
} from "./video-playback"

type StreamType = "localfile" | "covena" | "torrent" | "debrid"

/** Returns the time in ms until the player receives the video. */
export const openingTime = ({ name }: SampleFile) => (hasOddity(name, "slowToStart") ? 40_000 : 250)

/** Opens the file in the built-in player that the user has selected. */
export function openInPlayer(call: MessageCall, file: SampleFile, streamType: StreamType, watcher?: PlaybackWatcher) {
    const { state, tell } = call
    const anime = findAnime(state, file.mediaId)
    const localFile = streamType === "localfile" || streamType === "covena" ? file : undefined
    const episode = episodeDescriber(state, anime)(file, localFile)
    const isMpv = state.get(serverSettings).mediaPlayer?.mpvVortaEnabled === true
    const playback: VideoPlayback = {
        ...startPlayback(isMpv ? nameMpvPlayback(file) : randomUUID(), file.mediaId, episode, videoOf(state, file)),
        player: isMpv ? "mpvcore" : "videocore",
        streamPath: file.path,
        watcher,
        isOpening: true,
    }
    replacePlayback(call, playback)
    const stream = {
        id: playback.id,
        streamUrl: addressOf(state, file),
        streamPath: file.path,
        media: anime.media,
        episode,
        localFile,
    }
    const opening = { type: "open-and-await", payload: `Loading ${file.name}...` } as const
    if (isMpv) tell("mpvcore", opening)
    else tell("native-player", opening)

    const watch = () => {
        if (currentPlayback(call) !== playback || watcher?.signal?.aborted) return
        playback.isOpening = false
        if (isMpv) watchInMpvCore(call, playback, file, { ...stream, playbackType: streamType })
        else watchInVideoCore(call, playback, file, { ...stream, streamType })
    }
    setTimeout(watch, openingTime(file)).unref()
}

/**
 * Returns a playback ID that contains the file's path. After a restart, the server reads the path from the ID, because
 * it can't request the path from the native player.
 */
const nameMpvPlayback = ({ path }: SampleFile) => `${randomUUID()} ${path}`

/** Continues to track a video that the native player opened before this server started. */
export function resumeMpvPlayback(call: MessageCall, id: string) {
    const { state } = call
    const file = findStreamedFile(state, id.slice(id.indexOf(" ") + 1))
    const anime = findAnime(state, file.mediaId)
    const episode = episodeDescriber(state, anime)(file, undefined)
    const playback = startPlayback(id, file.mediaId, episode, videoOf(state, file))
    replacePlayback(call, { ...playback, player: "mpvcore", streamPath: file.path })
}

function watchInVideoCore(
    call: MessageCall,
    playback: VideoPlayback,
    file: SampleFile,
    stream: NativePlayerPlaybackInfo,
) {
    const payload = {
        ...stream,
        mkvMetadata: playback.video?.metadata,
        subtitleTracks: subtitleFilesOf(call.state, file),
    }
    call.tell("native-player", { type: "watch", payload })
    sendSubtitles(call, playback, readResumePosition(call, playback))
}

function watchInMpvCore(call: MessageCall, playback: VideoPlayback, file: SampleFile, stream: MpvCorePlaybackInfo) {
    const payload = {
        ...stream,
        playbackUri: stream.streamUrl,
        mimeType: "video/x-matroska",
        initialState: { currentTime: readResumePosition(call, playback) },
        isCovenaWatchParty: isInWatchParty(call),
        ...(stream.playbackType === "debrid" && qualitiesOf(call.state, file)),
    }
    call.tell("mpvcore", { type: "watch", payload })
}

const addressOf = (state: ServerState, { path }: SampleFile, quality?: string) =>
    signedAddress(state, "/api/v1/directstream/stream", { path, ...(quality && { quality }) })

/** Returns two qualities, as if the debrid service had converted the video. */
const qualitiesOf = (state: ServerState, file: SampleFile) => ({
    videoSources: [
        { url: addressOf(state, file, LOW_QUALITY), resolution: LOW_QUALITY, label: "Converted" },
        { index: 1, url: addressOf(state, file), resolution: "1080p", label: "Original" },
    ],
    selectedVideoSource: 1,
})

export function subtitleFilesOf(state: ServerState, { name, path }: Pick<SampleFile, "name" | "path">) {
    const isAddition = hasOddity(name, "moreSubtitleFiles")
    if (!isAddition && !hasOddity(name, "subtitleFiles")) return []
    const addressOf = ({ number }: { number: number }) =>
        signedAddress(state, `/api/v1/directstream/subs/${number}`, { path })
    return listSubtitleFiles(subtitleTracks(), addressOf, isAddition)
}
