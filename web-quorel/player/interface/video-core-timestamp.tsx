/*
 * Shows the playback position and the duration, and lets a click switch between elapsed and
 * remaining time.
 */
import { useAtom, useAtomValue } from "jotai"
import { videoCoreTimestampModeAtom } from "@/core/state/video-core-settings"
import { videoCoreCurrentTimeAtom, videoCoreDurationAtom, videoCoreIsMobileAtom } from "@/core/state/video-core-ui"
import { PlayerTimestamp } from "../controls/player-timestamp"

export function VideoCoreTimestamp() {
    // The mode lives in an atom, not in this component. "elapsed" turns into "remaining", and any
    // other value turns into "elapsed", so two clicks return to the start.
    const [mode, setMode] = useAtom(videoCoreTimestampModeAtom)
    return (
        <PlayerTimestamp
            currentTime={useAtomValue(videoCoreCurrentTimeAtom)}
            duration={useAtomValue(videoCoreDurationAtom)}
            timestampMode={mode}
            onTimestampModeToggle={() => setMode(mode === "elapsed" ? "remaining" : "elapsed")}
            isMobile={useAtomValue(videoCoreIsMobileAtom)}
        />
    )
}
