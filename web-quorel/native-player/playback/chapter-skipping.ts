import { noteWatchedEpisode } from "@/core/api/after-playback"
import { mpvCoreDurationAtom, mpvCorePausedAtom, mpvCorePositionAtom } from "@/core/state/mpv-core"
import { mpvCoreAutoSkipAtom } from "@/core/state/mpv-core-settings"
import { videoCoreSkipTargetAtom } from "@/core/state/video-core-ui"
import { isFollowingHostAtom } from "@/playback/covena/covena-state"
import { getChapterDisplayName } from "@/player/logic/chapter-labels"
import type { SkippableChapter } from "./engine-chapters"
import type { NativePlayback } from "./native-playback"
import { skippableChaptersAtom } from "./playback-values"
import type { PlayingVideo } from "./playing-video"
import type { Store } from "./watch-atoms"

/** Fraction of the duration after which an episode counts as watched. */
const COMPLETED = 0.8

/** Longest step between two reported positions during normal playback, in seconds. */
const LONGEST_STEP = 30

/** Smallest step forward that updates the timeline during playback, in seconds. */
const SHOWN_STEP = 0.2

/**
 * Updates the position, skips chapters or offers to skip them, and marks the episode as watched once `COMPLETED` is
 * reached.
 */
export function followPosition(playback: NativePlayback, position: number): void {
    const { video, store } = playback
    // While a video loads or seeks, the engine may still report an old position.
    if (!video?.isSettled || video.seeks > 0) return
    const step = position - video.reported
    video.reported = position
    const isLeap = step > LONGEST_STEP
    // Ignore forward jumps that no seek requested. In an interrupted stream, the engine can report the end of the video
    // as its position.
    if (isLeap && !video.hasSought(position)) return
    video.position = position
    if (isWorthShowing(store, position)) store.set(mpvCorePositionAtom, position)
    // Ignore skippable chapters while playback follows a watch party's host.
    const chapters = store.get(isFollowingHostAtom) ? [] : store.get(skippableChaptersAtom)
    const chapter = chapters.find(({ start, end }) => start <= position && position < end)
    if (store.get(mpvCoreAutoSkipAtom)) {
        store.set(videoCoreSkipTargetAtom, null)
        if (chapter && !isSkipped(video, chapter)) {
            video.skipped = chapter
            void playback.seekTo(chapter.end)
            playback.showMessage(`Skipped ${getChapterDisplayName(chapter.label)}`)
            return
        }
    } else {
        offerToSkip(store, chapter)
    }
    if (!chapter) video.skipped = undefined

    const duration = store.get(mpvCoreDurationAtom)
    // Seeking past `COMPLETED` doesn't count as watching until playback continues from there.
    if (video.isCompleted || isLeap || step <= 0 || duration <= 0 || position / duration < COMPLETED) return
    video.isCompleted = true
    noteWatchedEpisode()
    playback.sendEvent("completed", { ...playback.getStatus(), currentTime: position })
}

/** Whether to update the timeline. The engine reports every frame's position, which is too often to re-render. */
function isWorthShowing(store: Store, position: number): boolean {
    const passed = position - store.get(mpvCorePositionAtom)
    return store.get(mpvCorePausedAtom) || passed < 0 || passed >= SHOWN_STEP
}

/** Whether this chapter was just skipped. Late reports and inexact seeks can still yield positions inside it. */
function isSkipped({ skipped }: PlayingVideo, { start, end }: SkippableChapter): boolean {
    return skipped?.start === start && skipped.end === end
}

function offerToSkip(store: Store, chapter: SkippableChapter | undefined): void {
    if (!chapter) {
        store.set(videoCoreSkipTargetAtom, null)
        return
    }
    const { start, end } = chapter
    const label = getChapterDisplayName(chapter.label)
    const side = start < store.get(mpvCoreDurationAtom) / 2 ? "left" : "right"
    store.set(videoCoreSkipTargetAtom, (target) =>
        target?.end === end && target.label === label ? target : { start, end, label, side },
    )
}
