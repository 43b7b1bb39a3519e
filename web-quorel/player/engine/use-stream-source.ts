import { createLogger } from "@/core/browser/logger"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useStatePer } from "@/ui/foundation/use-state-per"
import { NATIVE_PLAYER_ID } from "../state/native-player-state"
import { resolveStreamAddress } from "../stream/stream-address"
import type { HlsFailure } from "./hls-playback"
import { useHlsPlayback } from "./use-hls-playback"

const log = createLogger("VIDEO CORE")

export interface StreamSourceOptions {
    hlsPreferredQuality?: string
    onHlsMediaDetached?: () => void
    onStalled?: (message: string) => void
}

/** Where the stream is, and who feeds it to the element: the element itself, or the HLS player. */
export function useStreamSource(
    playerId: string,
    playbackInfo: VideoCorePlaybackInfo | null,
    video: HTMLVideoElement | null,
    { hlsPreferredQuality, onHlsMediaDetached, onStalled }: StreamSourceOptions,
    onFatalError: (failure: HlsFailure) => void,
) {
    const playbackId = playbackInfo?.id
    const streamUrl = playbackInfo?.streamUrl ? resolveStreamAddress(playbackInfo.streamUrl) : undefined
    /** The element could not load the stream by itself. */
    const [isRefused, setRefused] = useStatePer(playbackId, false)
    const streamType = isRefused ? "hls" : (playbackInfo?.streamType ?? "unknown")

    useHlsPlayback({
        videoElement: video,
        streamUrl,
        streamType,
        preferredQuality: hlsPreferredQuality,
        onMediaDetached: onHlsMediaDetached,
        onFatalError,
        onStalled: ({ error, details }) => onStalled?.(`HLS stalled: ${error?.message ?? details}`),
    })

    /** Answers whether there is hope: an address that says nothing of its kind may lead to a playlist. */
    const retryAsHls = useLatestCallback(() => {
        // What has played is a video.
        const isVideo = !!video && video.played.length > 0
        if (!playbackId || isRefused || isVideo || playerId === NATIVE_PLAYER_ID) return false
        log.info("Video player could not load the URL, switching to HLS")
        setRefused(true)
        return true
    })

    return { streamUrl, streamType, retryAsHls }
}
