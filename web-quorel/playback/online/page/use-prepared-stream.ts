import { useEffect, useMemo, useState } from "react"
import { useServerPassword } from "@/core/api/signed-urls"
import { createLogger } from "@/core/browser/logger"
import { redactSecrets } from "@/core/browser/redact-secrets"
import type { OnlineStreamVideoSource } from "@/core/records/onlinestream"
import type { PlaybackStart } from "@/core/records/playback-info"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { type PreparedStream, prepareStream } from "../stream/prepare-stream"

const log = createLogger("ONLINESTREAM")

export interface StreamSubject {
    provider: string | null
    episodeNumber: number | null
    isDubbed: boolean
    videoSource: OnlineStreamVideoSource | undefined
}

interface StartedStream extends PreparedStream {
    initialState: PlaybackStart | undefined
}

/** Returns the stream of the selected source, or its error. Both are reset when another source is selected. */
export function usePreparedStream(
    { provider, episodeNumber, isDubbed, videoSource }: StreamSubject,
    getStart: () => PlaybackStart | undefined,
) {
    const { getHMACTokenQueryParam } = useServerPassword()
    const [attempt, setAttempt] = useState(0)
    const subject = useMemo(
        () => ({ provider, episodeNumber, isDubbed, videoSource, attempt }),
        [provider, episodeNumber, isDubbed, videoSource, attempt],
    )
    const [stream, setStream] = useResettingState<StartedStream | null>(subject, null)
    const [isStopped, setStopped] = useResettingState(subject, false)
    const [playbackError, setPlaybackError] = useResettingState<string | null>(subject, null)

    const start = useLatestCallback((prepared: PreparedStream) => {
        log.info("Setting stream URL", redactSecrets(prepared.url), videoSource?.quality, videoSource?.server)
        setStream({ ...prepared, initialState: getStart() })
    })

    useEffect(() => {
        const { videoSource: source } = subject
        if (!source?.url) return
        log.info("Changing stream URL using videoSource", source.server, source.quality)
        let isOvertaken = false
        prepareStream(source, getHMACTokenQueryParam).then((prepared) => {
            if (!isOvertaken) start(prepared)
        })
        return () => {
            isOvertaken = true
        }
    }, [subject, getHMACTokenQueryParam, start])

    return {
        stream: isStopped ? null : stream,
        stopStream: () => setStopped(true),
        restartStream: () => setAttempt((last) => last + 1),
        playbackError,
        setPlaybackError,
    }
}
