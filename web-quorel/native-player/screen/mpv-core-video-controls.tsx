import { useAtomValue } from "jotai"
import type { MpvCorePlaybackInfo } from "@/core/records/playback-info"
import { mpvCorePipAtom } from "@/core/state/mpv-core"
import { mpvCoreShowStatsAtom } from "@/core/state/mpv-core-settings"
import { videoCoreBufferingAtom, videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import { VideoCoreFloatingButtons } from "@/player/interface/buttons/floating-buttons"
import { SkipChapterButton } from "@/player/interface/buttons/skip-chapter-button"
import { VideoCoreTopPlaybackInfo } from "@/player/interface/control-bar/top-playback-info"
import { VideoCoreTopSection } from "@/player/interface/control-bar/top-section"
import { InSightOverlay } from "@/player/interface/in-sight/in-sight-overlay"
import { PlayerBufferingIndicator } from "@/player/interface/overlays/buffering-indicator"
import { VideoCoreOverlayFeedback } from "@/player/interface/overlays/overlay-feedback"
import { PictureInPictureCover } from "@/player/interface/overlays/picture-in-picture-cover"
import { useVideoPointer } from "@/player/interface/pointer/use-video-pointer"
import { togglePip } from "../playback/picture-in-picture"
import { useEngineKeys } from "./keys/use-engine-keys"
import { MpvCoreControlBar } from "./mpv-core-control-bar"
import { MpvCoreStatsForNerds } from "./places"
import { useNativePlayback } from "./use-native-playback"

interface MpvCoreVideoControlsProps {
    playbackInfo: MpvCorePlaybackInfo
    onTerminateStream: () => void
}

export function MpvCoreVideoControls({ playbackInfo, onTerminateStream }: MpvCoreVideoControlsProps) {
    const playback = useNativePlayback()
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    const showsStats = useAtomValue(mpvCoreShowStatsAtom)
    const { handleClick } = useVideoPointer()
    const { episode, media, localFile } = playbackInfo
    useEngineKeys()

    return (
        <>
            {/* biome-ignore lint/a11y: the player handles the keys, and the video has the focus */}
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
            <VideoCoreTopSection>
                <VideoCoreTopPlaybackInfo
                    anime={media ?? episode?.baseAnime}
                    displayTitle={episode?.displayTitle || localFile?.name || "MpvCore"}
                    episodeTitle={episode?.episodeTitle}
                />
                <div data-vc-element="floating-buttons-container">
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
