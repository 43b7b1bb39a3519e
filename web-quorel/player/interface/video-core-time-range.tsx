import { useAtom, useAtomValue } from "jotai"
import { useMemo } from "react"
import { mediaCorePreferencesAtom } from "@/core/state/media-core-preferences"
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
import { filterSkippableChapters } from "../logic/chapter-labels"
import type { ChapterCue } from "../logic/chapters"
import { isKnownDuration } from "../logic/playback-time"
import { buildTimeline, findChapterAt, placeOverTimeline, toPercentage } from "../logic/timeline"
import { previewManagerAtom } from "../state/player-managers"
import { useChapterSkipping } from "./use-chapter-skipping"
import { useElementWidth } from "./use-element-width"
import { useSeekThumbnail } from "./use-seek-thumbnail"
import { useTimelineSeeking } from "./use-timeline-seeking"

const PREVIEW_WIDTH = 200
const MOBILE_PREVIEW_WIDTH = 140
/** Keeps the arrow of the time off the timeline's ends. */
const TOOLTIP_WIDTH = 16

/** The player's timeline: it seeks, shows what is where, and skips openings and endings. */
export function VideoCoreTimeRange({ chapterCues }: { chapterCues: ChapterCue[] }) {
    const duration = useAtomValue(videoCoreDurationAtom)
    const currentTime = useAtomValue(videoCoreCurrentTimeAtom)
    const isMobile = useAtomValue(videoCoreIsMobileAtom)
    const isMiniPlayer = useAtomValue(videoCoreMiniPlayerAtom)
    const hasPreviews = useAtomValue(previewManagerAtom) !== null
    const { skipPatterns } = useAtomValue(mediaCorePreferencesAtom)
    const swipeTime = useSwipeTime()
    const { isSeeking, hoverPercentage, draggedPercentage, handlers } = useTimelineSeeking()

    const chapters = useMemo(() => buildTimeline(chapterCues, duration), [chapterCues, duration])
    const skipChapters = useMemo(() => filterSkippableChapters(chapters, skipPatterns), [chapters, skipPatterns])
    useChapterSkipping(skipChapters)

    const isTargeting = isSeeking || swipeTime !== null || hoverPercentage > 0
    const targetPercentage = swipeTime === null ? hoverPercentage : toPercentage(swipeTime, duration)
    const targetTime = isKnownDuration(duration) ? (duration * targetPercentage) / 100 : 0
    const showsTarget = !isMiniPlayer && hasPreviews && isTargeting
    const previewThumbnailUrl = useSeekThumbnail(showsTarget ? targetTime : undefined)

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
            showThumbnail={showsTarget}
            previewWidth={previewWidth}
            previewX={placeOverTimeline(targetPercentage, width, previewWidth)}
            tooltipX={placeOverTimeline(targetPercentage, width, TOOLTIP_WIDTH)}
            chapterLabel={findChapterAt(chapters, targetPercentage)?.label}
            targetTime={targetTime}
            previewThumbnailUrl={previewThumbnailUrl}
            isMobile={isMobile}
        />
    )
}

/** Where a finger on the picture would seek to; null while none does. */
function useSwipeTime(): number | null {
    const time = useAtomValue(videoCoreSwipeSeekTimeAtom)
    return useAtomValue(videoCoreSwipingAtom) ? time : null
}
