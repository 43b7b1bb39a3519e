import { useEffect } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useStatePer } from "@/ui/foundation/use-state-per"
import type { VideoCoreState } from "../state/video-core-state"

/** Why a playback fails, or what helps it on. */
type FailureFinding = string | (() => void)

/**
 * Ends a playback that has failed, here or at its host: the film stays where it is, and nothing starts it again. Of the
 * failures that are reported, the first one of a playback counts, unless there is help.
 */
export function usePlaybackFailure(
    video: HTMLVideoElement | null,
    { playbackInfo, playbackError }: VideoCoreState,
    onFailure: (reason: string) => void,
) {
    const [failure, setFailure] = useStatePer<{ finding: FailureFinding | Promise<FailureFinding> } | null>(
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
