import { useAtomValue } from "jotai"
import { useEffect, useRef } from "react"
import { videoCoreBufferingAtom, videoCorePausedAtom } from "@/core/state/video-core-ui"

const PATIENCE = 12_000
/** Seconds. */
const PROGRESS = 0.5

interface WatchedStream {
    video: HTMLVideoElement | null
    playbackId: string | null | undefined
    streamUrl: string | undefined
    onStalled?: (message: string) => void
}

/** Reports a playback that no longer gets on, once for each position. */
export function useStallWatchdog({ video, playbackId, streamUrl, onStalled }: WatchedStream): void {
    const isBuffering = useAtomValue(videoCoreBufferingAtom)
    const isPaused = useAtomValue(videoCorePausedAtom)
    const reported = useRef<string>(undefined)

    useEffect(() => {
        if (!video || !playbackId || !streamUrl || !isBuffering || isPaused) return
        const from = video.currentTime
        const timer = setTimeout(() => {
            if (Math.abs(video.currentTime - from) >= PROGRESS) return
            const position = `${playbackId}:${from.toFixed(1)}`
            if (position === reported.current) return
            reported.current = position
            onStalled?.("Playback stalled while buffering")
        }, PATIENCE)
        return () => clearTimeout(timer)
    }, [video, playbackId, streamUrl, isBuffering, isPaused, onStalled])
}
