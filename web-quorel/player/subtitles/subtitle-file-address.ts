import type { SubtitleFileTrack } from "@/core/records/playback-info"
import { resolveStreamAddress } from "../stream/stream-address"

/** Replaces the placeholder for the server's base URL in the track's URL. */
export function resolveSubtitleUrl(track: SubtitleFileTrack): SubtitleFileTrack {
    return track.src ? { ...track, src: resolveStreamAddress(track.src) } : track
}
