/*
 * Checks how chapter labels are classified, which chapters may be skipped, and how skip patterns
 * and display names are handled.
 */
import { expect, test } from "vitest"
import {
    classifyChapterLabel,
    filterSkippableChapters,
    getChapterDisplayName,
    validateSkipPatterns,
} from "./chapter-labels"

// "Op 1" has no class because "op" must be the whole label, while "opening" may also begin or end
// it. "recap" matches anywhere, but "intro" must stand alone.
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
])('classifies the label "%s" as %s', (label, name) => {
    expect(classifyChapterLabel(label)).toBe(name)
})

// Only the first "Opening" is skipped, because chapters are compared by identity. In the last row,
// "(" doesn't compile and is ignored, and the intro still suppresses the ending.
test.each([
    [["Opening", "Part A", "Opening", "Ending"], "", ["Opening", "Ending"]],
    [["Intro", "Part A", "Ending"], "", []],
    [["Intro", "Part A", "Ending"], "^intro$, ^preview, (", ["Intro"]],
])("given the chapters %j and the patterns %j, allows skipping %j", (labels, patterns, skipped) => {
    const chapters = labels.map((label) => ({ label }))
    expect(filterSkippableChapters(chapters, patterns).map(({ label }) => label)).toEqual(skipped)
})

test("with `guardIntro` off, finds the ending of a video that has an intro but no opening", () => {
    const chapters = [{ label: "Intro" }, { label: "Ending" }]
    expect(filterSkippableChapters(chapters, "", { guardIntro: false })).toEqual([{ label: "Ending" }])
})

test("reports an invalid skip pattern", () => {
    expect(validateSkipPatterns("Recap, [")).toBe("Invalid regex: [")
    expect(validateSkipPatterns(" , ,")).toBe("")
})

// "Recap" belongs to the class "Intro", but only openings and endings are renamed.
test("returns display names for chapter labels", () => {
    expect(["OP", " Part A ", "", "Recap"].map(getChapterDisplayName)).toEqual([
        "Opening",
        "Part A",
        "Chapter",
        "Recap",
    ])
})
