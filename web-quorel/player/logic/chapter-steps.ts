import type { ChapterCue } from "./chapters"

export interface ChapterStep {
    time: number
    /** What to tell the user. */
    message: string
}

/** Seconds; a chapter that is about to begin has been reached. */
const REACHED = 1

/** The way to the next chapter, or to the end of the last. */
export function findNextChapter(cues: ChapterCue[], time: number): ChapterStep | undefined {
    const index = cues.findIndex(({ startTime }) => startTime > time + REACHED)
    const cue = cues[index]
    if (cue) return { time: cue.startTime, message: nameChapter(cue, index) }
    const end = cues.at(-1)?.endTime
    return end ? { time: end, message: "End of chapters" } : undefined
}

/** The way to the chapter before, or to the beginning of the first. */
export function findPreviousChapter(cues: ChapterCue[], time: number): ChapterStep | undefined {
    const [first] = cues
    if (!first) return undefined
    const present = cues.findLastIndex(({ startTime }) => startTime <= time)
    if (present === -1) return { time: 0, message: "Beginning" }
    const cue = cues[present - 1]
    return cue
        ? { time: cue.startTime, message: nameChapter(cue, present - 1) }
        : { time: 0, message: nameChapter(first, 0) }
}

function nameChapter({ text }: ChapterCue, index: number): string {
    return text ? `Chapter: ${text}` : `Chapter ${index + 1}`
}
