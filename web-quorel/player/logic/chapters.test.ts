/*
 * Checks how chapters are derived from skip data or from a file's own chapters, and which invalid
 * times are dropped on the way.
 */
import { expect, test } from "vitest"
import { buildChapterCues, buildChaptersFromSkipData, sanitizeSkipData } from "./chapters"

const interval = (startTime: number, endTime: number) => ({ interval: { startTime, endTime } })
/**
 * Shortens a chapter to a string such as "Opening 85-175". The `uid` isn't compared.
 */
const describe = (chapters: { start: number; end: number; text: string }[]) =>
    chapters.map(({ start, end, text }) => `${text} ${start}-${end}`)

// The video lasts 1440 s. After an ending at 1390, the remaining 50 s exceed 30 and become a
// second "Ending"; after 1420, the remaining 20 s are a "Preview"; after 1436, 4 s are too short
// for a chapter. The opening at 3 is extended to 0. In the last row the opening is empty, so even
// the valid ending yields nothing.
test.each([
    [
        85,
        175,
        1300,
        1390,
        "TV",
        ["Prologue 0-85", "Opening 85-175", "Episode 175-1300", "Ending 1300-1390", "Ending 1390-1440"],
    ],
    [
        85,
        175,
        1300,
        1420,
        "TV",
        ["Prologue 0-85", "Opening 85-175", "Episode 175-1300", "Ending 1300-1420", "Preview 1420-1440"],
    ],
    [3, 93, 1300, 1436, "TV", ["Opening 0-93", "Episode 93-1300", "Ending 1300-1436"]],
    [0, 90, 0, 0, "MOVIE", ["Opening 0-90", "Movie 90-1440"]],
    [90, 90, 1300, 1390, "TV", []],
])(
    "builds chapters for an opening from %d to %d and an ending from %d to %d, in the format %s",
    (opStart, opEnd, edStart, edEnd, format, chapters) => {
        const skipData = { op: interval(opStart, opEnd), ed: interval(edStart, edEnd) }
        expect(describe(buildChaptersFromSkipData(skipData, 1440, format))).toEqual(chapters)
    },
)

test("drops invalid intervals and keeps the others", () => {
    const op = interval(85, 175)
    // This ending starts at 170, before the opening ends at 175, so the ending is the one given
    // up.
    expect(sanitizeSkipData({ op, ed: interval(170, 260) })).toEqual({ op, ed: null })
    expect(sanitizeSkipData({ op, ed: interval(1300, Number.NaN) })).toEqual({ op, ed: null })
    expect(sanitizeSkipData({ op: interval(-1, 90), ed: null })).toEqual({ op: null, ed: null })
})

test("fills the gaps between a file's chapters and drops chapters that end clearly after the video", () => {
    const chapters = [
        { start: 100, end: 1300, text: null },
        { start: 10, end: 100, text: "Opening" },
        { start: 1300, end: 1441, text: "too long" },
    ]
    // The chapters are sorted first. The end at 1441 is beyond the tolerance of 0.5 s, so it isn't
    // trimmed and the chapter is filtered out.
    expect(buildChapterCues(chapters, 1440)).toEqual([
        { startTime: 0, endTime: 10, text: "" },
        { startTime: 10, endTime: 100, text: "Opening" },
        { startTime: 100, endTime: 1300, text: "" },
    ])
    // An end of 0 counts as missing, like an absent one, and is replaced by the next chapter's
    // start. The excess of 0.04 s is trimmed to the duration.
    const open = [
        { start: 0, end: 0, text: "A" },
        { start: 700, text: "B" },
        { start: 1300, end: 1440.04, text: "C" },
    ]
    expect(buildChapterCues(open, 1440).map(({ endTime }) => endTime)).toEqual([700, 1300, 1440])
})
