import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { playerAtom } from "@/core/state/video-core-ui"

/** The video that a player shows, or the loading text or error that it shows instead. */
export interface VideoCoreState {
    active: boolean
    /** Shown instead of the video, for example while it loads. */
    loadingState: string | null
    playbackError: string | null
    playbackInfo: VideoCorePlaybackInfo | null
}

/** Id of the last playback that has started. If it had a saved position, that position has been restored. */
export const startedPlaybackIdAtom = playerAtom<string | null>(null)
