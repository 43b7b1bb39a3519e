import { useAtomValue, useStore } from "jotai"
import { useEffect } from "react"
import { onWindowHidden } from "@/core/browser/window-hidden"
import { videoCoreMutedAtom, videoCorePlaybackRateAtom, videoCoreVolumeAtom } from "@/core/state/video-core-settings"
import { isPipAtom } from "../state/player-managers"

/**
 * Applies the volume and speed preferences to the video. Pauses the video when the application's window is minimized or
 * hidden, except in picture-in-picture.
 */
export function useElementPreferences(video: HTMLVideoElement | null): void {
    const player = useStore()
    const volume = useAtomValue(videoCoreVolumeAtom)
    const muted = useAtomValue(videoCoreMutedAtom)
    const playbackRate = useAtomValue(videoCorePlaybackRateAtom)

    useEffect(() => {
        if (!video) return
        if (video.volume !== volume) video.volume = volume
        if (video.muted !== muted) video.muted = muted
        // The video element resets its speed to this default when it loads another stream.
        video.defaultPlaybackRate = playbackRate
        if (video.playbackRate !== playbackRate) video.playbackRate = playbackRate
    }, [video, volume, muted, playbackRate])

    useEffect(() => {
        if (!video) return
        return onWindowHidden(() => {
            // The picture-in-picture window stays visible, so its video continues.
            if (!player.get(isPipAtom)) video.pause()
        })
    }, [player, video])
}
