import type { MediastreamMediaContainer, MediastreamStreamType } from "@/core/records/mediastream-container"
import type { MediastreamSettings } from "@/core/records/mediastream-settings"

export type StreamDecision = { type: "play" | "refuse" } | { type: "switch"; to: MediastreamStreamType }

/** What becomes of the stream that the server has prepared. A file that the page decodes is best sent as it is. */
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
