/*
 * Keeps what the video reports apart from what the user prefers: the slider and icon show the
 * media atoms, while changes go to the preference atoms. Volume and mute are linked, so that
 * silence by volume also counts as muted.
 */
import { useAtom, useAtomValue, useSetAtom } from "jotai"
import { videoCoreMutedAtom, videoCoreVolumeAtom } from "@/core/state/video-core-settings"
import { videoCoreMediaMutedAtom, videoCoreMediaVolumeAtom } from "@/core/state/video-core-ui"
import { PlayerVolumeControl } from "../controls/player-volume-control"
import { usePlayerLayout } from "./use-player-layout"

/** Shows what is heard, and changes the preferences that the video follows. */
export function VideoCoreVolumeControl() {
    const heardVolume = useAtomValue(videoCoreMediaVolumeAtom)
    const setVolume = useSetAtom(videoCoreVolumeAtom)
    const [isMuted, setIsMuted] = useAtom(videoCoreMutedAtom)

    // Any volume above zero unmutes: dragging to 0.3 while muted stores 0.3 and clears the mute.
    function changeVolume(volume: number): void {
        setVolume(volume)
        setIsMuted(volume === 0)
    }

    function toggleMute(): void {
        // `isMuted` keeps its value from this render, so the check below still sees the state
        // before the toggle.
        setIsMuted(!isMuted)
        // Unmuted, something has to be heard.
        if (isMuted && heardVolume === 0) setVolume(0.1)
    }

    return (
        <PlayerVolumeControl
            {...usePlayerLayout()}
            volume={heardVolume}
            muted={useAtomValue(videoCoreMediaMutedAtom)}
            onVolumeChange={changeVolume}
            onMuteToggle={toggleMute}
        />
    )
}
