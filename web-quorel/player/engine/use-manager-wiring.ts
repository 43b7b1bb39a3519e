/*
 * Passes the current video element, and what else each manager needs, to the managers that live in
 * atoms. Three private hooks each serve one manager and run again when it, the video or another
 * input is replaced. Data mostly flows one way, into the managers. The media session hook also
 * listens to its manager and turns the system's requests into player actions or direct calls on
 * the element.
 */
import { useAtomValue, useSetAtom } from "jotai"
import { useEffect } from "react"
import { createLogger } from "@/core/browser/logger"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { videoCoreContainerElementAtom, videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { videoCoreActionAtom } from "../state/player-actions"
import {
    fullscreenManagerAtom,
    mediaCaptionsManagerAtom,
    pipManagerAtom,
    subtitleManagerAtom,
} from "../state/player-managers"
import { mediaSessionManagerAtom } from "./stream-managers"

const log = createLogger("VIDEO CORE")

/** Connects the managers for picture-in-picture, full screen and the system's media controls to the current video. */
export function useManagerWiring(playbackInfo: VideoCorePlaybackInfo | null, isActive: boolean): void {
    const video = useAtomValue(videoCoreVideoElementAtom)
    usePictureInPicture(video)
    useFullscreen(video)
    useMediaSession(video, playbackInfo, isActive)
}

function usePictureInPicture(video: HTMLVideoElement | null): void {
    const manager = useAtomValue(pipManagerAtom)
    const subtitleManager = useAtomValue(subtitleManagerAtom)
    const captionsManager = useAtomValue(mediaCaptionsManagerAtom)
    useEffect(() => {
        if (!manager || !video) return
        manager.setVideo(video)
        // Both are passed on even when null, so the picture-in-picture manager also hears that one
        // of them has gone.
        manager.setSubtitleManager(subtitleManager)
        manager.setMediaCaptionsManager(captionsManager)
    }, [manager, video, subtitleManager, captionsManager])
}

function useFullscreen(video: HTMLVideoElement | null): void {
    const manager = useAtomValue(fullscreenManagerAtom)
    const container = useAtomValue(videoCoreContainerElementAtom)
    useEffect(() => {
        // Container and video can appear in different renders, so each is passed on alone. A null
        // is skipped and doesn't replace what was set before.
        if (container) manager?.setContainer(container)
        if (video) manager?.setVideoElement(video)
    }, [manager, container, video])
}

function useMediaSession(
    video: HTMLVideoElement | null,
    playbackInfo: VideoCorePlaybackInfo | null,
    isActive: boolean,
): void {
    const manager = useAtomValue(mediaSessionManagerAtom)
    const act = useSetAtom(videoCoreActionAtom)

    // The listeners have an effect of their own, so a change of `playbackInfo` or `isActive`
    // doesn't remove and add them again.
    useEffect(() => {
        if (!manager || !video) return
        const play = () => {
            if (video.paused) {
                video.play().catch((error) => log.error("Failed to play video from media session", error))
            }
        }
        const pause = () => {
            // The action toggles, so without this check a pause request for a video that is
            // already paused would start it.
            if (!video.paused) act({ type: "togglePlay" })
        }
        const seek = ({ detail }: CustomEvent<{ seekTime: number }>) =>
            act({ type: "seekTo", payload: { time: detail.seekTime } })
        manager.addEventListener("media-play-request", play)
        manager.addEventListener("media-pause-request", pause)
        manager.addEventListener("media-seek-request", seek)
        return () => {
            manager.removeEventListener("media-play-request", play)
            manager.removeEventListener("media-pause-request", pause)
            manager.removeEventListener("media-seek-request", seek)
        }
    }, [manager, video, act])

    useEffect(() => {
        // The video and its details are set before `activate`, so the session has them when it
        // starts. A null video is passed on, too. The effect also runs when only `playbackInfo`
        // changes, so `activate` can be called again without a `deactivate` in between.
        manager?.setVideo(video)
        manager?.setPlaybackInfo(playbackInfo)
        if (isActive) {
            manager?.activate()
        } else if (manager) {
            log.info("Video inactive, deactivating media session")
            manager.deactivate()
        }
    }, [manager, video, playbackInfo, isActive])
}
