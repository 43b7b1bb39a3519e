import type { SkipData, SkipInterval } from "@/core/records/playback-info"
import { filterSkippableChapters, findOpeningAndEndingChapters } from "@/player/logic/chapter-labels"
import type { ChapterCue } from "@/player/logic/chapters"
import { toFiniteOrNull } from "../engine/mpv-values"

export interface EngineChapter {
    /** Start time in seconds. */
    time: number
    title: string
}

export interface SkippableChapter {
    label: string
    /** `start` and `end` are in seconds. */
    start: number
    end: number
}

/** Duration in seconds that a video must exceed to get chapter cues. */
const SHORTEST_VIDEO = 1

/** Returns the chapters from mpv's `chapter-list` property, sorted by time. */
export function normalizeChapterList(list: unknown): EngineChapter[] {
    if (!Array.isArray(list)) return []
    return list
        .flatMap((chapter: { time?: unknown; title?: unknown } | null) => {
            const time = toFiniteOrNull(
                typeof chapter?.time === "string" ? Number.parseFloat(chapter.time) : chapter?.time,
            )
            const title = typeof chapter?.title === "string" ? chapter.title : ""
            // If the timestamp of a file's first frame is above 0, the first chapter can start slightly before 0.
            return time === null ? [] : { time: Math.max(time, 0), title }
        })
        .sort((a, b) => a.time - b.time)
}

/** Fills the gaps between cues with cues that have no text. The result covers the whole duration without overlaps. */
export function fillChapterGaps(cues: ChapterCue[], duration: number): ChapterCue[] {
    const filled: ChapterCue[] = []
    let reached = 0
    const fillTo = (time: number) => {
        if (time > reached) filled.push({ startTime: reached, endTime: time, text: "" })
    }
    for (const cue of cues.toSorted((a, b) => a.startTime - b.startTime)) {
        const startTime = Math.min(Math.max(cue.startTime, reached), duration)
        const endTime = Math.min(Math.max(cue.endTime, startTime), duration)
        if (endTime === startTime) continue
        fillTo(startTime)
        filled.push({ ...cue, startTime, endTime })
        reached = endTime
    }
    fillTo(duration)
    return filled
}

/** Returns cues for the video's own chapters or, if it has none, for its known opening and ending. */
export function buildVideoCues(chapters: EngineChapter[], skipData: SkipData | null, duration: number): ChapterCue[] {
    if (duration <= SHORTEST_VIDEO) return []
    const own = chapters
        .map(({ time, title }, index) => ({
            startTime: time,
            endTime: Math.min(chapters[index + 1]?.time ?? duration, duration),
            text: title,
        }))
        .filter(({ startTime, endTime }) => endTime > startTime)
    if (own.length > 0) return fillChapterGaps(own, duration)

    const known = listKnownParts(skipData)
        .filter(({ start, end }) => start >= 0 && end > start && start <= duration)
        .map(({ label, start, end }) => ({ startTime: start, endTime: end, text: label }))
    return known.length > 0 ? fillChapterGaps(known, duration) : []
}

/** Returns the opening, the ending and the chapters that match the user's patterns. */
export function listSkippableChapters(
    cues: ChapterCue[],
    skipData: SkipData | null,
    skipPatterns: string,
): SkippableChapter[] {
    const chapters = cues.map(({ text, startTime, endTime }) => ({ label: text, start: startTime, end: endTime }))
    const { opening, ending } = findOpeningAndEndingChapters(chapters, { guardIntro: false })
    const missing = listKnownParts(skipData).filter(({ label }) => (label === "Opening" ? !opening : !ending))
    return filterSkippableChapters([...chapters, ...missing], skipPatterns, { guardIntro: false })
}

function listKnownParts(skipData: SkipData | null): SkippableChapter[] {
    const part = (label: string, skip: SkipInterval | null | undefined) => {
        const { startTime, endTime } = skip?.interval ?? {}
        return startTime == null || endTime == null ? [] : [{ label, start: startTime, end: endTime }]
    }
    return [...part("Opening", skipData?.op), ...part("Ending", skipData?.ed)]
}
