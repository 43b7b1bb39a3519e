/*
 * Carries out the commands that the server sends to the player. runCommand looks up the handler by
 * command type, first among the commands that work without a video element and then among the
 * rest, and hands it the payload, the context and the video. Handlers read managers and other
 * state from the jotai store when they run, so a manager that doesn't exist yet leads to a default
 * answer, no answer or no action. Answers go back through send, while seeks and on-screen messages
 * are passed on by setting atoms.
 */
import type { useStore } from "jotai"
import { createLogger } from "@/core/browser/logger"
import type { SkipData, VideoCorePlaybackInfo } from "@/core/records/playback-info"
import type { VideoCoreCommand, VideoCoreCommands, VideoCorePlayerType } from "@/core/records/video-core-messages"
import { clientIdAtom } from "@/core/socket/socket-state"
import { videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { type EpisodeRequest, videoCorePlaylistStateAtom } from "@/playback/navigation/episode-navigation-state"
import { sanitizeSkipData } from "../logic/chapters"
import { inSightDataAtom } from "../state/in-sight"
import { showOverlayFeedbackAtom } from "../state/overlay-feedback"
import { videoCoreActionAtom } from "../state/player-actions"
import {
    anime4kManagerAtom,
    audioManagerAtom,
    fullscreenManagerAtom,
    mediaCaptionsManagerAtom,
    pipManagerAtom,
    subtitleManagerAtom,
} from "../state/player-managers"
import { resolveSubtitleUrl } from "../subtitles/subtitle-file-address"
import { describeStatus, describeSubtitleTrack } from "./playback-descriptions"
import type { SendVideoCoreEvent } from "./use-event-sender"

const log = createLogger("VIDEO CORE EVENTS")

/** The player that receives a command, and the callbacks that the command can use. */
export interface CommandedPlayer {
    /**
     * The jotai store that holds the player's managers and state, not a player object.
     */
    player: ReturnType<typeof useStore>
    playerType: VideoCorePlayerType
    playbackInfo: VideoCorePlaybackInfo | null
    send: SendVideoCoreEvent
    terminate: () => void
    reportTermination: () => void
    setSkipDataOverride: (skipData: SkipData | undefined) => void
    getSkipData: () => SkipData | null | undefined
    playEpisode: (request: EpisodeRequest) => void
}

const NO_STATE: Record<string, never> = {}

/**
 * The payload may be missing, so a handler has to cope with null and undefined. The video is typed
 * as present, but handlers in COMMANDS_WITHOUT_VIDEO can receive null and must not use it.
 */
type Command<Payload> = (payload: Payload | null | undefined, context: CommandedPlayer, video: HTMLVideoElement) => void

type Commands = { [Type in keyof VideoCoreCommands]: Command<VideoCoreCommands[Type]> }

/** Commands that also work while the player has no video element. */
const COMMANDS_WITHOUT_VIDEO: Partial<Commands> = {
    "set-skip-data": (skipData, { setSkipDataOverride }) => {
        log.info("Set skip data event received", skipData)
        // Incoming data is sanitized before it is handed over as the override. A missing payload
        // passes undefined on instead.
        setSkipDataOverride(skipData ? sanitizeSkipData(skipData) : undefined)
    },
    "get-skip-data": (_, { send, getSkipData }) => send("video-skip-data", { skipData: getSkipData() ?? null }),
}

/**
 * The Omit type requires a handler for every command that isn't in the other table. A command
 * handled elsewhere therefore needs an empty entry, which also keeps runCommand from logging it as
 * unknown.
 */
const COMMANDS: Omit<Commands, "set-skip-data" | "get-skip-data"> = {
    pause: (_payload, _context, video) => video.pause(),
    // The promise from play() rejects when the browser blocks playback or a pause interrupts it.
    // Catching that avoids an unhandled rejection.
    resume: (_payload, _context, video) => void video.play().catch(() => {}),
    // The offset is in seconds and relative to the current position: -30 at second 10 ends at 0. A
    // missing offset counts as 0.
    seek: (offset, { player }) => {
        player.set(videoCoreActionAtom, { type: "seek", payload: { time: offset ?? 0 } })
    },
    "seek-to": (time, { player }) => {
        player.set(videoCoreActionAtom, { type: "seekTo", payload: { time: time ?? 0 } })
    },
    "get-status": (_, { player, playbackInfo, send }, video) => {
        const clientId = player.get(clientIdAtom)
        // Stays silent without a client id or playback info, unlike "get-playback-state", which
        // then answers with an empty state.
        if (clientId && playbackInfo) send("video-status", describeStatus(video, playbackInfo, clientId))
    },
    terminate: (_, { terminate, reportTermination }) => {
        log.info("Terminate event received")
        terminate()
        reportTermination()
    },

    "set-fullscreen": (isWanted, { player }) => {
        const manager = player.get(fullscreenManagerAtom)
        void (isWanted ? manager?.enterFullscreen() : manager?.exitFullscreen())
    },
    "get-fullscreen": (_, { player, send }) =>
        send("video-fullscreen", { fullscreen: player.get(fullscreenManagerAtom)?.isFullscreen ?? false }),
    "set-pip": (isWanted, { player }) => {
        // Compares the wish with the document's picture-in-picture element first, so a repeated
        // command does nothing.
        if (!!isWanted !== !!document.pictureInPictureElement) void player.get(pipManagerAtom)?.togglePip(!!isWanted)
    },
    "get-pip": (_, { player, send }) => send("video-pip", { pip: player.get(pipManagerAtom)?.isPip ?? false }),
    "get-anime-4k": (_, { player, send }) =>
        send("video-anime-4k", { option: player.get(anime4kManagerAtom)?.getCurrentOption() ?? "off" }),

    "set-audio-track": (number, { player }) => player.get(audioManagerAtom)?.selectTrack(number ?? -1),
    "get-audio-track": (_, { player, send }) => {
        const manager = player.get(audioManagerAtom)
        // -1 stands for no selected track, also while there is no audio manager.
        const trackNumber = manager?.getSelectedTrackNumberOrNull() ?? -1
        send("video-audio-track", { trackNumber, isHLS: manager?.isHLS ?? false })
    },

    "set-subtitle-track": (number, { player }) => {
        const manager = player.get(subtitleManagerAtom)
        // The check names null and -1 because 0 is falsy too, yet is passed on as a track number.
        if (number == null || number === -1) manager?.setNoTrack()
        else void manager?.selectTrack(number)
    },
    "get-subtitle-track": (_, { player, send }) =>
        send("video-subtitle-track", describeSubtitleTrack(player.get(subtitleManagerAtom))),
    "get-subtitle-track-content": (number, { player, send }) => {
        const trackNumber = number ?? -1
        const subtitles = player.get(subtitleManagerAtom)
        // The subtitle manager takes precedence over the captions manager. With neither of them no
        // answer is sent, while a track without content is answered with an empty string.
        const manager = subtitles ?? player.get(mediaCaptionsManagerAtom)
        if (!manager) return
        const content = manager.getTrackContent(trackNumber) ?? ""
        send("video-subtitle-track-content", { trackNumber, content, type: subtitles ? "ass" : "vtt" })
    },
    "add-subtitle-track": (track, { player }) => {
        if (track) void player.get(subtitleManagerAtom)?.addEventTrack(track)
    },
    "add-external-subtitle-track": (track, { player }) => {
        const subtitles = player.get(subtitleManagerAtom)
        const captions = player.get(mediaCaptionsManagerAtom)
        // Needs a track and at least one of the managers. Otherwise nothing is added and no
        // message appears.
        if (!track || !(subtitles ?? captions)) return
        const loadable = resolveSubtitleUrl(track)
        if (subtitles) void subtitles.addFileTrack(loadable)
        else captions?.addCaptionTrack(loadable)
        player.set(showOverlayFeedbackAtom, { message: `Subtitle track added: ${track.label}`, duration: 1500 })
    },
    "set-media-caption-track": (index, { player }) =>
        void player.get(mediaCaptionsManagerAtom)?.selectTrack(index ?? -1),
    "get-media-caption-track": (_, { player, send }) => {
        const trackIndex = player.get(mediaCaptionsManagerAtom)?.getSelectedTrackIndexOrNull() ?? -1
        send("video-media-caption-track", { trackIndex })
    },
    "add-media-caption-track": (track, { player }) =>
        player.get(mediaCaptionsManagerAtom)?.addCaptionTrack(resolveSubtitleUrl({ index: -1, ...track })),
    "get-text-tracks": (_, { player, send }) => {
        // An existing subtitle manager wins even if its track list is empty, because an empty
        // array is truthy. A track with no label and only the languageIETF "en" is reported with
        // the label "" and the language "en".
        const subtitles = player.get(subtitleManagerAtom)?.getTracks()
        const captions = player.get(mediaCaptionsManagerAtom)?.getTracks()
        const textTracks = subtitles
            ? subtitles.map(({ number, label = "", language, languageIETF }) => ({
                  number,
                  type: "subtitles" as const,
                  label,
                  language: language || languageIETF || "",
              }))
            : (captions ?? []).map(({ number, label, language = "" }) => ({
                  number,
                  type: "captions" as const,
                  label,
                  language,
              }))
        send("video-text-tracks", { textTracks })
    },
    "translated-text": (translation, { player }) => {
        if (!translation) return
        player.get(subtitleManagerAtom)?.processEventTranslationQueue(translation.original, translation.translated)
    },

    "get-playback-state": (_, { player, playerType, playbackInfo, send }) => {
        const clientId = player.get(clientIdAtom)
        send("video-playback-state", {
            state: clientId && playbackInfo ? { clientId, playerType, playbackInfo } : NO_STATE,
        })
    },
    "get-playlist": (_, { player, send }) => {
        const state = player.get(videoCorePlaylistStateAtom)
        if (!state) return
        // onPlayEpisode is a callback of this page, so the message leaves it out.
        const { onPlayEpisode: _onPlayEpisode, ...playlist } = state
        send("video-playlist", { playlist })
    },
    "play-playlist-episode": (request, { playEpisode }) => {
        if (request) playEpisode(request)
    },

    "show-message": (message, { player }) => {
        if (!message) return
        player.set(showOverlayFeedbackAtom, { message: message.message, duration: message.duration ?? 2000 })
    },
    "in-sight-data": (data, { player }) => player.set(inSightDataAtom, data ?? null),
    // Handled by `useCovenaListener`.
    "start-onlinestream-watch-party": () => {},
}

export function runCommand({ type, payload }: VideoCoreCommand, context: CommandedPlayer): void {
    // The type is a union, so the lookup gives a union of handlers that TypeScript won't call with
    // this payload. The cast drops that link, and the code relies on the sender to pair type and
    // payload.
    const early = COMMANDS_WITHOUT_VIDEO[type] as Command<unknown> | undefined
    const command = early ?? ((COMMANDS as Partial<Commands>)[type] as Command<unknown> | undefined)
    const video = context.player.get(videoCoreVideoElementAtom)
    if (!command) log.warning("Unknown event received", type)
    else if (video || early) command(payload, context, video as HTMLVideoElement)
}
