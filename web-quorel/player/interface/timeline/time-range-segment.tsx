import { Diamond } from "lucide-react"
import { type MouseEvent, memo, type PointerEvent } from "react"
import { cn } from "@/ui/foundation/class-names"
import type { TimeRangeChapter } from "../../logic/timeline-fill"

/** Horizontal offset of each layer, in percent of the segment's width. At 0, the layer fills the segment. */
interface LayerShifts {
    progressShift: number
    targetShift: number
    bufferShift: number
}

export interface PlayerTimeRangeSegmentProps extends LayerShifts {
    chapter: TimeRangeChapter
    index: number
    /** Whether the pointer is over this segment. */
    isFocused: boolean
    /** True while the user hovers over the timeline or seeks by dragging, except at the left end. */
    hasSeekingTarget: boolean
    isHighlighted: boolean
    /** Seeks to the chapter's end. If undefined, the chapter has no marker. */
    onMarkerClick?: (time: number) => void
}

/** Memoized, because most changes to the timeline affect only one segment. */
export const PlayerTimeRangeSegment = memo(function PlayerTimeRangeSegment({
    chapter,
    index,
    progressShift,
    targetShift,
    bufferShift,
    isFocused,
    hasSeekingTarget,
    isHighlighted,
    onMarkerClick,
}: PlayerTimeRangeSegmentProps) {
    return (
        <div
            data-vc-element="time-range-segment"
            data-vc-chapter-label={chapter.label ?? undefined}
            data-vc-focused-state={isFocused}
            data-vc-seeking-target-state={hasSeekingTarget}
            className="relative flex h-full shrink-0 items-center"
            style={{ width: `${chapter.width}%` }}
        >
            <div
                data-vc-element="time-range-chapter"
                className={cn(
                    "relative h-1 overflow-hidden rounded-full transition-transform",
                    index === 0 ? "w-full" : "ml-[3px] w-[calc(100%-1.5px)]",
                    isFocused && "scale-y-200",
                )}
            >
                <Layer
                    name="main"
                    className={isHighlighted ? "bg-sky-400/50" : "bg-white/20"}
                    highlighted={isHighlighted}
                />
                <Layer name="buffer" className="bg-white/10" shift={bufferShift} />
                <Layer name="seeking-target" className="bg-white/30" shift={targetShift} />
                <Layer name="progress" className="bg-white" shift={progressShift} />
            </div>
            {onMarkerClick && (
                <button
                    type="button"
                    tabIndex={-1}
                    aria-label={`Seek to end of chapter ${index + 1}`}
                    data-vc-element="time-range-chapter-marker"
                    className="absolute -top-2 -right-[9.5px] z-1 grid size-4 cursor-pointer place-items-center text-white/20 transition-colors hover:text-white"
                    onPointerDown={keepFromTimeline}
                    onClick={(event) => {
                        keepFromTimeline(event)
                        onMarkerClick(chapter.end)
                    }}
                >
                    <Diamond className="size-2.5 fill-current" />
                </button>
            )}
        </div>
    )
})

interface LayerProps {
    name: "progress" | "seeking-target" | "buffer" | "main"
    className: string
    shift?: number
    highlighted?: boolean
}

function Layer({ name, className, shift, highlighted }: LayerProps) {
    return (
        <div
            data-vc-element="time-range-chapter-bar"
            data-vc-for={name}
            data-vc-highlighted-state={highlighted}
            className={cn("absolute inset-0", className)}
            style={shift === undefined ? undefined : { transform: `translateX(${shift}%)` }}
        />
    )
}

function keepFromTimeline(event: PointerEvent | MouseEvent): void {
    event.stopPropagation()
}
