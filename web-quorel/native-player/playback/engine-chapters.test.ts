import { expect, test } from "vitest"
import { buildVideoCues, listSkippableChapters, normalizeChapterList } from "./engine-chapters"

const describeCues = (cues: ReturnType<typeof buildVideoCues>) =>
    cues.map(({ startTime, endTime, text }) => `${startTime}-${endTime} ${text}`.trim())

const skipData = {
    op: { interval: { startTime: 10, endTime: 20 } },
    ed: { interval: { startTime: 80, endTime: 90 } },
}

test("sorts the engine's chapters, drops invalid ones and moves negative times to 0", () => {
    const list = [{ time: 50, title: "B" }, { time: -0.04, title: "A" }, { time: "70" }, { time: Number.NaN }, null, 3]
    expect(normalizeChapterList(list)).toEqual([
        { time: 0, title: "A" },
        { time: 50, title: "B" },
        { time: 70, title: "" },
    ])
    expect(normalizeChapterList("none")).toEqual([])
})

test("creates cues that cover the whole duration", () => {
    const chapters = normalizeChapterList([
        { time: 10, title: "Opening" },
        { time: 50, title: "Part A" },
        { time: 50, title: "Part B" },
        { time: 120, title: "Late" },
    ])
    expect(describeCues(buildVideoCues(chapters, skipData, 100))).toEqual(["0-10", "10-50 Opening", "50-100 Part B"])
    expect(describeCues(buildVideoCues([], skipData, 100))).toEqual([
        "0-10",
        "10-20 Opening",
        "20-80",
        "80-90 Ending",
        "90-100",
    ])
    expect(buildVideoCues([], null, 100)).toEqual([])
    expect(buildVideoCues(chapters, skipData, 1)).toEqual([])
})

test("lists one opening, one ending and the chapters that match the user's patterns as skippable", () => {
    const list = (chapters: { time: number; title: string }[], patterns = "") =>
        listSkippableChapters(buildVideoCues(chapters, skipData, 100), skipData, patterns).map(
            ({ label, start, end }) => `${label} ${start}-${end}`,
        )
    expect(list([])).toEqual(["Opening 10-20", "Ending 80-90"])
    const chapters = [
        { time: 0, title: "Recap" },
        { time: 12, title: "OP" },
        { time: 25, title: "Part A" },
    ]
    expect(list(chapters)).toEqual(["OP 12-25", "Ending 80-90"])
    expect(list(chapters, "recap")).toEqual(["Recap 0-12", "OP 12-25", "Ending 80-90"])
})
