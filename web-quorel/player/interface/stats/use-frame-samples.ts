import { useEffect, useState } from "react"
import { addToHistory } from "./fps-history"
import { type FrameSample, sampleFrame } from "./frame-sample"

const PERIOD = 500

/** Collects frame statistics twice a second while the video shows new frames. */
export function useFrameSamples(video: HTMLVideoElement | null) {
    const [sample, setSample] = useState<FrameSample>()
    const [history, setHistory] = useState<number[]>([])

    useEffect(() => {
        if (!video?.requestVideoFrameCallback) return
        let earlier: VideoFrameCallbackMetadata | undefined
        let timer: ReturnType<typeof setTimeout>
        let request = 0

        const look = (_now: number, frame: VideoFrameCallbackMetadata) => {
            if (earlier) {
                const next = sampleFrame(video, frame, earlier)
                setSample(next)
                setHistory((values) => addToHistory(values, next.currentFps))
            }
            earlier = frame
            timer = setTimeout(awaitFrame, PERIOD)
        }
        const awaitFrame = () => {
            request = video.requestVideoFrameCallback(look)
        }
        awaitFrame()
        return () => {
            clearTimeout(timer)
            video.cancelVideoFrameCallback(request)
        }
    }, [video])

    return { sample, history }
}
