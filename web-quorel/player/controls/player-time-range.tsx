import type { PointerEventHandler, Ref } from "react"
import { TovImage } from "@/ui/media/tov-image"
import { formatPlaybackTime } from "../logic/playback-time"
import { fillShift, isUnderPointer, type TimeRangeChapter } from "../logic/timeline-fill"
import { PlayerTimeRangeSegment } from "./player-time-range-segment"

type Handler = PointerEventHandler<HTMLDivElement>

export interface PlayerTimeRangeProps {
    seeking: boolean
    /** In percent of the duration, as the next two. */
    progressPercentage: number
    bufferedPercentage: number
    /** Where the pointer is, 0 when it is elsewhere. */
    seekingTargetProgress: number
    chapters: TimeRangeChapter[]
    showChapterMarkers: boolean
    highlightChapters?: boolean
    /** Those of `chapters` that can be skipped. */
    skipChapters?: TimeRangeChapter[]
    /** Shows the time under the pointer. */
    showPreview: boolean
    showThumbnail: boolean
    /** Pixels; the next two count from the timeline's left edge. */
    previewWidth: number
    previewX: number
    tooltipX: number
    chapterLabel?: string | null
    /** Seconds. */
    targetTime: number
    previewThumbnailUrl?: string | null
    timeRangeRef?: Ref<HTMLDivElement>
    onPointerDown?: Handler
    onPointerUp?: Handler
    onPointerMove?: Handler
    onPointerLeave?: Handler
    onPointerCancel?: Handler
    /** Gets the chapter's end in seconds; best one function for good, or every segment is drawn each time. */
    onMarkerClick: (time: number) => void
    isMobile: boolean
    duration: number
}

const NO_CHAPTERS: TimeRangeChapter[] = []

/** Draws only: the caller knows every value and answers every press. */
export function PlayerTimeRange({
    seeking,
    progressPercentage,
    bufferedPercentage,
    seekingTargetProgress,
    chapters,
    showChapterMarkers,
    highlightChapters = true,
    skipChapters = NO_CHAPTERS,
    showPreview,
    showThumbnail,
    previewWidth,
    previewX,
    tooltipX,
    chapterLabel,
    targetTime,
    previewThumbnailUrl,
    timeRangeRef,
    onMarkerClick,
    isMobile,
    duration,
    ...pointerHandlers
}: PlayerTimeRangeProps) {
    const hasMarkers = showChapterMarkers && !isMobile
    return (
        <div
            ref={timeRangeRef}
            role="slider"
            tabIndex={0}
            aria-label="Video playback time"
            aria-orientation="horizontal"
            aria-valuemin={0}
            aria-valuenow={progressPercentage}
            aria-valuetext={`${Math.round(progressPercentage)}%`}
            data-vc-element="time-range"
            data-vc-seeking-target-state={seeking}
            className="relative flex h-8 w-full cursor-pointer touch-none select-none rounded-sm contain-[layout] focus-ring"
            {...pointerHandlers}
        >
            {chapters.map((chapter, index) => {
                const hasMarker = hasMarkers && index < chapters.length - 1
                return (
                    <PlayerTimeRangeSegment
                        // biome-ignore lint/suspicious/noArrayIndexKey: a segment is its place on the timeline
                        key={index}
                        chapter={chapter}
                        index={index}
                        progressShift={fillShift(progressPercentage, chapter, duration)}
                        targetShift={fillShift(seekingTargetProgress, chapter, duration)}
                        bufferShift={fillShift(bufferedPercentage, chapter, duration)}
                        isFocused={isUnderPointer(seekingTargetProgress, chapter)}
                        hasSeekingTarget={seekingTargetProgress !== 0}
                        isHighlighted={highlightChapters && skipChapters.includes(chapter)}
                        onMarkerClick={hasMarker ? onMarkerClick : undefined}
                    />
                )
            })}
            {showThumbnail && (
                <div
                    data-vc-element="preview-thumbnail"
                    className="pointer-events-none absolute bottom-full left-0 aspect-video overflow-hidden rounded-lg border border-white/50 bg-black shadow-float contain-[layout_paint]"
                    style={{ width: previewWidth, transform: thumbnailPlace(previewX, isMobile) }}
                >
                    {previewThumbnailUrl && (
                        <TovImage
                            data-vc-element="preview-thumbnail-image"
                            src={previewThumbnailUrl}
                            alt="Preview"
                            fill
                            sizes={`${previewWidth}px`}
                            decoding="async"
                            className="object-cover"
                        />
                    )}
                </div>
            )}
            {showPreview && (
                <div
                    data-vc-element="preview-tooltip"
                    className="pointer-events-none absolute bottom-full left-0 mb-3 flex flex-col items-center rounded-md bg-black/85 px-2.5 py-1 text-center font-semibold text-sm tabular-nums"
                    style={{ transform: `translateX(calc(${tooltipX}px - 50%))` }}
                >
                    {chapterLabel && (
                        <p
                            data-vc-element="preview-tooltip-chapter"
                            className="max-w-52 truncate font-medium text-white/70 text-xs"
                        >
                            {chapterLabel}
                        </p>
                    )}
                    <p data-vc-element="preview-tooltip-time">{formatPlaybackTime(targetTime)}</p>
                    <div
                        data-vc-element="preview-tooltip-arrow"
                        className="absolute top-full size-0 border-x-4 border-x-transparent border-t-4 border-t-black/85"
                    />
                </div>
            )}
        </div>
    )
}

/** High enough for the time to stand beneath it. */
function thumbnailPlace(x: number, isMobile: boolean): string {
    return `translate(calc(${x}px - 50%), min(${isMobile ? -64 : -54}%, -60px))`
}
