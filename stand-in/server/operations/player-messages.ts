/*
 * Handles the events that the client's video player sends. `answerPlayer` picks the handler by the
 * event's type and then passes the event on to the watch party, even if no handler exists. Some
 * handlers track the playback, while others reply on the `videocore` channel with translations or
 * added subtitles. Translations are sent after a short delay.
 */
import type { SubtitleFileTrack } from "@/core/records/playback-info"
import type { VideoCoreEvent, VideoCoreEvents } from "@/core/records/video-core-messages"
import type { MessageCall } from "../operation"
import { writeSubtitleFile } from "../video/subtitle-files"
import { subtitleTracks, translateLine } from "../video/video"
import { continuePlaylist } from "./playlist-playback"
import {
    currentPlayback,
    endPlayback,
    handlePlaybackState,
    handleSeek,
    noteCompletion,
    notePosition,
} from "./video-playback"
import { shareWithWatchParty } from "./watch-party"

/** Duration of a simulated translation in ms. */
const TRANSLATION_TIME = 300
/** Index of the first subtitle file that the user adds. Files next to the video have lower indices. */
const FIRST_ADDED_FILE = 100

const addedFiles = () => ({ next: FIRST_ADDED_FILE })

/**
 * The mapped type gives each handler the payload of its own event, and lets events without a
 * handler be left out.
 */
const HANDLERS: {
    [Type in keyof VideoCoreEvents]?: (call: MessageCall, payload: NonNullable<VideoCoreEvents[Type]>) => void
} = {
    "video-loaded": handlePlaybackState,
    "video-playback-state": handlePlaybackState,
    "video-status": notePosition,
    "video-seeked": handleSeek,
    "video-completed": noteCompletion,
    "video-ended"(call, { autoNext }) {
        const playback = currentPlayback(call)
        // Continues only if the client asks for it and the server opened the video itself.
        if (autoNext && playback?.isOpenedByServer) continuePlaylist(call, playback)
    },
    "video-terminated": endPlayback,
    "video-error": (_, { error }) => console.error("The player has failed:", error),
    "translate-text": (call, { text }) =>
        later(() => {
            // A line without a known translation is sent back unchanged, so the client still gets
            // an answer.
            const payload = { original: text, translated: translateLine(text) ?? text }
            call.tell("videocore", { type: "translated-text", payload })
        }),
    "translate-subtitle-file-track": (call, track) => later(() => sendTranslated(call, track)),
    "subtitle-file-uploaded"({ state, tell }, { filename, content }) {
        // The first added file gets 100, the next 101. The counter is kept in the server state, so
        // indices aren't reused when the video changes.
        const index = state.get(addedFiles).next++
        // `Film.en.ASS` gives `ass`. A name without a dot is used whole as the type.
        const type = filename.slice(filename.lastIndexOf(".") + 1).toLowerCase()
        const payload = { index, content, type, label: filename, language: "", useLibassRenderer: type === "ass" }
        tell("videocore", { type: "add-external-subtitle-track", payload })
    },
}

const later = (answer: () => void) => void setTimeout(answer, TRANSLATION_TIME).unref()

/** Sends a Spanish track as the translation, with the original track's index. */
function sendTranslated(call: MessageCall, track: SubtitleFileTrack) {
    const file = currentPlayback(call)?.video?.file
    const spanish = subtitleTracks().at(-1)
    // The playback is looked up after the delay, so it may have ended by now. No answer is sent
    // then.
    if (!file || !spanish) return
    const payload: SubtitleFileTrack = {
        ...track,
        src: "",
        content: writeSubtitleFile(file, spanish.number),
        type: "srt",
    }
    call.tell("videocore", { type: "add-external-subtitle-track", payload })
}

export function answerPlayer(call: MessageCall, event: VideoCoreEvent) {
    const { type, payload } = event
    // The type comes from a message, and `hasOwn` keeps inherited names such as `toString` from
    // being taken for handlers. An event without a payload skips its handler. The cast is needed
    // because TypeScript can't tie the payload to the type that was looked up.
    if (payload && Object.hasOwn(HANDLERS, type)) HANDLERS[type]?.(call, payload as never)
    shareWithWatchParty(call, event)
}
