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
import type { MediaCaptionsManagerEvents } from "../subtitles/media-captions-manager"
import type { SubtitleManagerEvents } from "../subtitles/subtitle-manager"
import { describePosition, describeStatus, describeSubtitleTrack } from "./playback-descriptions"
import type { SendVideoCoreEvent } from "./use-event-sender"

const STATUS_PERIOD = 1000

interface Followed {
    send: SendVideoCoreEvent
    /** The server follows this player, and not another one of the page. */
    isFollowed: boolean
    playbackInfo: VideoCorePlaybackInfo | null
}

/** Tells what the element and the managers do. */
export function usePlaybackReports(followed: Followed): void {
    const { send, isFollowed } = followed
    useElementReports(followed)
    useStatusReports(followed)
    useReconnectReport(followed)
    useChosenSubtitleReport(followed)

    useManagerReports<FullscreenManagerEvents>(isFollowed, fullscreenManagerAtom, {
        fullscreenchanged: ({ isFullscreen }) => send("video-fullscreen", { fullscreen: isFullscreen }),
    })
    useManagerReports<PipManagerEvents>(isFollowed, pipManagerAtom, {
        toggledpip: ({ enabled }) => send("video-pip", { pip: enabled }),
    })
    useManagerReports<Anime4KManagerEvents>(isFollowed, anime4kManagerAtom, {
        optionchanged: ({ newOption }) => send("video-anime-4k", { option: newOption }),
        destroyed: () => send("video-anime-4k", { option: "off" }),
        error: () => send("video-anime-4k", { option: "off" }),
    })
    useManagerReports<AudioManagerEvents>(isFollowed, audioManagerAtom, {
        trackchanged: ({ trackNumber }) => send("video-audio-track", { trackNumber, isHLS: false }),
        hlstrackchanged: ({ trackId }) => send("video-audio-track", { trackNumber: trackId, isHLS: true }),
    })
    useManagerReports<SubtitleManagerEvents>(isFollowed, subtitleManagerAtom, {
        trackselected: (track) => send("video-subtitle-track", track),
        trackdeselected: () => send("video-subtitle-track", { trackNumber: -1 }),
    })
    useManagerReports<MediaCaptionsManagerEvents>(isFollowed, mediaCaptionsManagerAtom, {
        trackselected: (track) => send("video-media-caption-track", track),
        trackdeselected: () => send("video-media-caption-track", { trackIndex: -1 }),
    })
}

function useElementReports({ send, isFollowed, playbackInfo }: Followed): void {
    const player = useStore()
    const video = useAtomValue(videoCoreVideoElementAtom)

    useEffect(() => {
        if (!isFollowed || !video) return
        const reports: Partial<Record<keyof HTMLMediaElementEventMap, () => void>> = {
            play: () => send("video-resumed", { currentTime: video.currentTime, duration: video.duration }),
            pause: () => send("video-paused", describePosition(video)),
            seeked: () => send("video-seeked", describePosition(video)),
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
    }, [player, send, isFollowed, video, playbackInfo])
}

function useStatusReports({ send, isFollowed, playbackInfo }: Followed): void {
    const video = useAtomValue(videoCoreVideoElementAtom)
    const clientId = useAtomValue(clientIdAtom)
    // While the socket is down they would only fill the queue.
    const isConnected = useAtomValue(websocketConnectedAtom)
    // The server waits for all who take part, and starts the film for them.
    const { isParticipant } = useWatchPartySession()

    useEffect(() => {
        if (!isFollowed || !isConnected || !video || !playbackInfo || !clientId) return
        const report = () => {
            if (isParticipant || hasPlace(video)) send("video-status", describeStatus(video, playbackInfo, clientId))
        }
        const timer = setInterval(report, STATUS_PERIOD)
        return () => clearInterval(timer)
    }, [send, isFollowed, isConnected, isParticipant, video, playbackInfo, clientId])
}

/** A jump that was made meanwhile went nowhere, and the server sends the subtitles of where it takes the film to be. */
function useReconnectReport({ send, isFollowed }: Followed): void {
    const player = useStore()
    const video = useAtomValue(videoCoreVideoElementAtom)

    useEffect(() => {
        if (!isFollowed || !video) return
        return player.sub(websocketConnectedAtom, () => {
            if (player.get(websocketConnectedAtom) && hasPlace(video)) send("video-seeked", describePosition(video))
        })
    }, [player, send, isFollowed, video])
}

/** Before that, the place where the user left off is still to come, and 0:00 would be saved over it. */
function hasPlace({ currentTime, played }: HTMLVideoElement): boolean {
    return currentTime > 0 || played.length > 0
}

/** The manager has made its first choice before anybody could listen. */
function useChosenSubtitleReport({ send, isFollowed }: Followed): void {
    const manager = useAtomValue(subtitleManagerAtom)
    useEffect(() => {
        if (!isFollowed || manager?.getSelectedTrackNumberOrNull() == null) return
        send("video-subtitle-track", describeSubtitleTrack(manager))
    }, [send, isFollowed, manager])
}

type Reports<Details extends object> = { [Type in keyof Details]?: (detail: Details[Type]) => void }

function useManagerReports<Details extends object>(
    isFollowed: boolean,
    managerAtom: Atom<TypedEventTarget<Details> | null>,
    reports: Reports<Details>,
): void {
    const manager = useAtomValue(managerAtom)
    const report = useLatestCallback(({ type, detail }: CustomEvent) => reports[type as keyof Details]?.(detail))
    const types = Object.keys(reports).join()

    useEffect(() => {
        if (!isFollowed || !manager) return
        for (const type of types.split(",")) manager.addEventListener(type as keyof Details & string, report)
        return () => {
            for (const type of types.split(",")) manager.removeEventListener(type as keyof Details & string, report)
        }
    }, [isFollowed, manager, types, report])
}
