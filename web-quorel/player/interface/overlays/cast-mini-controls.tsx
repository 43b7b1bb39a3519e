/*
 * Shows the progress of a cast and lets the user control the receiving device. Device, position
 * and play state come from the cast atoms, while commands go out through the desktop bridge. The
 * controls don't change the atoms themselves, so the display moves only when a new status arrives
 * there.
 */
import { useAtomValue } from "jotai"
import { Cast } from "lucide-react"
import type { MouseEvent } from "react"
import { Button } from "@/ui/feedback/button"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { formatCastTime } from "../../logic/playback-time"
import { castActiveAtom, castMediaStatusAtom, castSessionAtom } from "../../state/cast"

interface CastMiniControlsProps {
    onStop?: () => void
}

export function CastMiniControls({ onStop }: CastMiniControlsProps) {
    const isActive = useAtomValue(castActiveAtom)
    const status = useAtomValue(castMediaStatusAtom)
    const { device } = useAtomValue(castSessionAtom)
    // An active cast without a media status has nothing to show yet, so the controls wait for
    // both.
    if (!isActive || !status) return null

    // Without the bridge this is undefined, and the optional calls below do nothing.
    const cast = window.desktopBridge?.cast
    // Missing times count as 0, which shows an empty bar.
    const { playerState, currentTime = 0, duration = 0 } = status
    const isPlaying = playerState === "PLAYING"
    const seekToPlace = ({ clientX, currentTarget }: MouseEvent) => {
        const { left, width } = currentTarget.getBoundingClientRect()
        // Turns the click into a share of the bar. With left 100, width 400 and a duration of
        // 1200, a click at 300 seeks to (200 / 400) * 1200 = 600 seconds. An unknown duration
        // would make every click seek to 0, so it is ignored.
        if (duration > 0) void cast?.seek(((clientX - left) / width) * duration)
    }
    // Calls onStop right away, without waiting for the device to confirm the stop.
    const stop = () => {
        void cast?.stop()
        onStop?.()
    }

    return (
        <div className="flex flex-col gap-3 rounded-xl bg-black/85 p-4 text-sm backdrop-blur">
            <p className="flex items-center gap-2">
                <Cast className="size-4" />
                Casting to {device?.name}
                {playerState === "BUFFERING" && <LoadingSpinner containerClass="w-auto" />}
            </p>
            <div className="flex items-center gap-3 tabular-nums">
                {formatCastTime(currentTime)}
                {/* biome-ignore lint/a11y: keyboard users can use the buttons below */}
                <div
                    className="h-1.5 flex-1 cursor-pointer overflow-hidden rounded-full bg-white/20"
                    onClick={seekToPlace}
                >
                    <div
                        className="h-full bg-white"
                        style={{ width: `${duration > 0 ? (currentTime / duration) * 100 : 0}%` }}
                    />
                </div>
                {formatCastTime(duration)}
            </div>
            <div className="flex gap-2">
                <CastButton onClick={() => cast?.seek(Math.max(0, currentTime - 10))}>-10s</CastButton>
                <CastButton onClick={() => (isPlaying ? cast?.pause() : cast?.play())}>
                    {isPlaying ? "Pause" : "Play"}
                </CastButton>
                <CastButton onClick={() => cast?.seek(currentTime + 30)}>+30s</CastButton>
                <CastButton onClick={stop}>Stop</CastButton>
            </div>
        </div>
    )
}

/**
 * Accepts handlers with any result, because the cast commands return a value that the button
 * discards. Rewinding is limited to 0 by its handler; skipping forward passes the time on without
 * an upper limit.
 */
function CastButton({ onClick, children }: { onClick: () => unknown; children: string }) {
    return (
        <Button size="sm" intent="gray-subtle" onClick={() => void onClick()}>
            {children}
        </Button>
    )
}
