import { useEffect } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import type { VideoCoreState } from "../state/video-core-state"

/** The reason for a failure, or a function that plays the stream in another way, such as through the HLS player. */
type FailureFinding = string | (() => void)

/**
 * Keeps a video paused after it has failed. Returns `fail`, which passes the first failure of each stream to
 * `onFailure`, unless the stream can be played in another way.
 */
export function usePlaybackFailure(
    video: HTMLVideoElement | null,
    { playbackInfo, playbackError }: VideoCoreState,
    onFailure: (reason: string) => void,
) {
    const [failure, setFailure] = useResettingState<{ finding: FailureFinding | Promise<FailureFinding> } | null>(
        playbackInfo?.id,
        null,
    )
    const conclude = useLatestCallback((finding: FailureFinding) => {
        if (typeof finding === "string") return onFailure(finding)
        setFailure(null)
        finding()
    })

    useEffect(() => {
        if (!failure) return
        let isOvertaken = false
        void Promise.resolve(failure.finding).then((finding) => {
            if (!isOvertaken) conclude(finding)
        })
        return () => {
            isOvertaken = true
        }
    }, [failure, conclude])

    const hasFailed = failure !== null || playbackError !== null
    useEffect(() => {
        if (!video || !hasFailed) return
        const hold = () => video.pause()
        hold()
        video.addEventListener("play", hold)
        return () => video.removeEventListener("play", hold)
    }, [video, hasFailed])

    const fail = useLatestCallback((finding: FailureFinding | Promise<FailureFinding>) => {
        if (!failure) setFailure({ finding })
    })
    return { hasFailed, fail }
}
