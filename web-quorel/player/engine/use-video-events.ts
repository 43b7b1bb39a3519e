import { useStore } from "jotai"
import { type SyntheticEvent, useRef, useState } from "react"
import { isSafari } from "@/core/browser/browser-checks"
import { createLogger } from "@/core/browser/logger"
import { videoCoreAutoNextAtom, videoCorePlaybackRateAtom } from "@/core/state/video-core-settings"
import { videoCoreSkipTargetAtom } from "@/core/state/video-core-ui"
import { useVideoCorePlaylist } from "@/playback/navigation/use-video-core-playlist"
import { notePlaybackRequested } from "@/playback/streams/video-attendance"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { measurePlayedSeconds } from "../logic/played-seconds"
import type { VideoCoreReports } from "../protocol/use-video-core-events"
import { BUILT_IN_PLAYER_ID } from "../state/native-player-state"
import { isSeekErrorShownAtom, videoCoreActionAtom } from "../state/player-actions"
import { audioManagerAtom } from "../state/player-managers"
import { isDurationFinal } from "../stream/growing-streams"
import type { PlaybackProps } from "./playback-props"

const log = createLogger("VIDEO CORE")

/** Share of the duration after which a video counts as completed. */
const COMPLETED_RATIO = 0.8
/** In Safari, a stream that still has no width after this many seconds of playback counts as one without a picture. */
const LONGEST_WITHOUT_WIDTH = 5

type VideoEvent = SyntheticEvent<HTMLVideoElement>

interface VideoEventContext extends PlaybackProps {
    reports: VideoCoreReports
    onMetadata: (video: HTMLVideoElement) => void
    onPlayable: () => void
    onMediaError: (error: MediaError | null) => void
    /**
     * Called if the stream has loaded but shows no video, for example because the browser doesn't support the video
     * codec.
     */
    onWithoutPicture: () => void
}

export function useVideoEvents({
    reports,
    onMetadata,
    onPlayable,
    onMediaError,
    onWithoutPicture,
    ...host
}: VideoEventContext) {
    const player = useStore()
    const { handleVideoEnd } = useVideoCorePlaylist()
    const isCompleted = useRef(false)

    // `useState` below keeps the first object, so that the handlers never cause a re-render.
    const handlers = {
        handleLoadedMetadata: useLatestCallback((event: VideoEvent) => {
            host.onLoadedMetadata?.(event)
            player.set(videoCoreSkipTargetAtom, null)
            player.set(isSeekErrorShownAtom, false)
            player.get(audioManagerAtom)?.syncSelectedTrack()
            // Seek back a second, so that the decoder shows the frame that matches the audio. Skip this while the
            // stream is growing, because a live broadcast would stay behind its live position.
            if (isDurationFinal(event.currentTarget)) {
                player.set(videoCoreActionAtom, { type: "seek", payload: { time: -1 } })
            }
            isCompleted.current = false
            onMetadata(event.currentTarget)
        }),
        handleLoadedData: useLatestCallback((event: VideoEvent) => {
            log.info("Loaded data")
            host.onLoadedData?.(event)
            // In Safari, the width can still be 0 when this event fires, so `handleTimeUpdate` checks it there.
            if (event.currentTarget.videoWidth === 0 && !isSafari()) onWithoutPicture()
        }),
        handleCanPlay: useLatestCallback(onPlayable),
        handleTimeUpdate: useLatestCallback((event: VideoEvent) => {
            host.onTimeUpdate?.(event)
            if (isSafari() && isWithoutPicture(event.currentTarget)) onWithoutPicture()
            const { currentTime, duration } = event.currentTarget
            if (isCompleted.current || !isDurationFinal(event.currentTarget)) return
            if (!(currentTime / duration >= COMPLETED_RATIO)) return
            isCompleted.current = true
            host.onCompleted?.()
            reports.dispatchVideoCompletedEvent()
        }),
        handlePlay: useLatestCallback(() => {
            notePlaybackRequested()
            host.onPlay?.()
        }),
        handlePause: useLatestCallback(() => host.onPause?.()),
        handleSeeking: useLatestCallback(() => host.onSeeking?.()),
        handleEnded: useLatestCallback(() => {
            log.info("Video ended")
            host.onEnded?.()
            handleVideoEnd({
                isAutoNext: player.get(videoCoreAutoNextAtom),
                isOpenedByServer: host.id === BUILT_IN_PLAYER_ID,
            })
        }),
        handleVolumeChange: useLatestCallback(() => host.onVolumeChange?.()),
        handleRateChange: useLatestCallback((event: VideoEvent) => {
            const { playbackRate } = event.currentTarget
            log.info("Playback rate changed", playbackRate)
            host.onPlaybackRateChange?.()
            if (player.get(videoCorePlaybackRateAtom) !== playbackRate) {
                player.set(videoCorePlaybackRateAtom, playbackRate)
            }
        }),
        handleError: useLatestCallback((event: VideoEvent) => {
            const { error } = event.currentTarget
            log.error("Video error", error)
            onMediaError(error)
        }),
    }
    return useState(handlers)[0]
}

function isWithoutPicture(video: HTMLVideoElement): boolean {
    return video.videoWidth === 0 && measurePlayedSeconds(video) > LONGEST_WITHOUT_WIDTH
}

export type VideoEventHandlers = ReturnType<typeof useVideoEvents>
