import { playerAtom } from "@/core/state/video-core-ui"
import type { HlsAudioTrack, HlsQualityLevel } from "../stream/hls-tracks"

// Quality levels and audio tracks of the stream that the HLS player loads. Empty if the browser loads the stream
// itself.

export const hlsQualityLevelsAtom = playerAtom<HlsQualityLevel[]>([])
/** Index of the current quality level. -1 if the level isn't known yet, such as right after the user selects "Auto". */
export const hlsCurrentQualityLevelAtom = playerAtom(-1)
export const hlsSetQualityLevelAtom = playerAtom<((index: number) => void) | null>(null)

export const hlsAudioTracksAtom = playerAtom<HlsAudioTrack[]>([])
/** -1 if none is selected. */
export const hlsCurrentAudioTrackAtom = playerAtom(-1)
export const hlsSetAudioTrackAtom = playerAtom<((id: number) => void) | null>(null)
