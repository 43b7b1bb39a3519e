import { expect, test } from "vitest"
import { file } from "../explorer/sample-tree"
import { renamingsOf } from "./sample-renamings"
import { findTakenNames } from "./taken-names"

test("the same name in another form is no change", () => {
    expect(renamingsOf({ "/a/o\u0304": "ō" })).toMatchObject([{ willChange: false }])
})

test.each([
    ["two files given one name", { "/a/1": "x", "/a/2": "X", "/b/1": "x" }, [], ["/a/1", "/a/2"]],
    ["a file that is there already", { "/a/1": "x", "/b/1": "x" }, ["/a/X", "/c/x"], ["/a/1"]],
    ["names passed on", { "/a/1": "2", "/a/2": "3", "/a/3": "1" }, [], []],
    ["a file whose name is stored in another form", { "/a/1": "ō" }, ["/a/o\u0304"], ["/a/1"]],
    ["another letter case", { "/a/x": "X" }, [], []],
    [
        "names that stay taken",
        { "/a/1": "2", "/a/2": "3", "/a/3": "4", "/a/7": "8" },
        ["/a/4"],
        ["/a/3", "/a/2", "/a/1"],
    ],
])("%s", (_, renamings: Record<string, string>, otherPaths, expected) => {
    const files = [...Object.keys(renamings), ...otherPaths].map((path) => file(path))
    expect([...findTakenNames(renamingsOf(renamings), files)].map(({ originalPath }) => originalPath)).toEqual(expected)
})
