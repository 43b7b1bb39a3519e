import type { SubtitleFileTrack } from "@/core/records/playback-info"
import { resolveStreamAddress } from "../stream/stream-address"

/** The same track with an address that can be loaded. */
export function withLoadableAddress(track: SubtitleFileTrack): SubtitleFileTrack {
    return track.src ? { ...track, src: resolveStreamAddress(track.src) } : track
}
