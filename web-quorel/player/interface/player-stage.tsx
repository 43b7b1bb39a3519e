import { useAtomValue, useStore } from "jotai"
import { videoCoreShowStatsAtom } from "@/core/state/video-core-settings"
import { videoCoreBufferingAtom, videoCoreIsMobileAtom, videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import { useChapterCues } from "../engine/use-chapter-cues"
import { VideoCoreStatsForNerds } from "../places"
import { castActiveAtom } from "../state/cast"
import { isPipAtom, pipManagerAtom } from "../state/player-managers"
import { VideoCoreFloatingButtons } from "./buttons/floating-buttons"
import { SkipChapterButton } from "./buttons/skip-chapter-button"
import { VideoCoreTopPlaybackInfo } from "./control-bar/top-playback-info"
import { VideoCoreTopSection } from "./control-bar/top-section"
import { InSightOverlay } from "./in-sight/in-sight-overlay"
import { VideoCoreKeybindingController } from "./keys/video-core-keybinding-controller"
import { PlayerBufferingIndicator } from "./overlays/buffering-indicator"
import { CastMiniControls } from "./overlays/cast-mini-controls"
import { VideoCoreOverlayFeedback } from "./overlays/overlay-feedback"
import { PictureInPictureCover } from "./overlays/picture-in-picture-cover"
import type { PlayerContentProps } from "./player-content"
import { PlayerControls } from "./player-controls"
import { PlayerVideo, usePictureFilter } from "./player-video"
import { useSwipeSeek } from "./pointer/use-swipe-seek"
import { useVideoPointer } from "./pointer/use-video-pointer"

interface PlayerStageProps extends PlayerContentProps {
    streamUrl: string
}

/**
 * The video with the layers over it. After a failure, the layers disappear, but the video element stays mounted for
 * another attempt.
 */
export function PlayerStage(props: PlayerStageProps) {
    const { handleClick } = useVideoPointer()
    const pictureFilter = usePictureFilter()
    return (
        <>
            {/* biome-ignore lint/a11y: the player handles the keys, and the video has the focus */}
            <div
                data-vc-element="inner-container"
                className="relative flex size-full items-center justify-center"
                style={pictureFilter}
                onClick={handleClick}
                onContextMenu={handleClick}
            >
                <PlayerVideo {...props} />
            </div>
            {!props.state.playbackError && <VideoLayers {...props} />}
        </>
    )
}

function VideoLayers(props: PlayerStageProps) {
    const { inline, state, aniSkipData, onTerminateStream } = props
    const { active, playbackInfo } = state
    const player = useStore()
    const isMobile = useAtomValue(videoCoreIsMobileAtom)
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    const showsStats = useAtomValue(videoCoreShowStatsAtom)
    const chapterCues = useChapterCues(playbackInfo, aniSkipData)
    const { op, ed } = aniSkipData ?? {}
    const { baseAnime, displayTitle, episodeTitle } = playbackInfo?.episode ?? {}
    useSwipeSeek()

    return (
        <>
            <VideoCoreKeybindingController
                active={active}
                chapterCues={chapterCues}
                introStartTime={op?.interval?.startTime}
                introEndTime={op?.interval?.endTime}
                endingStartTime={ed?.interval?.startTime}
                endingEndTime={ed?.interval?.endTime}
            />
            {showsStats && !isMobile && playbackInfo && <VideoCoreStatsForNerds playbackInfo={playbackInfo} />}
            <VideoCoreOverlayFeedback />
            <PlayerBufferingIndicator buffering={useAtomValue(videoCoreBufferingAtom)} />
            <SkipChapterButton />
            {!isMobile && (
                <>
                    <InSightOverlay />
                    <VideoCoreTopSection>
                        <VideoCoreTopPlaybackInfo
                            anime={baseAnime}
                            displayTitle={displayTitle}
                            episodeTitle={episodeTitle}
                        />
                        {!inline && (
                            <div data-vc-element="floating-buttons-container">
                                <VideoCoreFloatingButtons part="video" onTerminateStream={onTerminateStream} />
                            </div>
                        )}
                    </VideoCoreTopSection>
                </>
            )}
            {/* In the mobile layout, the mini-player's buttons are always visible, because touch screens can't hover. */}
            {isMobile && isMiniPlayer && !inline && (
                <div data-vc-element="floating-buttons-container" className="absolute inset-x-0 top-0 z-40">
                    <VideoCoreFloatingButtons part="video" onTerminateStream={onTerminateStream} />
                </div>
            )}
            <PictureInPictureCover
                isPip={useAtomValue(isPipAtom)}
                onExit={() => void player.get(pipManagerAtom)?.togglePip()}
            />
            {useAtomValue(castActiveAtom) && (
                <div data-vc-element="cast-overlay" className="absolute inset-x-4 bottom-20 z-40">
                    <CastMiniControls />
                </div>
            )}
            <PlayerControls {...props} chapterCues={chapterCues} />
        </>
    )
}
