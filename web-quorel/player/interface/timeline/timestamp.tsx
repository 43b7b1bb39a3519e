import { useAtom, useAtomValue } from "jotai"
import { videoCoreTimestampModeAtom } from "@/core/state/video-core-settings"
import { videoCoreCurrentTimeAtom, videoCoreDurationAtom, videoCoreIsMobileAtom } from "@/core/state/video-core-ui"
import { formatPlaybackTime, isKnownDuration } from "../../logic/playback-time"

export interface PlayerTimestampProps {
    /** In seconds, like `duration`. */
    currentTime: number
    duration: number
    timestampMode: "elapsed" | "remaining"
    onTimestampModeToggle: () => void
    isMobile: boolean
}

export function PlayerTimestamp({
    currentTime,
    duration,
    timestampMode,
    onTimestampModeToggle,
    isMobile,
}: PlayerTimestampProps) {
    if (!isKnownDuration(duration)) return null
    const elapsed = Math.max(0, Math.min(currentTime, duration))
    const shown =
        timestampMode === "remaining" ? `-${formatPlaybackTime(duration - elapsed)}` : formatPlaybackTime(elapsed)
    return (
        <button
            type="button"
            data-vc-element="timestamp"
            data-vc-timestamp-type={timestampMode}
            className={`shrink-0 cursor-pointer rounded-md px-1 font-medium text-white tabular-nums focus-ring ${isMobile ? "text-xs" : "text-sm"}`}
            onClick={onTimestampModeToggle}
        >
            {shown} <span className="text-white/60">/ {formatPlaybackTime(duration)}</span>
        </button>
    )
}

export function VideoCoreTimestamp() {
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
