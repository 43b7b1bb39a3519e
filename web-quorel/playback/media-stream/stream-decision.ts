import type { MediastreamMediaContainer, MediastreamStreamType } from "@/core/records/mediastream-container"
import type { MediastreamSettings } from "@/core/records/mediastream-settings"

export type StreamDecision = { type: "play" | "refuse" } | { type: "switch"; to: MediastreamStreamType }

/**
 * Decides whether to play the prepared stream, to switch between direct play and transcoding, or to refuse playback. If
 * the browser supports the codecs, it switches to direct play, unless the settings forbid that.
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
