import { useAtomValue } from "jotai"
import { useEffect, useRef } from "react"
import { videoCoreBufferingAtom, videoCorePausedAtom } from "@/core/state/video-core-ui"

const PATIENCE = 12_000
/** Smallest change of the position, in seconds, that counts as progress. */
const PROGRESS = 0.5

interface WatchedStream {
    video: HTMLVideoElement | null
    playbackId: string | null | undefined
    streamUrl: string | undefined
    onStalled?: (message: string) => void
}

/** Reports a video that is stuck while buffering. Doesn't report the same position twice in a row. */
export function useStallWatchdog({ video, playbackId, streamUrl, onStalled }: WatchedStream): void {
    const isBuffering = useAtomValue(videoCoreBufferingAtom)
    const isPaused = useAtomValue(videoCorePausedAtom)
    const reported = useRef<string>(undefined)

    useEffect(() => {
        if (!video || !playbackId || !streamUrl || !isBuffering || isPaused) return
        let timer: number
        const watch = (playingVideo: HTMLVideoElement) => {
            const from = playingVideo.currentTime
            timer = window.setTimeout(() => {
                // If the position has changed, for example by a seek, restart the timer, because data may also be
                // missing at the new position.
                if (Math.abs(playingVideo.currentTime - from) >= PROGRESS) return watch(playingVideo)
                const position = `${playbackId}:${from.toFixed(1)}`
                if (position === reported.current) return
                reported.current = position
                onStalled?.("Playback stalled while buffering")
            }, PATIENCE)
        }
        watch(video)
        return () => clearTimeout(timer)
    }, [video, playbackId, streamUrl, isBuffering, isPaused, onStalled])
}
