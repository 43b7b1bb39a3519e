import { expect, test } from "vitest"
import { getNoteKind, getReleaseNoteLines } from "./release-notes"

test("returns the list items of the first section unchanged", () => {
    const body = "## New\r\n- One\r\n\r\n  - Its detail\r\n---\r\n- Hidden"
    expect(getReleaseNoteLines({ release: { body } })).toEqual(["- One", "  - Its detail"])
    for (const update of [undefined, {}, { release: {} }, { release: { body: "Prose" } }]) {
        expect(getReleaseNoteLines(update)).toEqual([])
    }
})

test.each([
    ["critical", "- \u{1F691}\uFE0F \u{2728} Fixes a loss"],
    ["highlight", "- \u{2728} \u{1F680} New"],
    ["highlight", "- \u{1F389} New"],
    ["ordinary", "- \u{26A1}\uFE0F Faster"],
    ["ordinary", "- \u{1FA79} Mended"],
    ["detail", "- \u{1F691} not a picture"],
    ["detail", "- \u{26A1} not a picture"],
    ["detail", "- without a mark"],
])("returns %s for the line: %s", (kind, line) => expect(getNoteKind(line)).toBe(kind))
