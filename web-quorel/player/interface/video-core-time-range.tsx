/*
 * Turns chapter cues and the video's duration into a timeline, picks the chapters that match the
 * user's skip patterns, and hands both lists to the view.
 */
import { useAtomValue } from "jotai"
import { useMemo } from "react"
import { mediaCorePreferenceAtom } from "@/core/state/media-core-preferences"
import { videoCoreDurationAtom } from "@/core/state/video-core-ui"
import { filterSkippableChapters } from "../logic/chapter-labels"
import type { ChapterCue } from "../logic/chapters"
import { buildTimeline } from "../logic/timeline"
import { PlayerTimeline } from "./player-timeline"
import { useChapterSkipping } from "./use-chapter-skipping"

/**
 * Created outside the component, so that each render reads the same atom.
 */
const skipPatternsAtom = mediaCorePreferenceAtom("skipPatterns")

/** The film's timeline. On its way, openings and endings are passed over. */
export function VideoCoreTimeRange({ chapterCues }: { chapterCues: ChapterCue[] }) {
    const duration = useAtomValue(videoCoreDurationAtom)
    const skipPatterns = useAtomValue(skipPatternsAtom)
    // The result keeps its identity until the cues or the duration change, so the filter below
    // isn't run again on other renders. A caller that passes a new array each time defeats this.
    const chapters = useMemo(() => buildTimeline(chapterCues, duration), [chapterCues, duration])
    const skipChapters = useMemo(() => filterSkippableChapters(chapters, skipPatterns), [chapters, skipPatterns])
    useChapterSkipping(skipChapters)
    return <PlayerTimeline chapters={chapters} skipChapters={skipChapters} />
}
