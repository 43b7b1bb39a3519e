import { useAtomValue, useSetAtom } from "jotai"
import { useEffect } from "react"
import { videoCoreAutoSkipAtom } from "@/core/state/video-core-settings"
import {
    videoCoreAutoSkipSuppressedAtom,
    videoCoreCurrentTimeAtom,
    videoCoreDurationAtom,
    videoCoreSkipTargetAtom,
} from "@/core/state/video-core-ui"
import { useWatchPartySession } from "@/playback/covena/covena-state"
import { getChapterDisplayName } from "../../logic/chapter-labels"
import { findSkippedChapter } from "../../logic/timeline"
import type { TimeRangeChapter } from "../../logic/timeline-fill"
import { showOverlayFeedbackAtom } from "../../state/overlay-feedback"
import { videoCoreActionAtom } from "../../state/player-actions"

/**
 * Skips the given chapters automatically if that's enabled. Otherwise, `SkipChapterButton` offers to skip them. Does
 * nothing for guests in a watch party, because they can't seek.
 */
export function useChapterSkipping(skippable: TimeRangeChapter[]): void {
    const duration = useAtomValue(videoCoreDurationAtom)
    const { isPeer } = useWatchPartySession()
    const chapter = findSkippedChapter(skippable, useAtomValue(videoCoreCurrentTimeAtom), duration)
    const isSuppressed = useAtomValue(videoCoreAutoSkipSuppressedAtom) !== null
    const isAutomatic = useAtomValue(videoCoreAutoSkipAtom) && !isSuppressed
    const setSkipTarget = useSetAtom(videoCoreSkipTargetAtom)
    const act = useSetAtom(videoCoreActionAtom)
    const showFeedback = useSetAtom(showOverlayFeedbackAtom)

    useEffect(() => {
        if (!chapter || isPeer) {
            setSkipTarget(null)
            return
        }
        const { start, end } = chapter
        const label = getChapterDisplayName(chapter.label)
        if (!isAutomatic) {
            setSkipTarget({ start, end, label, side: start < duration / 2 ? "left" : "right" })
            return
        }
        setSkipTarget(null)
        if (act({ type: "seekTo", payload: { time: end } })) {
            showFeedback({ message: `Skipped ${label}`, duration: 1000 })
        }
    }, [chapter, duration, isPeer, isAutomatic, setSkipTarget, act, showFeedback])
}
