import type { SyntheticEvent } from "react"
import type { SkipData } from "@/core/records/playback-info"
import type { EpisodeRequest } from "@/playback/navigation/episode-navigation-state"
import type { VideoCoreState } from "../state/video-core-state"
import type { StreamSourceOptions } from "./use-stream-source"

type VideoEvent = SyntheticEvent<HTMLVideoElement>

/** What is played, and what the player's host hears of it. */
export interface PlaybackProps extends StreamSourceOptions {
    /** The same as that of the scope around. */
    id: string
    state: VideoCoreState
    aniSkipData?: SkipData | null
    /** The user or the server ended the stream. */
    onTerminateStream?: () => void
    onPlay?: () => void
    onPause?: () => void
    /** The film is to go on elsewhere. */
    onSeeking?: () => void
    onEnded?: () => void
    /** Most of it has been watched: once for each stream. */
    onCompleted?: () => void
    onTimeUpdate?: (event: VideoEvent) => void
    onLoadedData?: (event: VideoEvent) => void
    onLoadedMetadata?: (event: VideoEvent) => void
    onVolumeChange?: () => void
    onPlaybackRateChange?: () => void
    onFullscreenChange?: (isFullscreen: boolean) => void
    /** The film can't be played, and why. It stays where it is. */
    onError?: (reason: string) => void
    /** Starts another episode, for streams that only the page can start. */
    onPlayEpisode?: (request: EpisodeRequest) => void
}
