import type { SkipData, SkipInterval } from "@/core/records/playback-info"

/** Times are in seconds. */
export interface PlayerChapter {
    uid?: number
    start: number
    end: number
    text: string
}

/** A section of the timeline. Gaps between chapters have an empty `text`. */
export interface ChapterCue {
    startTime: number
    endTime: number
    text: string
}

type ReceivedChapter = { [Member in keyof PlayerChapter]?: PlayerChapter[Member] | null }

/** An opening that starts within this many seconds is extended to the start of the video. */
const NEGLIGIBLE_PROLOGUE = 5
/** Longest part after the ending, in seconds, that is labeled "Preview". A longer part is also labeled "Ending". */
const LONGEST_PREVIEW = 30
const NEGLIGIBLE_REST = 5
const SMALLEST_GAP = 0.000001
/** In seconds. Files store times less precisely than browsers, so their last chapter can end after the video. */
const ROUNDING_ERROR = 0.5

/** Replaces invalid intervals with null. To be valid, an ending must start after the opening ends. */
export function sanitizeSkipData(skipData: SkipData | null | undefined): {
    op: SkipInterval | null
    ed: SkipInterval | null
} {
    const op = keepValid(skipData?.op)
    const ed = keepValid(skipData?.ed)
    const isMixedUp = op && ed && readInterval(ed).start <= readInterval(op).end
    return { op, ed: isMixedUp ? null : ed }
}

function keepValid(skip: SkipInterval | null | undefined): SkipInterval | null {
    const { startTime, endTime } = skip?.interval ?? {}
    return skip && isTime(startTime) && isTime(endTime) && endTime > startTime ? skip : null
}

function isTime(time: unknown): time is number {
    return typeof time === "number" && Number.isFinite(time) && time >= 0
}

function readInterval({ interval }: SkipInterval): { start: number; end: number } {
    return { start: interval?.startTime ?? 0, end: interval?.endTime ?? 0 }
}

/** Derives a video's chapters from its opening and, if known, its ending. Empty if the opening isn't known. */
export function buildChaptersFromSkipData(
    skipData: SkipData | null | undefined,
    duration: number,
    format?: string | null,
): PlayerChapter[] {
    const { op, ed } = sanitizeSkipData(skipData)
    if (!op || !(duration > 0)) return []
    const clamp = (time: number) => Math.min(Math.max(time, 0), duration)
    const { start, end } = readInterval(op)
    const opening = { start: start <= NEGLIGIBLE_PROLOGUE ? 0 : clamp(start), end: clamp(end) }
    if (opening.end <= opening.start) return []

    const ending = ed && { start: clamp(readInterval(ed).start), end: clamp(readInterval(ed).end) }
    const main = { start: opening.end, end: ending?.start ?? duration }
    const rest = ending && duration - ending.end
    const chapters: (PlayerChapter | false | null)[] = [
        opening.start > 0 && { uid: 90, start: 0, end: opening.start, text: "Prologue" },
        { uid: 91, ...opening, text: "Opening" },
        main.end > main.start && { uid: 93, ...main, text: format === "MOVIE" ? "Movie" : "Episode" },
        ending && ending.end > ending.start && { uid: 92, ...ending, text: "Ending" },
        ending &&
            rest !== null &&
            rest > NEGLIGIBLE_REST && {
                uid: 94,
                start: ending.end,
                end: duration,
                text: rest > LONGEST_PREVIEW ? "Ending" : "Preview",
            },
    ]
    return chapters.filter((chapter) => !!chapter).sort((a, b) => a.start - b.start)
}

/**
 * Returns the chapters in order, with cues that fill the gaps before and between them. Chapters that end clearly after
 * the video are left out.
 */
export function buildChapterCues(chapters: ReceivedChapter[] | null | undefined, duration: number): ChapterCue[] {
    if (!chapters?.length || !duration) return []
    const trim = (time: number) => (time < duration + ROUNDING_ERROR ? Math.min(time, duration) : time)
    const cues = chapters
        .map(({ start, end, text }, index) => ({
            startTime: start ?? 0,
            endTime: trim(end || chapters[index + 1]?.start || duration),
            text: text ?? "",
        }))
        .sort((a, b) => a.startTime - b.startTime)

    let reached = 0
    const withGaps = cues.flatMap(({ startTime, endTime, text }) => {
        const gap = { startTime: reached, endTime: startTime, text: "" }
        const cue = { startTime, endTime: Math.max(endTime, startTime), text }
        reached = cue.endTime
        return gap.endTime - gap.startTime > SMALLEST_GAP ? [gap, cue] : [cue]
    })
    return withGaps.filter((cue) => cue.startTime <= duration && cue.endTime <= duration)
}
