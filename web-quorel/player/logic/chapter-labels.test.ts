import { expect, test } from "vitest"
import {
    classifyChapterLabel,
    filterSkippableChapters,
    getChapterDisplayName,
    validateSkipPatterns,
} from "./chapter-labels"

test.each([
    ["OP", "Opening"],
    ["Opening 2", "Opening"],
    ["Main Opening", "Opening"],
    ["Op 1", undefined],
    ["Credits", "Ending"],
    ["Ending 2", "Ending"],
    ["Short recap", "Intro"],
    ["Intro Song", undefined],
    ["Outro", "Outro"],
])('"%s" is an %s', (label, name) => {
    expect(classifyChapterLabel(label)).toBe(name)
})

test.each([
    [["Opening", "Part A", "Opening", "Ending"], "", ["Opening", "Ending"]],
    [["Intro", "Part A", "Ending"], "", []],
    [["Intro", "Part A", "Ending"], "^intro$, ^preview, (", ["Intro"]],
])("of %j with the patterns %j %j are skipped", (labels, patterns, skipped) => {
    const chapters = labels.map((label) => ({ label }))
    expect(filterSkippableChapters(chapters, patterns).map(({ label }) => label)).toEqual(skipped)
})

test("a chapter after the intro counts where nobody minds it", () => {
    const chapters = [{ label: "Intro" }, { label: "Ending" }]
    expect(filterSkippableChapters(chapters, "", { guardIntro: false })).toEqual([{ label: "Ending" }])
})

test("the user learns which pattern can't be used", () => {
    expect(validateSkipPatterns("Recap, [")).toBe("Invalid regex: [")
    expect(validateSkipPatterns(" , ,")).toBe("")
})

test("names for the user", () => {
    expect(["OP", " Part A ", "", "Recap"].map(getChapterDisplayName)).toEqual([
        "Opening",
        "Part A",
        "Chapter",
        "Recap",
    ])
})
