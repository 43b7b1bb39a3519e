import type { SkipData, SkipInterval } from "@/core/records/playback-info"
import { filterSkippableChapters, findOpeningAndEndingChapters } from "@/player/logic/chapter-labels"
import type { ChapterCue } from "@/player/logic/chapters"
import { toFiniteOrNull } from "../engine/mpv-values"

export interface EngineChapter {
    /** Seconds. */
    time: number
    title: string
}

/** A part of the film that can be passed over. */
export interface SkippableChapter {
    label: string
    /** Seconds. */
    start: number
    end: number
}

/** A film of a second has no parts. */
const SHORTEST_FILM = 1

/** What the engine's `chapter-list` holds, in order. */
export function normalizeChapterList(list: unknown): EngineChapter[] {
    if (!Array.isArray(list)) return []
    return list
        .flatMap((chapter: { time?: unknown; title?: unknown } | null) => {
            const time = toFiniteOrNull(
                typeof chapter?.time === "string" ? Number.parseFloat(chapter.time) : chapter?.time,
            )
            const title = typeof chapter?.title === "string" ? chapter.title : ""
            // Files whose pictures start late have a first chapter just before 0.
            return time === null ? [] : { time: Math.max(time, 0), title }
        })
        .sort((a, b) => a.time - b.time)
}

/** Puts cues without a text where there are none. The result covers the whole duration, and nothing twice. */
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

/** The film's parts: its own chapters, else those that its known opening and ending make. */
export function buildFilmCues(chapters: EngineChapter[], skipData: SkipData | null, duration: number): ChapterCue[] {
    if (duration <= SHORTEST_FILM) return []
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

/** The parts that the user wants to pass over. */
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
