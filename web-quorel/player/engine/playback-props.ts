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
    /** Called when the user or the server ends the stream. */
    onTerminateStream?: () => void
    onPlay?: () => void
    onPause?: () => void
    onSeeking?: () => void
    onEnded?: () => void
    /** Called when the position reaches 80 percent of the duration. Called again only if the stream has reloaded. */
    onCompleted?: () => void
    onTimeUpdate?: (event: VideoEvent) => void
    onLoadedData?: (event: VideoEvent) => void
    onLoadedMetadata?: (event: VideoEvent) => void
    onVolumeChange?: () => void
    onPlaybackRateChange?: () => void
    onFullscreenChange?: (isFullscreen: boolean) => void
    /** Called with the reason if the video can't be played. The video stays paused at its position. */
    onError?: (reason: string) => void
    /** Starts another episode, for streams that only the page can start. */
    onPlayEpisode?: (request: EpisodeRequest) => void
}
