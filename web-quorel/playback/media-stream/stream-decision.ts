import type { MediastreamMediaContainer, MediastreamStreamType } from "@/core/records/mediastream-container"
import type { MediastreamSettings } from "@/core/records/mediastream-settings"

export type StreamDecision = { type: "play" | "refuse" } | { type: "switch"; to: MediastreamStreamType }

/**
 * Decides what to do with the stream that the server has prepared. If the browser supports the file's codecs, direct
 * play is preferred, unless the settings prefer transcoding.
 */
export function decideStream(
    { streamType }: Pick<MediastreamMediaContainer, "streamType">,
    isSupported: boolean,
    { directPlayOnly, disableAutoSwitchToDirectPlay }: MediastreamSettings,
): StreamDecision {
    if (!isSupported) {
        if (directPlayOnly) return { type: "refuse" }
        return streamType === "direct" ? { type: "switch", to: "transcode" } : { type: "play" }
    }
    const prefersTranscoding = disableAutoSwitchToDirectPlay && !directPlayOnly
    return streamType === "transcode" && !prefersTranscoding ? { type: "switch", to: "direct" } : { type: "play" }
}
