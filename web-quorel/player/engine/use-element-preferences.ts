import { useAtomValue, useStore } from "jotai"
import { useEffect } from "react"
import { onWindowLeft } from "@/core/browser/window-left"
import { videoCoreMutedAtom, videoCorePlaybackRateAtom, videoCoreVolumeAtom } from "@/core/state/video-core-settings"
import { isPipAtom } from "../state/player-managers"

/** The element obeys the volume and the speed that both players share, and rests with the window. */
export function useElementPreferences(video: HTMLVideoElement | null): void {
    const player = useStore()
    const volume = useAtomValue(videoCoreVolumeAtom)
    const muted = useAtomValue(videoCoreMutedAtom)
    const playbackRate = useAtomValue(videoCorePlaybackRateAtom)

    useEffect(() => {
        if (!video) return
        if (video.volume !== volume) video.volume = volume
        if (video.muted !== muted) video.muted = muted
        // An element that is given another stream returns to its default.
        video.defaultPlaybackRate = playbackRate
        if (video.playbackRate !== playbackRate) video.playbackRate = playbackRate
    }, [video, volume, muted, playbackRate])

    useEffect(() => {
        if (!video) return
        return onWindowLeft(() => {
            // In a window of its own, the picture stays to be seen.
            if (!player.get(isPipAtom)) video.pause()
        })
    }, [player, video])
}
