import { useAtomValue } from "jotai"
import { videoCoreIsMobileAtom, videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import { VideoCorePlaylistControls } from "@/playback/navigation/video-core-playlist-controls"
import type { ChapterCue } from "../logic/chapters"
import { StreamStatusPill } from "../places"
import { VideoCoreFullscreenButton } from "./buttons/fullscreen-button"
import { VideoCoreMiniPlayerButton } from "./buttons/mini-player-button"
import { VideoCorePipButton } from "./buttons/pip-button"
import { VideoCorePlayButton } from "./buttons/play-button"
import { VideoCoreVolumeControl } from "./buttons/volume-control"
import { VideoCoreControlBar } from "./control-bar/control-bar"
import { VideoCoreMobileControlBar } from "./control-bar/mobile-control-bar"
import { VideoCoreAudioMenu } from "./menus/audio-menu"
import { VideoCoreQualityMenu } from "./menus/quality-menu"
import { VideoCoreSettingsMenu } from "./menus/settings-menu"
import { VideoCoreSubtitleMenu } from "./menus/subtitle-menu"
import { VideoCoreWatchPartyChatButton } from "./menus/watch-party-chat-button"
import type { PlayerContentProps } from "./player-content"
import { VideoCoreTimeRange } from "./timeline/time-range"
import { VideoCoreTimestamp } from "./timeline/timestamp"

interface PlayerControlsProps extends PlayerContentProps {
    chapterCues: ChapterCue[]
}

export function PlayerControls({ chapterCues, ...props }: PlayerControlsProps) {
    const isMobile = useAtomValue(videoCoreIsMobileAtom)
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    const timeRange = <VideoCoreTimeRange chapterCues={chapterCues} />
    const menus = <PlayerMenus {...props} />

    if (isMobile) {
        return (
            <VideoCoreMobileControlBar
                timeRange={timeRange}
                topLeftSection={<VideoCoreMiniPlayerButton />}
                topRightSection={
                    // In this corner, the mini-player has its button to expand the player.
                    !isMiniPlayer && (
                        <>
                            {menus}
                            <VideoCorePipButton />
                            <VideoCoreVolumeControl />
                        </>
                    )
                }
                bottomLeftSection={
                    <>
                        <VideoCorePlayButton />
                        <VideoCorePlaylistControls />
                        <VideoCoreTimestamp />
                    </>
                }
                bottomRightSection={<VideoCoreFullscreenButton />}
            />
        )
    }
    return (
        <VideoCoreControlBar timeRange={timeRange}>
            <VideoCorePlayButton />
            <VideoCorePlaylistControls />
            <VideoCoreVolumeControl />
            <VideoCoreTimestamp />
            <div data-vc-element="control-bar-separator" className="flex-1" />
            {!props.inline && <StreamStatusPill isNativePlayerComponent="control-bar" show={!isMiniPlayer} />}
            {menus}
            <VideoCorePipButton />
            <VideoCoreFullscreenButton />
        </VideoCoreControlBar>
    )
}

function PlayerMenus({
    inline,
    state,
    onVideoSourceChange,
    onHlsQualityChange,
    onSubtitlePreferenceChange,
}: PlayerContentProps) {
    return (
        <>
            <VideoCoreWatchPartyChatButton />
            <VideoCoreSettingsMenu />
            <VideoCoreQualityMenu
                state={state}
                onVideoSourceChange={onVideoSourceChange}
                onHlsQualityChange={onHlsQualityChange}
            />
            <VideoCoreSubtitleMenu inline={inline} onPreferenceChange={onSubtitlePreferenceChange} />
            <VideoCoreAudioMenu />
        </>
    )
}
