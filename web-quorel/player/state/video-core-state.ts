import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"

/** State of a player: its video, or what it shows instead. */
export interface VideoCoreState {
    active: boolean
    /** Shown instead of the video while it loads. */
    loadingState: string | null
    playbackError: string | null
    /** Null if no video is loaded. */
    playbackInfo: VideoCorePlaybackInfo | null
}
