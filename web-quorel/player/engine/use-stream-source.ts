/*
 * Derives the stream's address and type from the playback and passes both to the HLS hook. It also
 * returns them, together with a function that switches the type to "hls" where that can help.
 * Calling that function causes a render in which the HLS hook receives the new type for the same
 * address.
 */
import { createLogger } from "@/core/browser/logger"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { BUILT_IN_PLAYER_ID } from "../state/native-player-state"
import { resolveStreamAddress } from "../stream/stream-address"
import { isHlsStream } from "../stream/stream-type"
import type { HlsFailure } from "./hls-playback"
import { useHlsPlayback } from "./use-hls-playback"

const log = createLogger("VIDEO CORE")

export interface StreamSourceOptions {
    hlsPreferredQuality?: string
    onHlsMediaDetached?: () => void
    onStalled?: (message: string) => void
}

/** Loads the stream into the video element, directly or through the HLS player. */
export function useStreamSource(
    playerId: string,
    playbackInfo: VideoCorePlaybackInfo | null,
    video: HTMLVideoElement | null,
    { hlsPreferredQuality, onHlsMediaDetached, onStalled }: StreamSourceOptions,
    onFatalError: (failure: HlsFailure) => void,
) {
    const playbackId = playbackInfo?.id
    // Stays undefined without a playback, and also while the playback has no stream URL yet.
    const streamUrl = playbackInfo?.streamUrl ? resolveStreamAddress(playbackInfo.streamUrl) : undefined
    /** True once the stream has turned out to be an HLS playlist, although neither its URL nor its type says so. */
    const [isPlaylist, setPlaylist] = useResettingState(playbackId, false)
    // The switch to HLS outranks the type that the playback states.
    const streamType = isPlaylist ? "hls" : (playbackInfo?.streamType ?? "unknown")

    useHlsPlayback({
        videoElement: video,
        streamUrl,
        streamType,
        preferredQuality: hlsPreferredQuality,
        onMediaDetached: onHlsMediaDetached,
        onFatalError,
        // An HLS stall reaches the same callback as other stalls. The details stand in when the
        // error has no message.
        onStalled: ({ error, details }) => onStalled?.(`HLS stalled: ${error?.message ?? details}`),
    })

    const playAsHls = () => {
        log.info("Video player could not load the URL, switching to HLS")
        setPlaylist(true)
    }
    // After a switch the type is "hls", so the check takes that into account. Callers get
    // undefined when there is nothing to switch to, and must test for it.
    const canPlayAsHls = playerId !== BUILT_IN_PLAYER_ID && !isHlsStream(streamUrl ?? "", streamType)
    return { streamUrl, streamType, playAsHls: canPlayAsHls ? playAsHls : undefined }
}
