/*
 * Tells the server what happens in the player without being asked. usePlaybackReports combines
 * several hooks that share send and isActivePlayer: listeners on the video element, a status
 * timer, a subscription to the connection state, and listeners on the managers. The video and the
 * managers come from atoms, so the effects detach from an old one and attach to its replacement.
 * While the player isn't active, none of these effects attaches or sends anything.
 */
import { type Atom, useAtomValue, useStore } from "jotai"
import { useEffect } from "react"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { clientIdAtom, websocketConnectedAtom } from "@/core/socket/socket-state"
import { videoCoreAutoNextAtom } from "@/core/state/video-core-settings"
import { videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { useWatchPartySession } from "@/playback/covena/covena-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import type { TypedEventTarget } from "../logic/typed-event-target"
import type { Anime4KManagerEvents } from "../picture/anime4k-manager"
import type { FullscreenManagerEvents } from "../picture/fullscreen-manager"
import type { PipManagerEvents } from "../picture/pip-manager"
import type { AudioManagerEvents } from "../sound/audio-manager"
import {
    anime4kManagerAtom,
    audioManagerAtom,
    fullscreenManagerAtom,
    mediaCaptionsManagerAtom,
    pipManagerAtom,
    subtitleManagerAtom,
} from "../state/player-managers"
import { startedPlaybackIdAtom } from "../state/video-core-state"
import type { MediaCaptionsManagerEvents } from "../subtitles/media-captions-manager"
import type { SubtitleManagerEvents } from "../subtitles/subtitle-manager"
import { describePosition, describeStatus, describeSubtitleTrack } from "./playback-descriptions"
import type { SendVideoCoreEvent } from "./use-event-sender"

/**
 * Milliseconds between two status reports. The first one follows after a full period.
 */
const STATUS_PERIOD = 1000

interface ReportingPlayer {
    send: SendVideoCoreEvent
    /** False while another player on the page reports to the server instead. */
    isActivePlayer: boolean
    /**
     * While this is null, no periodic status is sent, and the metadata report carries an empty id.
     */
    playbackInfo: VideoCorePlaybackInfo | null
}

/** Reports events of the video element and the managers to the server. */
export function usePlaybackReports(reporter: ReportingPlayer): void {
    const { send, isActivePlayer } = reporter
    useElementReports(reporter)
    useStatusReports(reporter)
    useReconnectReport(reporter)
    useChosenSubtitleReport(reporter)

    useManagerReports<FullscreenManagerEvents>(isActivePlayer, fullscreenManagerAtom, {
        fullscreenchanged: ({ isFullscreen }) => send("video-fullscreen", { fullscreen: isFullscreen }),
    })
    useManagerReports<PipManagerEvents>(isActivePlayer, pipManagerAtom, {
        toggledpip: ({ enabled }) => send("video-pip", { pip: enabled }),
    })
    useManagerReports<Anime4KManagerEvents>(isActivePlayer, anime4kManagerAtom, {
        optionchanged: ({ newOption }) => send("video-anime-4k", { option: newOption }),
        // A destroyed manager and an error both count as "off", the answer that "get-anime-4k"
        // also gives without a manager.
        destroyed: () => send("video-anime-4k", { option: "off" }),
        error: () => send("video-anime-4k", { option: "off" }),
    })
    useManagerReports<AudioManagerEvents>(isActivePlayer, audioManagerAtom, {
        trackchanged: ({ trackNumber }) => send("video-audio-track", { trackNumber, isHLS: false }),
        // The flag tells the server that this number is the id of an HLS track.
        hlstrackchanged: ({ trackId }) => send("video-audio-track", { trackNumber: trackId, isHLS: true }),
    })
    useManagerReports<SubtitleManagerEvents>(isActivePlayer, subtitleManagerAtom, {
        trackselected: (track) => send("video-subtitle-track", track),
        // -1 stands for no track, as in the answer to "get-subtitle-track".
        trackdeselected: () => send("video-subtitle-track", { trackNumber: -1 }),
    })
    useManagerReports<MediaCaptionsManagerEvents>(isActivePlayer, mediaCaptionsManagerAtom, {
        trackselected: (track) => send("video-media-caption-track", track),
        trackdeselected: () => send("video-media-caption-track", { trackIndex: -1 }),
    })
}

function useElementReports({ send, isActivePlayer, playbackInfo }: ReportingPlayer): void {
    const player = useStore()
    const video = useAtomValue(videoCoreVideoElementAtom)

    useEffect(() => {
        if (!isActivePlayer || !video) return
        // The table lives inside the effect so that the cleanup removes the same function objects
        // that were added. It is rebuilt when playbackInfo changes, so a metadata report doesn't
        // describe the previous stream.
        const reports: Partial<Record<keyof HTMLMediaElementEventMap, () => void>> = {
            play: () => send("video-resumed", { currentTime: video.currentTime, duration: video.duration }),
            pause: () => send("video-paused", describePosition(video)),
            seeked: () => send("video-seeked", describePosition(video)),
            // Reads the setting when the video ends, so changing it doesn't attach the listeners
            // again.
            ended: () => send("video-ended", { autoNext: player.get(videoCoreAutoNextAtom) }),
            loadedmetadata: () => {
                send("video-loaded-metadata")
                send("video-loaded-metadata", describeStatus(video, playbackInfo, player.get(clientIdAtom) ?? ""))
            },
        }
        for (const [type, report] of Object.entries(reports)) video.addEventListener(type, report)
        return () => {
            for (const [type, report] of Object.entries(reports)) video.removeEventListener(type, report)
        }
    }, [player, send, isActivePlayer, video, playbackInfo])
}

function useStatusReports({ send, isActivePlayer, playbackInfo }: ReportingPlayer): void {
    const player = useStore()
    const video = useAtomValue(videoCoreVideoElementAtom)
    const clientId = useAtomValue(clientIdAtom)
    // Don't send the status while disconnected, because it would be queued every second.
    const isConnected = useAtomValue(websocketConnectedAtom)
    // In a watch party, also send the status before playback starts, because the server waits for all participants
    // before it starts the video.
    const { isParticipant } = useWatchPartySession()

    useEffect(() => {
        // The timer runs only while all of these are present. A change to one of them clears it
        // and starts a new period.
        if (!isActivePlayer || !isConnected || !video || !playbackInfo || !clientId) return
        const report = () => {
            // If the user skips ahead while the stream loads, reporting that would overwrite the saved position.
            const hasStarted = player.get(startedPlaybackIdAtom) === playbackInfo.id && hasPosition(video)
            // For example, at second 302 nothing is sent while the started playback id is null,
            // and the status follows once it equals the id of playbackInfo. A watch party
            // participant skips both checks.
            if (isParticipant || hasStarted) send("video-status", describeStatus(video, playbackInfo, clientId))
        }
        const timer = setInterval(report, STATUS_PERIOD)
        return () => clearInterval(timer)
    }, [player, send, isActivePlayer, isConnected, isParticipant, video, playbackInfo, clientId])
}

/**
 * Reports the position after a reconnect. Otherwise the server, which may have missed a seek, would send subtitles for
 * the old position.
 */
function useReconnectReport({ send, isActivePlayer }: ReportingPlayer): void {
    const player = useStore()
    const video = useAtomValue(videoCoreVideoElementAtom)

    useEffect(() => {
        if (!isActivePlayer || !video) return
        // The callback runs on changes of the atom, not on subscribing. The returned function
        // unsubscribes and serves as the effect's cleanup.
        return player.sub(websocketConnectedAtom, () => {
            // Losing the connection also triggers the callback, hence the check that it is up
            // again.
            if (player.get(websocketConnectedAtom) && hasPosition(video)) send("video-seeked", describePosition(video))
        })
    }, [player, send, isActivePlayer, video])
}

/** False if the video is still at 0:00 and hasn't played. Reporting 0:00 would overwrite the saved position. */
function hasPosition({ currentTime, played }: HTMLVideoElement): boolean {
    // A video that was played and then moved back to 0:00 still has a played range, so its
    // position counts.
    return currentTime > 0 || played.length > 0
}

/** Reports the subtitle track that is already selected when a new subtitle manager is created. */
function useChosenSubtitleReport({ send, isActivePlayer }: ReportingPlayer): void {
    const manager = useAtomValue(subtitleManagerAtom)
    useEffect(() => {
        // The loose comparison covers a missing manager as well as a manager without a selected
        // track, but lets track 0 pass.
        if (!isActivePlayer || manager?.getSelectedTrackNumberOrNull() == null) return
        send("video-subtitle-track", describeSubtitleTrack(manager))
    }, [send, isActivePlayer, manager])
}

type Reports<Details extends object> = { [Type in keyof Details]?: (detail: Details[Type]) => void }

/**
 * Forwards the events of one manager to the matching functions in reports. While the atom holds
 * null, nothing is attached.
 */
function useManagerReports<Details extends object>(
    isActivePlayer: boolean,
    managerAtom: Atom<TypedEventTarget<Details> | null>,
    reports: Reports<Details>,
): void {
    const manager = useAtomValue(managerAtom)
    // A single listener serves every event name and finds the report by the event's type.
    const report = useLatestCallback(({ type, detail }: CustomEvent) => reports[type as keyof Details]?.(detail))
    // The reports object is new on each render, but this string, such as
    // "trackselected,trackdeselected", stays equal, so the effect isn't run again for it. The
    // event names must not contain commas.
    const types = Object.keys(reports).join()

    useEffect(() => {
        if (!isActivePlayer || !manager) return
        for (const type of types.split(",")) manager.addEventListener(type as keyof Details & string, report)
        return () => {
            for (const type of types.split(",")) manager.removeEventListener(type as keyof Details & string, report)
        }
    }, [isActivePlayer, manager, types, report])
}
