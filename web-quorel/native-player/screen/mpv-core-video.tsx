import { useAtom, useAtomValue } from "jotai"
import { mpvCoreStateAtom } from "@/core/state/mpv-core"
import {
    videoCoreContainerElementAtom,
    videoCoreFullscreenAtom,
    videoCoreMiniPlayerAtom,
    videoCoreUserActiveAtom,
} from "@/core/state/video-core-ui"
import { useFocusOnOpen } from "@/player/engine/use-focus-on-open"
import { VideoCoreFloatingButtons } from "@/player/interface/buttons/floating-buttons"
import { PlayerLoadingOverlay } from "@/player/interface/overlays/loading-overlay"
import { PlayerPlaybackError } from "@/player/interface/overlays/playback-error"
import { cn } from "@/ui/foundation/class-names"
import { MpvVortaVideo } from "../engine/mpv-vorta-video"
import { nativeEngineAtom } from "../playback/playback-values"
import { MpvCoreVideoControls } from "./mpv-core-video-controls"
import { useNativePlayback } from "./use-native-playback"
import { useSubtitleFiles } from "./use-subtitle-files"

/** Shows the engine's video with its controls or, if nothing plays, the loading state or an error. */
export function MpvCoreVideo() {
    const playback = useNativePlayback()
    const { active, loadingState, playbackError, playbackInfo } = useAtomValue(mpvCoreStateAtom)
    const [container, setContainer] = useAtom(videoCoreContainerElementAtom)
    useFocusOnOpen(container, active, playbackInfo?.id)
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    const isFullscreen = useAtomValue(videoCoreFullscreenAtom)
    const video = loadingState || playbackError ? null : playbackInfo
    const isPointerHidden = !useAtomValue(videoCoreUserActiveAtom) && !isMiniPlayer && video !== null
    const endStream = () => playback.dismiss()

    return (
        <>
            <PlayerPlaybackError
                playbackError={playbackError}
                isMiniPlayer={isMiniPlayer}
                onClose={() => playback.dismiss("error closed")}
            />
            <div
                ref={setContainer}
                tabIndex={-1}
                data-vc-element="container"
                className={cn("relative size-full bg-black outline-none", isPointerHidden && "cursor-none")}
                {...useSubtitleFiles()}
            >
                {/* Render this even if nothing plays, because the engine's commands wait until the video can be shown. */}
                <MpvVortaVideo
                    player={useAtomValue(nativeEngineAtom)}
                    presentationMode="canvas"
                    frameTransport="auto"
                    lowLatency
                    className="size-full"
                    // Don't create a stacking context, so that the buttons appear above the mini-player's drag area.
                    overlayStyle={{ pointerEvents: "inherit", zIndex: "auto" }}
                >
                    {video ? (
                        <MpvCoreVideoControls playbackInfo={video} onTerminateStream={endStream} />
                    ) : (
                        <PlayerLoadingOverlay
                            loadingState={loadingState}
                            isMiniPlayer={isMiniPlayer}
                            fullscreen={isFullscreen}
                            terminateButton={<VideoCoreFloatingButtons part="loading" onTerminateStream={endStream} />}
                        />
                    )}
                </MpvVortaVideo>
            </div>
        </>
    )
}
