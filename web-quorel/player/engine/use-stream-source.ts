import { useState } from "react"
import { createLogger } from "@/core/browser/logger"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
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
    /** The stream that the element could not load by itself. */
    const [refusedId, setRefusedId] = useState<string | null>()
    const isRefused = !!playbackId && refusedId === playbackId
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
        if (!playbackId || isRefused || playerId === NATIVE_PLAYER_ID) return false
        log.info("Video player could not load the URL, switching to HLS")
        setRefusedId(playbackId)
        return true
    })

    return { streamUrl, streamType, retryAsHls }
}
