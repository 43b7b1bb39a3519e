import { useAtom, useAtomValue, useSetAtom } from "jotai"
import { Volume, Volume1, Volume2, VolumeX } from "lucide-react"
import { type PointerEvent, useRef, useState } from "react"
import { videoCoreMutedAtom, videoCoreVolumeAtom } from "@/core/state/video-core-settings"
import { videoCoreMediaMutedAtom, videoCoreMediaVolumeAtom } from "@/core/state/video-core-ui"
import { cn } from "@/ui/foundation/class-names"
import { useEventListener } from "@/ui/foundation/use-event-listener"
import { sliderPositionOfVolume, volumeAfterWheel, volumeAtSliderPosition } from "../../logic/volume-slider"
import { type PlayerLayoutProps, usePlayerLayout } from "../use-player-layout"
import { PlayerControlButton, type PlayerControlIcon } from "./control-button"

const ICONS: PlayerControlIcon[] = [
    ["low", Volume],
    ["mid", Volume1],
    ["high", Volume2],
    ["muted", VolumeX],
]

/** A passive listener couldn't prevent the page behind the mini-player from scrolling. */
const KEEPS_PAGE_STILL = { passive: false }

export interface PlayerVolumeControlProps extends PlayerLayoutProps {
    /** 0 to 1. */
    volume: number
    muted: boolean
    onVolumeChange: (volume: number) => void
    onMuteToggle: () => void
}

export function PlayerVolumeControl({
    volume,
    muted,
    onVolumeChange,
    onMuteToggle,
    isMobile,
    isMiniPlayer,
}: PlayerVolumeControlProps) {
    const group = useRef<HTMLDivElement>(null)
    useEventListener(
        "wheel",
        (event) => {
            event.stopPropagation()
            event.preventDefault()
            onVolumeChange(volumeAfterWheel(volume, event.deltaY))
        },
        group,
        KEEPS_PAGE_STILL,
    )

    return (
        <div ref={group} data-vc-element="control-volume" className="vc-control-volume group/volume flex items-center">
            <PlayerControlButton
                isMobile={isMobile}
                isMiniPlayer={isMiniPlayer}
                icons={ICONS}
                state={volumeState(volume, muted)}
                aria-label={muted ? "Unmute" : "Mute"}
                iconClass={isMiniPlayer ? "text-[1.3rem]" : "text-2xl"}
                onClick={onMuteToggle}
            />
            {!isMobile && <VolumeSlider volume={volume} onVolumeChange={onVolumeChange} />}
        </div>
    )
}

/**
 * Shows the volume that the video element reports. Changes are saved as preferences, which are then applied to the
 * element.
 */
export function VideoCoreVolumeControl() {
    const heardVolume = useAtomValue(videoCoreMediaVolumeAtom)
    const setVolume = useSetAtom(videoCoreVolumeAtom)
    const [isMuted, setIsMuted] = useAtom(videoCoreMutedAtom)

    function changeVolume(volume: number): void {
        setVolume(volume)
        setIsMuted(volume === 0)
    }

    function toggleMute(): void {
        setIsMuted(!isMuted)
        // At volume 0, the video would stay silent after unmuting.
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

function volumeState(volume: number, muted: boolean): string {
    if (muted) return "muted"
    if (volume >= 0.5) return "high"
    return volume > 0.1 ? "mid" : "low"
}

function VolumeSlider({ volume, onVolumeChange }: Pick<PlayerVolumeControlProps, "volume" | "onVolumeChange">) {
    const [isDragging, setIsDragging] = useState(false)
    const position = sliderPositionOfVolume(volume)

    function changeByPointer(event: PointerEvent<HTMLElement>): void {
        const { left, width } = event.currentTarget.getBoundingClientRect()
        onVolumeChange(volumeAtSliderPosition((event.clientX - left) / width))
    }

    function startDrag(event: PointerEvent<HTMLElement>): void {
        event.stopPropagation()
        event.currentTarget.setPointerCapture(event.pointerId)
        setIsDragging(true)
    }

    function drag(event: PointerEvent<HTMLElement>): void {
        event.stopPropagation()
        if (isDragging) changeByPointer(event)
    }

    function endDrag(event: PointerEvent<HTMLElement>): void {
        event.stopPropagation()
        if (!isDragging) return
        event.currentTarget.releasePointerCapture(event.pointerId)
        setIsDragging(false)
        changeByPointer(event)
    }

    return (
        <div
            data-vc-element="control-volume-slider-container"
            className={cn(
                "vc-control-volume-slider-container w-0 overflow-hidden transition-[width,margin] duration-300 group-hover/volume:mr-4 group-hover/volume:w-24",
                isDragging && "mr-4 w-24",
            )}
        >
            <div
                role="slider"
                // The Tab key skips the slider, because keyboard shortcuts already change the volume.
                tabIndex={-1}
                aria-label="Volume"
                aria-valuemin={0}
                aria-valuemax={100}
                aria-valuenow={Math.round(volume * 100)}
                data-vc-element="control-volume-slider"
                className="vc-control-volume-slider relative flex h-8 w-24 cursor-pointer touch-none items-center"
                onPointerDown={startDrag}
                onPointerMove={drag}
                onPointerUp={endDrag}
                onPointerCancel={endDrag}
            >
                <div
                    data-vc-element="control-volume-slider-progress"
                    className="vc-control-volume-slider-progress absolute h-1.5 rounded-full bg-white"
                    style={{ width: `${position * 100}%` }}
                />
                <div
                    data-vc-element="control-volume-slider-background"
                    className="vc-control-volume-slider-progress h-1.5 w-full rounded-full bg-white/20"
                />
            </div>
        </div>
    )
}
