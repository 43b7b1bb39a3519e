import type { SubtitleFileTrack } from "@/core/records/playback-info"
import { resolveStreamAddress } from "../stream/stream-address"

/** Replaces the placeholder for the server in the track's URL, so that the track can be loaded. */
export function resolveSubtitleUrl(track: SubtitleFileTrack): SubtitleFileTrack {
    return track.src ? { ...track, src: resolveStreamAddress(track.src) } : track
}
