import { useAtomValue, useSetAtom, useStore } from "jotai"
import { memo, type Ref } from "react"
import { useKeyBinding } from "@/core/browser/use-key-binding"
import type { SkipData } from "@/core/records/playback-info"
import {
    videoCoreContainerElementAtom,
    videoCoreFullscreenAtom,
    videoCoreMiniPlayerAtom,
    videoCoreUserActiveAtom,
} from "@/core/state/video-core-ui"
import { cn } from "@/ui/foundation/class-names"
import type { VideoEventHandlers } from "../engine/use-video-events"
import { fullscreenManagerAtom } from "../state/player-managers"
import type { VideoCoreState } from "../state/video-core-state"
import { VideoCoreFloatingButtons } from "./buttons/floating-buttons"
import type { VideoCoreQualityMenuProps } from "./menus/quality-menu"
import type { VideoCoreSubtitleMenuProps } from "./menus/subtitle-menu"
import { PlayerLoadingOverlay } from "./overlays/loading-overlay"
import { PlayerPlaybackError } from "./overlays/playback-error"
import { PlayerStage } from "./player-stage"

/** Callbacks from the controls to the page that contains the player. */
export interface PlayerMenuCallbacks
    extends Pick<VideoCoreQualityMenuProps, "onHlsQualityChange" | "onVideoSourceChange"> {
    onSubtitlePreferenceChange?: VideoCoreSubtitleMenuProps["onPreferenceChange"]
    /** Plays a failed video again. If set, errors have a "Retry" button instead of the one that closes the player. */
    onRetry?: () => void
}

export interface PlayerContentProps extends PlayerMenuCallbacks {
    videoRef?: Ref<HTMLVideoElement>
    videoHandlers: VideoEventHandlers
    inline: boolean
    state: VideoCoreState
    aniSkipData: SkipData | null | undefined
    /** Undefined while the player has no stream. */
    streamUrl: string | undefined
    onTerminateStream: () => void
}

/** Renders the video with its controls, a loading screen or an error. */
export const PlayerContent = memo(function PlayerContent(props: PlayerContentProps) {
    const { inline, state, streamUrl, onTerminateStream, onRetry } = props
    const player = useStore()
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    const isFullscreen = useAtomValue(videoCoreFullscreenAtom)
    const isUserActive = useAtomValue(videoCoreUserActiveAtom)
    const setContainer = useSetAtom(videoCoreContainerElementAtom)
    const hasVideo = streamUrl !== undefined && state.loadingState === null
    const hasFailed = !!state.playbackError
    // After a failure, the player's shortcuts are disabled, so handle Escape here. A player over the page doesn't need
    // this, because its drawer handles the key.
    useKeyBinding(inline && hasFailed && isFullscreen ? "escape" : null, () => {
        void player.get(fullscreenManagerAtom)?.exitFullscreen()
    })

    return (
        <div
            ref={setContainer}
            data-vc-element="container"
            className={cn(
                "relative flex size-full items-center justify-center bg-black",
                hasVideo && !hasFailed && !isUserActive && !isMiniPlayer && "cursor-none",
            )}
        >
            {hasVideo && <PlayerStage {...props} streamUrl={streamUrl} />}
            {!hasVideo && !hasFailed && (
                <PlayerLoadingOverlay
                    loadingState={state.loadingState ?? "Loading..."}
                    isMiniPlayer={isMiniPlayer}
                    inline={inline}
                    fullscreen={isFullscreen}
                    terminateButton={<VideoCoreFloatingButtons part="loading" onTerminateStream={onTerminateStream} />}
                />
            )}
            <PlayerPlaybackError
                playbackError={state.playbackError}
                isMiniPlayer={isMiniPlayer}
                onClose={onTerminateStream}
                onRetry={onRetry}
            />
        </div>
    )
})
