import { useAtomValue } from "jotai"
import { useEffect } from "react"
import { videoCoreMiniPlayerAtom, videoCoreSeekingAtom, videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { videoCoreAnime4kOptionAtom } from "../state/anime4k-option"
import { anime4kManagerAtom, isPipAtom } from "../state/player-managers"

/** Fits the upscaled video to the video element and applies the user's upscaling option. */
export function VideoCoreAnime4KSync() {
    const manager = useAtomValue(anime4kManagerAtom)
    const video = useAtomValue(videoCoreVideoElementAtom)
    const option = useAtomValue(videoCoreAnime4kOptionAtom)
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    const isPip = useAtomValue(isPipAtom)
    const seeking = useAtomValue(videoCoreSeekingAtom)

    useEffect(() => {
        if (!manager || !video) return
        const fitCanvas = () => {
            const { width, height } = video.getBoundingClientRect()
            if (width > 0 && height > 0) manager.resize(width, height)
        }
        let frame = 0
        const fitLater = () => {
            cancelAnimationFrame(frame)
            frame = requestAnimationFrame(fitCanvas)
        }
        fitCanvas()
        const sizes = new ResizeObserver(fitLater)
        sizes.observe(video)
        return () => {
            sizes.disconnect()
            cancelAnimationFrame(frame)
        }
    }, [manager, video])

    useEffect(() => {
        if (manager && video) void manager.setOption(option, { isMiniPlayer, isPip, seeking })
    }, [manager, video, option, isMiniPlayer, isPip, seeking])

    return null
}
