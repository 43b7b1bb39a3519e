import { useAtom, useAtomValue } from "jotai"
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
import { PlayerTimeRange } from "../controls/player-time-range"
import { isKnownDuration } from "../logic/playback-time"
import { findChapterAt, placeOverTimeline, toPercentage } from "../logic/timeline"
import type { TimeRangeChapter } from "../logic/timeline-fill"
import { previewManagerAtom } from "../state/player-managers"
import { useElementWidth } from "./use-element-width"
import { useSeekThumbnail } from "./use-seek-thumbnail"
import { useTimelineSeeking } from "./use-timeline-seeking"

const PREVIEW_WIDTH = 200
const MOBILE_PREVIEW_WIDTH = 140
/** Keeps the arrow of the time off the timeline's ends. */
const TOOLTIP_WIDTH = 16

interface PlayerTimelineProps {
    chapters: TimeRangeChapter[]
    /** Those that the user wants to pass over. */
    skipChapters: TimeRangeChapter[]
}

/** A player's timeline: it seeks, and shows what is where. */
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
            showThumbnail={thumbnail.hasPlace}
            previewWidth={previewWidth}
            previewX={placeOverTimeline(targetPercentage, width, previewWidth)}
            tooltipX={placeOverTimeline(targetPercentage, width, TOOLTIP_WIDTH)}
            chapterLabel={findChapterAt(chapters, targetPercentage)?.label}
            targetTime={targetTime}
            previewThumbnailUrl={thumbnail.picture}
            isMobile={isMobile}
        />
    )
}

/** Where a finger on the picture would seek to; null while none does. */
function useSwipeTime(): number | null {
    const time = useAtomValue(videoCoreSwipeSeekTimeAtom)
    return useAtomValue(videoCoreSwipingAtom) ? time : null
}
