import { useEffect } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useStatePer } from "@/ui/foundation/use-state-per"
import type { VideoCoreState } from "../state/video-core-state"

/**
 * Ends a playback that has failed, here or at its host: the film stays where it is, and nothing starts it again. Of the
 * failures that are reported, the first one of a playback counts.
 */
export function usePlaybackFailure(
    video: HTMLVideoElement | null,
    { playbackInfo, playbackError }: VideoCoreState,
    onFailure: (reason: string) => void,
) {
    const [failure, setFailure] = useStatePer<{ reason: string | Promise<string> } | null>(playbackInfo?.id, null)
    const announce = useLatestCallback(onFailure)

    useEffect(() => {
        if (!failure) return
        let isOvertaken = false
        void Promise.resolve(failure.reason).then((reason) => {
            if (!isOvertaken) announce(reason)
        })
        return () => {
            isOvertaken = true
        }
    }, [failure, announce])

    const hasFailed = failure !== null || playbackError !== null
    useEffect(() => {
        if (!video || !hasFailed) return
        const hold = () => video.pause()
        hold()
        video.addEventListener("play", hold)
        return () => video.removeEventListener("play", hold)
    }, [video, hasFailed])

    const fail = useLatestCallback((reason: string | Promise<string>) => {
        if (!failure) setFailure({ reason })
    })
    return { hasFailed, fail }
}
