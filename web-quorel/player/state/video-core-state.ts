import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"

/** What a player shows and plays. */
export interface VideoCoreState {
    active: boolean
    /** Shown in place of the picture. */
    loadingState: string | null
    playbackError: string | null
    /** Without one, nothing is loaded. */
    playbackInfo: VideoCorePlaybackInfo | null
}
