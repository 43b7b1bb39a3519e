import { useAtomValue, useStore } from "jotai"
import { useState } from "react"
import { noteWatchedEpisode } from "@/core/api/after-playback"
import { createLogger } from "@/core/browser/logger"
import { redactSecrets } from "@/core/browser/redact-secrets"
import type { SkipData, SubtitleFileTrack } from "@/core/records/playback-info"
import { clientIdAtom } from "@/core/socket/socket-state"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { videoCoreActivePlayerIdAtom, videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { useVideoCorePlaylist } from "@/playback/navigation/use-video-core-playlist"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { BUILT_IN_PLAYER_ID } from "../state/native-player-state"
import type { VideoCoreState } from "../state/video-core-state"
import { describePosition } from "./playback-descriptions"
import { runCommand } from "./player-commands"
import { useEventSender } from "./use-event-sender"
import { usePlaybackReports } from "./use-playback-reports"
import { useSubtitleUpload } from "./use-subtitle-upload"

const log = createLogger("VIDEO CORE EVENTS")

export interface VideoCoreProtocolOptions {
    playerId: string
    state: VideoCoreState
    /** Ends the stream. Must not cancel a video that is about to open, because the server may be opening it. */
    terminate: () => void
    /** Replaces the known skip times. Undefined restores them. */
    setSkipDataOverride: (skipData: SkipData | undefined) => void
    getSkipData: () => SkipData | null | undefined
}

/**
 * Runs the server's commands and reports the player's events. Returns functions that report the events which this hook
 * can't detect itself.
 */
export function useVideoCoreEvents({ playerId, state, ...options }: VideoCoreProtocolOptions) {
    const player = useStore()
    const send = useEventSender()
    const { playEpisode } = useVideoCorePlaylist()
    const { playbackInfo } = state
    const playerType = playerId === BUILT_IN_PLAYER_ID ? "native" : "web"
    // A player inside a page takes precedence over the player that the server opened.
    const isActivePlayer = (useAtomValue(videoCoreActivePlayerIdAtom) ?? BUILT_IN_PLAYER_ID) === playerId

    const dispatchTerminatedEvent = useLatestCallback(() => {
        const { id, playbackType } = playbackInfo ?? {}
        const clientId = player.get(clientIdAtom) ?? ""
        send("video-terminated", { id: id ?? "", clientId, playerType, playbackType: playbackType ?? "" })
    })

    usePlaybackReports({ send, isActivePlayer, playbackInfo })
    useSubtitleUpload(send, state.active)
    useWebsocketMessageListener({
        type: "videocore",
        onMessage: useLatestCallback((command) => {
            if (!command || !isActivePlayer) return
            const reportTermination = dispatchTerminatedEvent
            runCommand(command, { ...options, player, playerType, playbackInfo, send, playEpisode, reportTermination })
        }),
    })

    const reports = {
        dispatchTerminatedEvent,
        dispatchVideoLoadedEvent: useLatestCallback(() => {
            const clientId = player.get(clientIdAtom)
            if (clientId && playbackInfo) send("video-loaded", { state: { clientId, playerType, playbackInfo } })
        }),
        dispatchCanPlayEvent: useLatestCallback(() =>
            withVideo((video) => send("video-can-play", describePosition(video))),
        ),
        dispatchVideoCompletedEvent: useLatestCallback(() =>
            withVideo((video) => {
                noteWatchedEpisode()
                send("video-completed", describePosition(video))
            }),
        ),
        dispatchVideoErrorEvent: useLatestCallback((reason: string) =>
            withVideo((video) => {
                const { error, src, networkState, readyState } = video
                log.error("Media error", error?.code, error?.message, redactSecrets({ src, networkState, readyState }))
                send("video-error", { error: reason })
            }),
        ),
        dispatchTranslateTextEvent: useLatestCallback((text: string) =>
            withVideo(() => send("translate-text", { text })),
        ),
        dispatchTranslateSubtitleTrackEvent: useLatestCallback((track: SubtitleFileTrack) =>
            withVideo(() => send("translate-subtitle-file-track", track)),
        ),
    }

    function withVideo(report: (video: HTMLVideoElement) => void): void {
        const video = player.get(videoCoreVideoElementAtom)
        if (video) report(video)
    }

    return useState(reports)[0]
}

export type VideoCoreReports = ReturnType<typeof useVideoCoreEvents>
