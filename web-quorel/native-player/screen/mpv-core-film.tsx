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
import { MpvCoreFilmControls } from "./mpv-core-film-controls"
import { useNativePlayback } from "./use-native-playback"
import { useSubtitleFiles } from "./use-subtitle-files"

/** The engine's picture, with the controls or what there is in place of a film. */
export function MpvCoreFilm() {
    const playback = useNativePlayback()
    const { active, loadingState, playbackError, playbackInfo } = useAtomValue(mpvCoreStateAtom)
    const [container, setContainer] = useAtom(videoCoreContainerElementAtom)
    useFocusOnOpen(container, active, playbackInfo?.id)
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    const isFullscreen = useAtomValue(videoCoreFullscreenAtom)
    const film = loadingState || playbackError ? null : playbackInfo
    const isPointerHidden = !useAtomValue(videoCoreUserActiveAtom) && !isMiniPlayer && film !== null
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
                {/* Also while nothing plays: the engine starts once there is a place for its picture. */}
                <MpvVortaVideo
                    player={useAtomValue(nativeEngineAtom)}
                    presentationMode="canvas"
                    frameTransport="auto"
                    lowLatency
                    className="size-full"
                    // In no layer of its own: buttons lie over the area by which the mini-player is dragged.
                    overlayStyle={{ pointerEvents: "inherit", zIndex: "auto" }}
                >
                    {film ? (
                        <MpvCoreFilmControls playbackInfo={film} onTerminateStream={endStream} />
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
