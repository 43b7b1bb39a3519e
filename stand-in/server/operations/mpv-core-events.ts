import type { MpvCoreEvent, MpvCoreEventType } from "@/core/records/mpv-core-messages"
import type { VideoCoreEvent } from "@/core/records/video-core-messages"
import type { MessageCall } from "../operation"
import { writeSubtitleFile } from "../video/subtitle-files"
import { subtitleTracks } from "../video/video"
import { findAnime } from "./anime"
import { findStreamedFile } from "./file-streams"
import { answerPlayer } from "./player-messages"
import { resumeMpvPlayback, subtitleFilesOf } from "./video-opening"
import { currentPlayback, type VideoPlayback } from "./video-playback"

/**
 * VideoCore's counterparts of some MpvCore events. Their payloads differ only in members that the server doesn't read.
 */
const SAME_EVENTS: { [Type in MpvCoreEventType]?: VideoCoreEvent["type"] } = {
    status: "video-status",
    seeked: "video-seeked",
    paused: "video-paused",
    resumed: "video-resumed",
    completed: "video-completed",
    ended: "video-ended",
    "player-error": "video-error",
    terminated: "video-terminated",
}

export function answerMpvCore(call: MessageCall, { clientId, type, payload }: MpvCoreEvent) {
    if (type === "status" && payload.id && !currentPlayback(call)) resumeMpvPlayback(call, payload.id)
    const playback = currentPlayback(call)
    if (playback?.player !== "mpvcore") return
    // Ignore the status of the previous stream.
    if (type === "status" && payload.id !== playback.id) return
    if (type === "playback-loaded") answerPlayer(call, describeLoaded(call, clientId, playback))
    if (type === "loaded-metadata") addSubtitleFiles(call, playback)
    if (SAME_EVENTS[type]) answerPlayer(call, { clientId, type: SAME_EVENTS[type], payload } as VideoCoreEvent)
}

function describeLoaded({ state }: MessageCall, clientId: string, playback: VideoPlayback): VideoCoreEvent {
    const { id, mediaId, episode, streamPath } = playback
    const playbackInfo = { id, media: findAnime(state, mediaId).media, episode, streamPath }
    return { clientId, type: "video-loaded", payload: { state: { clientId, playerType: "native", playbackInfo } } }
}

/**
 * Sends the native player the subtitle files next to the video: the first with its URL, the others with their content.
 */
function addSubtitleFiles({ state, tell }: MessageCall, { video, streamPath = "" }: VideoPlayback) {
    const files = subtitleFilesOf(state, findStreamedFile(state, streamPath))
    files.forEach(({ src, label, language }, index) => {
        const number = subtitleTracks()[index]?.number
        const source = index && video && number ? { content: writeSubtitleFile(video.file, number) } : { uri: src }
        tell("mpvcore", { type: "add-subtitle-track", payload: { index, label, language, ...source } })
    })
}
