import { useAtomValue } from "jotai"
import { useMemo } from "react"
import { mpvCorePipAtom } from "@/core/state/mpv-core"
import { mpvCoreMutedAtom, mpvCoreVolumeAtom } from "@/core/state/mpv-core-settings"
import { videoCoreDurationAtom, videoCoreMiniPlayerAtom } from "@/core/state/video-core-ui"
import { VideoCorePlaylistControls } from "@/playback/navigation/video-core-playlist-controls"
import { VideoCoreFullscreenButton } from "@/player/interface/buttons/fullscreen-button"
import { PlayerPipButton } from "@/player/interface/buttons/pip-button"
import { VideoCorePlayButton } from "@/player/interface/buttons/play-button"
import { PlayerVolumeControl } from "@/player/interface/buttons/volume-control"
import { VideoCoreControlBar } from "@/player/interface/control-bar/control-bar"
import { VideoCoreWatchPartyChatButton } from "@/player/interface/menus/watch-party-chat-button"
import { PlayerTimeline } from "@/player/interface/timeline/time-range"
import { VideoCoreTimestamp } from "@/player/interface/timeline/timestamp"
import { usePlayerLayout } from "@/player/interface/use-player-layout"
import { buildTimeline } from "@/player/logic/timeline"
import { StreamStatusPill } from "@/player/places"
import { togglePip } from "../playback/picture-in-picture"
import { skippableChaptersAtom, videoCuesAtom } from "../playback/playback-values"
import { MpvCoreSettingsMenu } from "./menus/mpv-core-settings-menu"
import { AudioMenu, QualityMenu, SubtitleMenu } from "./menus/track-menus"
import { useNativePlayback } from "./use-native-playback"
import { useVideoPreviews } from "./use-video-previews"

export function MpvCoreControlBar() {
    const playback = useNativePlayback()
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    const layout = usePlayerLayout()
    return (
        <VideoCoreControlBar timeRange={<MpvCoreTimeRange />}>
            <VideoCorePlayButton />
            <VideoCorePlaylistControls />
            <PlayerVolumeControl
                {...layout}
                volume={useAtomValue(mpvCoreVolumeAtom)}
                muted={useAtomValue(mpvCoreMutedAtom)}
                onVolumeChange={(volume) => playback.setVolume(volume)}
                onMuteToggle={() => playback.setMuted(!playback.store.get(mpvCoreMutedAtom))}
            />
            <VideoCoreTimestamp />
            <div data-vc-element="control-bar-separator" className="flex-1" />
            <StreamStatusPill isNativePlayerComponent="control-bar" show={!isMiniPlayer} />
            <VideoCoreWatchPartyChatButton />
            {!isMiniPlayer && (
                <>
                    <MpvCoreSettingsMenu />
                    <QualityMenu />
                    <SubtitleMenu />
                    <AudioMenu />
                </>
            )}
            <PlayerPipButton
                {...layout}
                isPip={useAtomValue(mpvCorePipAtom)}
                onTogglePip={() => void togglePip(playback)}
            />
            <VideoCoreFullscreenButton />
        </VideoCoreControlBar>
    )
}

function MpvCoreTimeRange() {
    const duration = useAtomValue(videoCoreDurationAtom)
    const cues = useAtomValue(videoCuesAtom)
    const skippable = useAtomValue(skippableChaptersAtom)
    const chapters = useMemo(() => buildTimeline(cues, duration), [cues, duration])
    const skipChapters = useMemo(
        () => chapters.filter(({ start, end }) => skippable.some((each) => each.start === start && each.end === end)),
        [chapters, skippable],
    )
    useVideoPreviews()
    return <PlayerTimeline chapters={chapters} skipChapters={skipChapters} />
}
