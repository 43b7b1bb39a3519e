import { Button } from "@/ui/feedback/button"
import { VideoCoreMenuSelectOptions } from "../menu-select-options"
import { MenuNote } from "./menu-heading"

const PRESETS = [
    { value: -2, label: "-2.0s" },
    { value: -1, label: "-1.0s" },
    { value: -0.5, label: "-0.5s" },
    { value: 0, label: "0s" },
    { value: 0.5, label: "0.5s" },
    { value: 1, label: "1.0s" },
    { value: 2, label: "2.0s" },
]

const EARLIER = [
    { label: "\u22120.5", step: -0.5 },
    { label: "\u22120.1", step: -0.1 },
]
const LATER = [
    { label: "+0.1", step: 0.1 },
    { label: "+0.5", step: 0.5 },
]

interface SubtitleDelaySectionProps {
    /** Seconds. */
    delay: number
    onDelayChange: (delay: number) => void
    /** Explains what positive and negative delays do. */
    note: string
}

export function SubtitleDelaySection({ delay, onDelayChange, note }: SubtitleDelaySectionProps) {
    const renderStep = ({ label, step }: { label: string; step: number }) => (
        <Button
            key={label}
            intent="gray-subtle"
            size="sm"
            onClick={() => onDelayChange(Number((delay + step).toFixed(1)))}
        >
            {label}
        </Button>
    )
    return (
        <>
            <MenuNote>{note}</MenuNote>
            <div className="flex items-center justify-between gap-1 px-2 pb-2">
                {EARLIER.map(renderStep)}
                <span className="font-semibold tabular-nums">{formatDelay(delay)}</span>
                {LATER.map(renderStep)}
            </div>
            <VideoCoreMenuSelectOptions options={PRESETS} value={delay} onValueChange={onDelayChange} />
        </>
    )
}

export function formatDelay(delay: number): string {
    return `${delay.toFixed(1)}s`
}
