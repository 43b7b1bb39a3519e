/*
 * Chooses between the film and the loading overlay, and places the playback error beside them. The
 * stream's address and the loading state decide which one shows; the UI atoms supply the
 * mini-player, full screen and pointer states. The container stays mounted while its content
 * changes, so code that reads its element from the atom keeps a valid one.
 */
import { useAtomValue, useSetAtom } from "jotai"
import { memo, type Ref } from "react"
import type { SkipData } from "@/core/records/playback-info"
import {
    videoCoreContainerElementAtom,
    videoCoreFullscreenAtom,
    videoCoreMiniPlayerAtom,
    videoCoreUserActiveAtom,
} from "@/core/state/video-core-ui"
import { cn } from "@/ui/foundation/class-names"
import { PlayerLoadingOverlay } from "../controls/player-loading-overlay"
import { PlayerPlaybackError } from "../controls/player-playback-error"
import { VideoCoreFloatingButtons } from "../interface/video-core-floating-buttons"
import type { VideoCoreState } from "../state/video-core-state"
import { PlayerStage } from "./player-stage"
import { usePicturePointer } from "./use-picture-pointer"
import type { VideoEventHandlers } from "./use-video-events"
import type { PlayerMenuCallbacks } from "./video-core-props"

/**
 * `PlayerContent` is memoized, so a changed `state` must arrive as a new object; a mutated one
 * wouldn't cause a render.
 */
export interface PlayerContentProps extends PlayerMenuCallbacks {
    videoRef?: Ref<HTMLVideoElement>
    videoHandlers: VideoEventHandlers
    inline: boolean
    state: VideoCoreState
    aniSkipData: SkipData | null | undefined
    /** Absent until the stream has an address. */
    streamUrl: string | undefined
    /**
     * Serves both the close action of the playback error and the button in the loading overlay.
     */
    onTerminateStream: () => void
}

/** What is to be seen of a player: the film with its controls, or why there is none. */
export const PlayerContent = memo(function PlayerContent(props: PlayerContentProps) {
    const { inline, state, streamUrl, onTerminateStream } = props
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    const isFullscreen = useAtomValue(videoCoreFullscreenAtom)
    // The pointer disappears over an idle player, but never over the mini-player.
    const isPointerHidden = !useAtomValue(videoCoreUserActiveAtom) && !isMiniPlayer
    // The setter keeps its identity between renders, so as a ref it is called only when the
    // container mounts and unmounts.
    const setContainer = useSetAtom(videoCoreContainerElementAtom)
    const { handleClick } = usePicturePointer()
    // Both conditions are needed. An address alone isn't enough while a loading state is set, and
    // a null loading state without an address still shows the overlay, with "Loading..." as its
    // text. Comparing with undefined also narrows the type for `PlayerStage`.
    const isPlaying = streamUrl !== undefined && state.loadingState === null

    return (
        <>
            <PlayerPlaybackError
                playbackError={state.playbackError}
                isMiniPlayer={isMiniPlayer}
                onClose={onTerminateStream}
            />
            <div
                ref={setContainer}
                data-vc-element="container"
                className={cn(
                    "relative flex size-full items-center justify-center bg-black",
                    isPointerHidden && "cursor-none",
                )}
            >
                {isPlaying ? (
                    <PlayerStage {...props} streamUrl={streamUrl} handleClick={handleClick} />
                ) : (
                    <PlayerLoadingOverlay
                        loadingState={state.loadingState ?? "Loading..."}
                        isMiniPlayer={isMiniPlayer}
                        inline={inline}
                        fullscreen={isFullscreen}
                        terminateButton={
                            <VideoCoreFloatingButtons part="loading" onTerminateStream={onTerminateStream} />
                        }
                    />
                )}
            </div>
        </>
    )
})
