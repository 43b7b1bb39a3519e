import { noteWatchedEpisode } from "@/core/api/after-playback"
import { mpvCoreDurationAtom, mpvCorePausedAtom, mpvCorePositionAtom } from "@/core/state/mpv-core"
import { mpvCoreAutoSkipAtom } from "@/core/state/mpv-core-settings"
import { videoCoreSkipTargetAtom } from "@/core/state/video-core-ui"
import { isFollowingHostAtom } from "@/playback/covena/covena-state"
import { getChapterDisplayName } from "@/player/logic/chapter-labels"
import type { SkippableChapter } from "./engine-chapters"
import type { Film } from "./film"
import type { NativePlayback } from "./native-playback"
import { skippableChaptersAtom } from "./playback-values"
import type { Store } from "./watch-atoms"

/** From there on an episode counts as watched. */
const COMPLETED = 0.8

/** Seconds. Playing never moves a film by more at once. */
const LONGEST_STEP = 30

/** Seconds. */
const SHOWN_STEP = 0.2

/** Passes over what the user doesn't want to see, or offers to. */
export function followPosition(playback: NativePlayback, position: number): void {
    const { film, store } = playback
    // While a film loads or seeks, the engine still tells where it was.
    if (!film?.isSettled || film.seeks > 0) return
    const step = position - film.reported
    film.reported = position
    const isLeap = step > LONGEST_STEP
    // After a seek in a stream that has broken off, the engine claims to be at the end. A leap counts once it plays on.
    if (isLeap && !film.hasSought(position)) return
    film.position = position
    if (isWorthShowing(store, position)) store.set(mpvCorePositionAtom, position)
    // Who follows a watch party sees what the others see.
    const chapters = store.get(isFollowingHostAtom) ? [] : store.get(skippableChaptersAtom)
    const chapter = chapters.find(({ start, end }) => start <= position && position < end)
    if (store.get(mpvCoreAutoSkipAtom)) {
        store.set(videoCoreSkipTargetAtom, null)
        if (chapter && !isSkipped(film, chapter)) {
            film.skipped = chapter
            void playback.seekTo(chapter.end)
            playback.showMessage(`Skipped ${getChapterDisplayName(chapter.label)}`)
            return
        }
    } else {
        offerToSkip(store, chapter)
    }
    if (!chapter) film.skipped = undefined

    const duration = store.get(mpvCoreDurationAtom)
    // Whoever has only jumped there has watched nothing yet.
    if (film.isCompleted || isLeap || step <= 0 || duration <= 0 || position / duration < COMPLETED) return
    film.isCompleted = true
    noteWatchedEpisode()
    playback.sendEvent("completed", { ...playback.getStatus(), currentTime: position })
}

/** The engine tells of every picture. That often, the page would do nothing but move its timeline. */
function isWorthShowing(store: Store, position: number): boolean {
    const passed = position - store.get(mpvCorePositionAtom)
    return store.get(mpvCorePausedAtom) || passed < 0 || passed >= SHOWN_STEP
}

/** A seek can land just before the chapter's end, and positions from before the seek still arrive. */
function isSkipped({ skipped }: Film, { start, end }: SkippableChapter): boolean {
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
