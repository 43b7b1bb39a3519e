import { playerAtom } from "@/core/state/video-core-ui"
import type { HlsAudioTrack, HlsQualityLevel } from "../stream/hls-tracks"

// What an HLS stream offers; empty for other streams.

export const hlsQualityLevelsAtom = playerAtom<HlsQualityLevel[]>([])
/** -1 while the quality follows the connection. */
export const hlsCurrentQualityLevelAtom = playerAtom(-1)
export const hlsSetQualityLevelAtom = playerAtom<((index: number) => void) | null>(null)

export const hlsAudioTracksAtom = playerAtom<HlsAudioTrack[]>([])
/** -1 is none. */
export const hlsCurrentAudioTrackAtom = playerAtom(-1)
export const hlsSetAudioTrackAtom = playerAtom<((id: number) => void) | null>(null)
