import { useAtomValue } from "jotai"
import type { MpvCorePlaybackInfo } from "@/core/records/playback-info"
import { mpvCorePipAtom } from "@/core/state/mpv-core"
import { mpvCoreShowStatsAtom } from "@/core/state/mpv-core-settings"
import {
    videoCoreBufferingAtom,
    videoCoreMiniPlayerAtom,
    videoCorePausedAtom,
    videoCoreUserActiveAtom,
} from "@/core/state/video-core-ui"
import { PictureInPictureCover } from "@/player/controls/picture-in-picture-cover"
import { PlayerBufferingIndicator } from "@/player/controls/player-buffering-indicator"
import { SkipChapterButton } from "@/player/engine/skip-chapter-button"
import { usePicturePointer } from "@/player/engine/use-picture-pointer"
import { InSightOverlay } from "@/player/interface/in-sight/in-sight-overlay"
import { VideoCoreFloatingButtons } from "@/player/interface/video-core-floating-buttons"
import { VideoCoreOverlayFeedback } from "@/player/interface/video-core-overlay-feedback"
import { VideoCoreTopPlaybackInfo } from "@/player/interface/video-core-top-playback-info"
import { VideoCoreTopSection } from "@/player/interface/video-core-top-section"
import { cn } from "@/ui/foundation/class-names"
import { useNativePlayback } from "../playback/native-playback"
import { togglePip } from "../playback/picture-in-picture"
import { useEngineKeys } from "./keys/use-engine-keys"
import { MpvCoreControlBar } from "./mpv-core-control-bar"
import { MpvCoreStatsForNerds } from "./places"

interface MpvCoreFilmControlsProps {
    playbackInfo: MpvCorePlaybackInfo
    onTerminateStream: () => void
}

/** What lies over a film that plays. */
export function MpvCoreFilmControls({ playbackInfo, onTerminateStream }: MpvCoreFilmControlsProps) {
    const playback = useNativePlayback()
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    const isShown = useAreControlsShown()
    const showsStats = useAtomValue(mpvCoreShowStatsAtom)
    const { handleClick } = usePicturePointer()
    const { episode, media, localFile } = playbackInfo
    useEngineKeys()

    return (
        <>
            {/* biome-ignore lint/a11y: the keys are the player's, and the film has the focus */}
            <div
                data-vc-element="inner-container"
                className="absolute inset-0"
                onClick={handleClick}
                onContextMenu={handleClick}
            />
            {showsStats && !isMiniPlayer && <MpvCoreStatsForNerds />}
            <VideoCoreOverlayFeedback />
            <PlayerBufferingIndicator buffering={useAtomValue(videoCoreBufferingAtom)} />
            <SkipChapterButton />
            {!isMiniPlayer && <InSightOverlay />}
            <VideoCoreTopSection inline={false}>
                <VideoCoreTopPlaybackInfo
                    anime={media ?? episode?.baseAnime}
                    displayTitle={episode?.displayTitle || localFile?.name || "MpvCore"}
                    episodeTitle={episode?.episodeTitle}
                />
                <div
                    data-vc-element="floating-buttons-container"
                    className={cn("transition-opacity duration-200", !isShown && "opacity-0")}
                >
                    <VideoCoreFloatingButtons part="video" onTerminateStream={onTerminateStream} />
                </div>
            </VideoCoreTopSection>
            <PictureInPictureCover
                isPip={useAtomValue(mpvCorePipAtom)}
                onExit={() => void togglePip(playback, false)}
            />
            <MpvCoreControlBar />
        </>
    )
}

function useAreControlsShown(): boolean {
    const isUserActive = useAtomValue(videoCoreUserActiveAtom)
    return useAtomValue(videoCorePausedAtom) || isUserActive
}
