import { useAtom, useAtomValue } from "jotai"
import { type PointerEventHandler, type Ref, useMemo } from "react"
import { mediaCorePreferenceAtom } from "@/core/state/media-core-preferences"
import { videoCoreChapterMarkersAtom, videoCoreHighlightOpEdChaptersAtom } from "@/core/state/video-core-settings"
import {
    videoCoreBufferedEndAtom,
    videoCoreCurrentTimeAtom,
    videoCoreDurationAtom,
    videoCoreIsMobileAtom,
    videoCoreMiniPlayerAtom,
    videoCoreSwipeSeekTimeAtom,
    videoCoreSwipingAtom,
    videoCoreTimeRangeElementAtom,
} from "@/core/state/video-core-ui"
import { TovImage } from "@/ui/media/tov-image"
import { filterSkippableChapters } from "../../logic/chapter-labels"
import type { ChapterCue } from "../../logic/chapters"
import { formatPlaybackTime, isKnownDuration } from "../../logic/playback-time"
import { buildTimeline, findChapterAt, placeOverTimeline, toPercentage } from "../../logic/timeline"
import { fillShift, isUnderPointer, type TimeRangeChapter } from "../../logic/timeline-fill"
import { previewManagerAtom } from "../../state/player-managers"
import { PlayerTimeRangeSegment } from "./time-range-segment"
import { useChapterSkipping } from "./use-chapter-skipping"
import { useElementWidth } from "./use-element-width"
import { useSeekThumbnail } from "./use-seek-thumbnail"
import { useTimelineSeeking } from "./use-timeline-seeking"

type Handler = PointerEventHandler<HTMLDivElement>

export interface PlayerTimeRangeProps {
    seeking: boolean
    progressPercentage: number
    bufferedPercentage: number
    /**
     * Position of the pointer in percent of the timeline's width. 0 unless the user hovers over the timeline or
     * seeks by dragging.
     */
    seekingTargetProgress: number
    chapters: TimeRangeChapter[]
    showChapterMarkers: boolean
    highlightChapters?: boolean
    /** The items of `chapters` that can be skipped. */
    skipChapters?: TimeRangeChapter[]
    /** Whether to show the time at the pointer. */
    showPreview: boolean
    showThumbnail: boolean
    previewWidth: number
    /** Center of the thumbnail, in pixels from the timeline's left edge. */
    previewX: number
    /** Position of the tooltip's arrow, in pixels from the timeline's left edge. */
    tooltipX: number
    chapterLabel?: string | null
    /** Seconds. */
    targetTime: number
    previewThumbnailUrl?: string | null
    timeRangeRef?: Ref<HTMLDivElement>
    onPointerDown?: Handler
    onPointerMove?: Handler
    onPointerLeave?: Handler
    onLostPointerCapture?: Handler
    /** Receives the chapter's end in seconds. Pass a stable function, otherwise all segments re-render each time. */
    onMarkerClick: (time: number) => void
    isMobile: boolean
    duration: number
}

const NO_CHAPTERS: TimeRangeChapter[] = []

/** Only renders the timeline. The caller provides all values and handles all events. */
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
            className="@container relative flex h-8 w-full cursor-pointer touch-none select-none rounded-sm contain-[layout] focus-ring"
            {...pointerHandlers}
        >
            {chapters.map((chapter, index) => {
                const hasMarker = hasMarkers && index < chapters.length - 1
                return (
                    <PlayerTimeRangeSegment
                        // biome-ignore lint/suspicious/noArrayIndexKey: a segment is identified by its position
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
                    className="pointer-events-none absolute bottom-full left-0 mb-3 rounded-md bg-black/85 px-2.5 py-1 text-center font-semibold text-sm tabular-nums"
                    // Keep the tooltip within the timeline. Near the ends, only its arrow follows the pointer.
                    style={{ transform: `translateX(clamp(0px, ${tooltipX}px - 50%, 100cqw - 100%))` }}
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
                </div>
            )}
            {showPreview && (
                <div
                    data-vc-element="preview-tooltip-arrow"
                    className="pointer-events-none absolute bottom-full left-0 mb-2 size-0 border-x-4 border-x-transparent border-t-4 border-t-black/85"
                    style={{ transform: `translateX(calc(${tooltipX}px - 50%))` }}
                />
            )}
        </div>
    )
}

/** Returns the thumbnail's CSS transform, which leaves room for the time below the thumbnail. */
function thumbnailPlace(x: number, isMobile: boolean): string {
    return `translate(calc(${x}px - 50%), min(${isMobile ? -64 : -54}%, -60px))`
}

const PREVIEW_WIDTH = 200
const MOBILE_PREVIEW_WIDTH = 140
/**
 * Width in pixels reserved for the tooltip's arrow. Larger than the arrow, to keep the arrow away from the ends of the
 * timeline.
 */
const TOOLTIP_ARROW_SPACE = 16

interface PlayerTimelineProps {
    chapters: TimeRangeChapter[]
    /** The items of `chapters` that can be skipped. */
    skipChapters: TimeRangeChapter[]
}

/** The timeline that VideoCore and MpvCore share, with chapters and thumbnails. */
export function PlayerTimeline({ chapters, skipChapters }: PlayerTimelineProps) {
    const duration = useAtomValue(videoCoreDurationAtom)
    const currentTime = useAtomValue(videoCoreCurrentTimeAtom)
    const isMobile = useAtomValue(videoCoreIsMobileAtom)
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    const hasPreviews = useAtomValue(previewManagerAtom) !== null
    const swipeTime = useSwipeTime()
    const { isSeeking, hoverPercentage, draggedPercentage, handlers } = useTimelineSeeking()

    const isTargeting = isSeeking || swipeTime !== null || hoverPercentage > 0
    const targetPercentage = swipeTime === null ? hoverPercentage : toPercentage(swipeTime, duration)
    const targetTime = isKnownDuration(duration) ? (duration * targetPercentage) / 100 : 0
    const showsTarget = !isMiniPlayer && hasPreviews && isTargeting
    const thumbnail = useSeekThumbnail(showsTarget ? targetTime : undefined)

    const [element, setElement] = useAtom(videoCoreTimeRangeElementAtom)
    const width = useElementWidth(element)
    const previewWidth = isMobile ? MOBILE_PREVIEW_WIDTH : PREVIEW_WIDTH

    return (
        <PlayerTimeRange
            {...handlers}
            timeRangeRef={setElement}
            seeking={isSeeking}
            duration={duration}
            progressPercentage={isSeeking ? draggedPercentage : toPercentage(swipeTime ?? currentTime, duration)}
            bufferedPercentage={toPercentage(useAtomValue(videoCoreBufferedEndAtom), duration)}
            seekingTargetProgress={hoverPercentage}
            chapters={chapters}
            skipChapters={skipChapters}
            showChapterMarkers={useAtomValue(videoCoreChapterMarkersAtom)}
            highlightChapters={useAtomValue(videoCoreHighlightOpEdChaptersAtom)}
            showPreview={showsTarget}
            showThumbnail={thumbnail.isExpected}
            previewWidth={previewWidth}
            previewX={placeOverTimeline(targetPercentage, width, previewWidth)}
            tooltipX={placeOverTimeline(targetPercentage, width, TOOLTIP_ARROW_SPACE)}
            chapterLabel={findChapterAt(chapters, targetPercentage)?.label}
            targetTime={targetTime}
            previewThumbnailUrl={thumbnail.picture}
            isMobile={isMobile}
        />
    )
}

/** Returns the time that the current swipe over the video would seek to, or null if there is no swipe. */
function useSwipeTime(): number | null {
    const time = useAtomValue(videoCoreSwipeSeekTimeAtom)
    return useAtomValue(videoCoreSwipingAtom) ? time : null
}

const skipPatternsAtom = mediaCorePreferenceAtom("skipPatterns")

/** VideoCore's timeline. Also skips chapters such as openings and endings, automatically or with a button. */
export function VideoCoreTimeRange({ chapterCues }: { chapterCues: ChapterCue[] }) {
    const duration = useAtomValue(videoCoreDurationAtom)
    const skipPatterns = useAtomValue(skipPatternsAtom)
    const chapters = useMemo(() => buildTimeline(chapterCues, duration), [chapterCues, duration])
    const skipChapters = useMemo(() => filterSkippableChapters(chapters, skipPatterns), [chapters, skipPatterns])
    useChapterSkipping(skipChapters)
    return <PlayerTimeline chapters={chapters} skipChapters={skipChapters} />
}
