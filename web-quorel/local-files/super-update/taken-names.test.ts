/*
 * Checks which renamings are refused because their new name is taken, using plain records from old
 * path to new name.
 */
import { expect, test } from "vitest"
import { file } from "../explorer/sample-tree"
import { renamingsOf } from "./sample-renamings"
import { findTakenNames } from "./taken-names"

// The path spells the letter as "o" plus a combining macron, while the new name is written
// differently but looks the same.
test("a name doesn't change if only its Unicode normalization differs", () => {
    expect(renamingsOf({ "/a/o\u0304": "ō" })).toMatchObject([{ willChange: false }])
})

// In the last case, 3 can't become 4 because "/a/4" stays, so 3 blocks 2, which in turn blocks 1.
// The renaming of 7 to 8 is unaffected.
test.each([
    ["two files with the same new name", { "/a/1": "x", "/a/2": "X", "/b/1": "x" }, [], ["/a/1", "/a/2"]],
    ["a name that another file already has", { "/a/1": "x", "/b/1": "x" }, ["/a/X", "/c/x"], ["/a/1"]],
    ["no taken names if files exchange their names in a cycle", { "/a/1": "2", "/a/2": "3", "/a/3": "1" }, [], []],
    ["a taken name with another Unicode normalization", { "/a/1": "ō" }, ["/a/o\u0304"], ["/a/1"]],
    ["no taken names if only the letter case changes", { "/a/x": "X" }, [], []],
    [
        "names that stay taken because another file can't be renamed",
        { "/a/1": "2", "/a/2": "3", "/a/3": "4", "/a/7": "8" },
        ["/a/4"],
        ["/a/3", "/a/2", "/a/1"],
    ],
])("finds taken names: %s", (_, renamings: Record<string, string>, otherPaths, expected) => {
    const files = [...Object.keys(renamings), ...otherPaths].map((path) => file(path))
    // Sets keep insertion order, so the expected paths also fix the order in which changes are
    // refused.
    expect([...findTakenNames(renamingsOf(renamings), files)].map(({ originalPath }) => originalPath)).toEqual(expected)
})
