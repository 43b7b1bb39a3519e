import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"

/** The video that a player shows, or the loading text or error that it shows instead. */
export interface VideoCoreState {
    active: boolean
    /** Shown instead of the video, for example while it loads. */
    loadingState: string | null
    playbackError: string | null
    playbackInfo: VideoCorePlaybackInfo | null
}
