import type { ChapterCue } from "./chapters"

export interface ChapterStep {
    time: number
    /** Message for the user, such as "Chapter: Opening". */
    message: string
}

/** When looking for the next chapter, one that starts within this many seconds counts as already reached. */
const REACHED = 1

/** Returns the start of the next chapter. After the start of the last chapter, returns that chapter's end. */
export function findNextChapter(cues: ChapterCue[], time: number): ChapterStep | undefined {
    const index = cues.findIndex(({ startTime }) => startTime > time + REACHED)
    const cue = cues[index]
    if (cue) return { time: cue.startTime, message: nameChapter(cue, index) }
    const end = cues.at(-1)?.endTime
    return end ? { time: end, message: "End of chapters" } : undefined
}

/** Returns the start of the previous chapter, or the start of the video if there is no previous chapter. */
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
