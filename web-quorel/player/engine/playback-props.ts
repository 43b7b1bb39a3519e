import type { SyntheticEvent } from "react"
import type { SkipData } from "@/core/records/playback-info"
import type { EpisodeRequest } from "@/playback/navigation/episode-navigation-state"
import type { VideoCoreState } from "../state/video-core-state"
import type { StreamSourceOptions } from "./use-stream-source"

type VideoEvent = SyntheticEvent<HTMLVideoElement>

/** The stream to play, and the callbacks of the component that renders the player. */
export interface PlaybackProps extends StreamSourceOptions {
    /** Must be the id of the surrounding `VideoCoreScope`. */
    id: string
    state: VideoCoreState
    aniSkipData?: SkipData | null
    /** Ends the stream. Called when the user closes the player or the server requests it. */
    onTerminateStream?: () => void
    onPlay?: () => void
    onPause?: () => void
    onSeeking?: () => void
    onEnded?: () => void
    /** Called once per loaded stream, when the position reaches 80 percent of the duration. */
    onCompleted?: () => void
    onTimeUpdate?: (event: VideoEvent) => void
    onLoadedData?: (event: VideoEvent) => void
    onLoadedMetadata?: (event: VideoEvent) => void
    onVolumeChange?: () => void
    onPlaybackRateChange?: () => void
    onFullscreenChange?: (isFullscreen: boolean) => void
    /** Called with an error message if the video can't be played. */
    onError?: (reason: string) => void
    /** Plays another episode of an online stream. */
    onPlayEpisode?: (request: EpisodeRequest) => void
}
