import { useSetAtom, useStore } from "jotai"
import { useRef } from "react"
import { videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { findNextChapter, findPreviousChapter } from "../../logic/chapter-steps"
import type { ChapterCue } from "../../logic/chapters"
import { showOverlayFeedbackAtom } from "../../state/overlay-feedback"
import { type PlayerAction, videoCoreActionAtom } from "../../state/player-actions"

export interface KnownChapters {
    chapterCues: ChapterCue[]
    /** This time and the next three are in seconds. */
    introStartTime?: number | null
    introEndTime?: number | null
    endingStartTime?: number | null
    endingEndTime?: number | null
}

/** Minimum time in ms between two calls of `leap`. Otherwise, holding the key would seek too fast. */
const STEP_PERIOD = 100

/** Returns the functions that keyboard shortcuts use to seek. */
export function useSeekKeys({ chapterCues, ...skipTimes }: KnownChapters) {
    const player = useStore()
    const act = useSetAtom(videoCoreActionAtom)
    const showFeedback = useSetAtom(showOverlayFeedbackAtom)
    const steppedAt = useRef(Number.NEGATIVE_INFINITY)

    const move = (action: PlayerAction) => {
        const video = player.get(videoCoreVideoElementAtom)
        const wasPlaying = video !== null && !video.paused
        video?.pause()
        const isDone = act(action)
        if (wasPlaying) video.play().catch(() => {})
        return isDone
    }
    const step = (time: number) => move({ type: "seek", payload: { time, flashTime: true } })
    const jump = (time: number, message?: string) => {
        const isDone = move({ type: "seekTo", payload: { time, flashTime: true } })
        if (isDone && message) showFeedback({ message })
    }

    const findSkippable = (time: number) => {
        const { introStartTime, introEndTime, endingStartTime, endingEndTime } = skipTimes
        const isIn = (start?: number | null, end?: number | null) => !!start && !!end && start <= time && time < end
        if (isIn(introStartTime, introEndTime)) return { end: introEndTime ?? 0, name: "Opening" }
        if (isIn(endingStartTime, endingEndTime)) return { end: endingEndTime ?? 0, name: "Ending" }
    }

    /**
     * Seeks forward or, if `seconds` is negative, backward. Seeking forward during an opening or ending skips the rest
     * of it, except for an opening that starts at 0:00.
     */
    const leap = (seconds: number) => {
        if (performance.now() - steppedAt.current < STEP_PERIOD) return
        steppedAt.current = performance.now()
        const video = player.get(videoCoreVideoElementAtom)
        const skippable = seconds > 0 ? findSkippable(video?.currentTime ?? 0) : undefined
        if (skippable) jump(skippable.end, `Skipped ${skippable.name}`)
        else step(seconds)
    }

    const goToChapter = (find: typeof findNextChapter) => {
        const cues = chapterCues.toSorted((a, b) => a.startTime - b.startTime)
        const chapter = find(cues, player.get(videoCoreVideoElementAtom)?.currentTime ?? 0)
        if (chapter) jump(chapter.time, chapter.message)
    }

    return {
        step,
        jump,
        leap,
        goToNextChapter: () => goToChapter(findNextChapter),
        goToPreviousChapter: () => goToChapter(findPreviousChapter),
    }
}
