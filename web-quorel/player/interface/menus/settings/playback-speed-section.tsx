import { useAtomValue, useSetAtom } from "jotai"
import { Minus, Plus } from "lucide-react"
import { videoCorePlaybackRateAtom } from "@/core/state/video-core-settings"
import { videoCoreMediaPlaybackRateAtom } from "@/core/state/video-core-ui"
import { Button, IconButton } from "@/ui/feedback/button"
import { formatSpeed, MAX_SPEED, MIN_SPEED, SPEED_STEP, stepSpeed } from "../../../logic/playback-speed"
import { Slider } from "./slider"

const PRESETS = ["0.5", "1.0", "1.2", "1.5", "2.0"]

export function PlaybackSpeedSection() {
    const rate = useAtomValue(videoCoreMediaPlaybackRateAtom)
    const setRate = useSetAtom(videoCorePlaybackRateAtom)
    return (
        <div className="space-y-3 px-2">
            <p className="text-center font-semibold tabular-nums">{formatSpeed(rate)}</p>
            <div className="flex items-center gap-3">
                <IconButton
                    aria-label="Decrease playback speed"
                    icon={<Minus />}
                    intent="gray-subtle"
                    size="sm"
                    disabled={rate <= MIN_SPEED}
                    onClick={() => setRate(stepSpeed(rate, -SPEED_STEP))}
                />
                <Slider
                    aria-label="Playback speed"
                    min={MIN_SPEED}
                    max={MAX_SPEED}
                    step={SPEED_STEP}
                    value={[rate]}
                    onValueChange={([value = rate]) => setRate(value)}
                />
                <IconButton
                    aria-label="Increase playback speed"
                    icon={<Plus />}
                    intent="gray-subtle"
                    size="sm"
                    disabled={rate >= MAX_SPEED}
                    onClick={() => setRate(stepSpeed(rate, SPEED_STEP))}
                />
            </div>
            <div className="flex justify-between gap-1">
                {PRESETS.map((preset) => (
                    <Button key={preset} intent="gray-subtle" size="sm" onClick={() => setRate(Number(preset))}>
                        {preset}
                    </Button>
                ))}
            </div>
        </div>
    )
}
