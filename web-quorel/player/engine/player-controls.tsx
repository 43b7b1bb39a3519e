/*
 * Arranges the player's controls in one of two layouts, chosen by the mobile atom. The time range
 * and the menus are built once and handed to whichever layout renders, so both offer the same
 * ones. The mini-player and inline states then remove single controls within a layout.
 */
import { useAtomValue } from "jotai"
import { videoCoreIsMobileAtom, videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import { VideoCorePlaylistControls } from "@/playback/navigation/video-core-playlist-controls"
import { VideoCoreAudioMenu } from "../interface/video-core-audio-menu"
import { VideoCoreControlBar } from "../interface/video-core-control-bar"
import { VideoCoreFullscreenButton } from "../interface/video-core-fullscreen-button"
import { VideoCoreMiniPlayerButton } from "../interface/video-core-mini-player-button"
import { VideoCoreMobileControlBar } from "../interface/video-core-mobile-control-bar"
import { VideoCorePipButton } from "../interface/video-core-pip-button"
import { VideoCorePlayButton } from "../interface/video-core-play-button"
import { VideoCoreQualityMenu } from "../interface/video-core-quality-menu"
import { VideoCoreSettingsMenu } from "../interface/video-core-settings-menu"
import { VideoCoreSubtitleMenu } from "../interface/video-core-subtitle-menu"
import { VideoCoreTimeRange } from "../interface/video-core-time-range"
import { VideoCoreTimestamp } from "../interface/video-core-timestamp"
import { VideoCoreVolumeControl } from "../interface/video-core-volume-control"
import { VideoCoreWatchPartyChatButton } from "../interface/video-core-watch-party-chat-button"
import type { ChapterCue } from "../logic/chapters"
import { StreamStatusPill } from "../places"
import type { PlayerContentProps } from "./player-content"

/**
 * Adds the chapters to the props of the content, most of which this component just passes on or
 * ignores.
 */
interface PlayerControlsProps extends PlayerContentProps {
    chapterCues: ChapterCue[]
}

/** The control bar and what stands in it. */
export function PlayerControls({ chapterCues, ...props }: PlayerControlsProps) {
    const isMobile = useAtomValue(videoCoreIsMobileAtom)
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    // Only creates the elements; they mount where a layout places them. Switching between the
    // layouts therefore mounts them anew, and any state they keep locally is lost.
    const timeRange = <VideoCoreTimeRange chapterCues={chapterCues} />
    // Receives everything but the chapters, which only the time range needs.
    const menus = <PlayerMenus {...props} />

    // This layout has no play button, status pill or chat button among its sections. A control
    // added to the desktop bar below doesn't appear here by itself, so a change meant for both
    // must be made twice.
    if (isMobile) {
        return (
            <VideoCoreMobileControlBar
                timeRange={timeRange}
                topLeftSection={<VideoCorePlaylistControls />}
                topRightSection={
                    // The mini-player has the buttons there that expand and close it.
                    !isMiniPlayer && (
                        <>
                            {menus}
                            <VideoCorePipButton />
                            <VideoCoreVolumeControl />
                        </>
                    )
                }
                bottomRightSection={
                    <>
                        {!props.inline && <VideoCoreMiniPlayerButton />}
                        <VideoCoreFullscreenButton />
                    </>
                }
                bottomLeftSection={<VideoCoreTimestamp />}
            />
        )
    }
    // The order of the children is their order in the bar, with the growing separator between the
    // playback controls and the rest. Unlike on mobile, the menus stay in the mini-player too. The
    // status pill is left out entirely for inline players, whereas in the mini-player it is still
    // rendered but told not to show.
    return (
        <VideoCoreControlBar timeRange={timeRange}>
            <VideoCorePlayButton />
            <VideoCorePlaylistControls />
            <VideoCoreVolumeControl />
            <VideoCoreTimestamp />
            <div data-vc-element="control-bar-separator" className="flex-1" />
            {!props.inline && <StreamStatusPill isNativePlayerComponent="control-bar" show={!isMiniPlayer} />}
            <VideoCoreWatchPartyChatButton />
            {menus}
            <VideoCorePipButton />
            <VideoCoreFullscreenButton />
        </VideoCoreControlBar>
    )
}

/**
 * Groups the menus so that both layouts can place them as one unit. The callbacks for a changed
 * source, quality or subtitle preference come from the player's owner and pass through unchanged.
 * The settings and audio menus get no props, so whatever they need must come from elsewhere, such
 * as shared state.
 */
function PlayerMenus({
    inline,
    state,
    onVideoSourceChange,
    onHlsQualityChange,
    onSubtitlePreferenceChange,
}: PlayerContentProps) {
    return (
        <>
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
