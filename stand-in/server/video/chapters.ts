import type { MediaFormat } from "@/core/records/anime-media"
import type { Chapter } from "./episode-file"

const OPENING = { start: 84, end: 174 }
/** Seconds before the end of the episode. */
const ENDING = { start: 130, end: 40 }

/** Returns the times of the opening and the ending, in seconds. */
export const skipTimesOf = (duration: number) => ({
    op: OPENING,
    ed: { start: duration - ENDING.start, end: duration - ENDING.end },
})

export function chaptersOf(duration: number, format: MediaFormat | null | undefined): Chapter[] {
    if (format === "MOVIE") {
        const length = duration / 6
        return Array.from({ length: 6 }, (_, index) => ({
            start: index * length,
            end: (index + 1) * length,
            text: `Part ${index + 1}`,
        }))
    }
    const { op, ed } = skipTimesOf(duration)
    return [
        { start: 0, end: op.start, text: "Prologue" },
        { ...op, text: "Opening" },
        { start: op.end, end: ed.start, text: "Episode" },
        { ...ed, text: "Ending" },
        { start: ed.end, end: duration, text: "Preview" },
    ]
}
