import { expect, test } from "vitest"
import { orderRenamings } from "./renaming-order"
import { renamingsOf } from "./sample-renamings"

test.each([
    [
        "files whose new names are free keep their order",
        { "/a/1": "x", "/a/2": "y", "/b/1": "y" },
        ["/a/1", "/a/2", "/b/1"],
        [],
    ],
    ["each file gets the next number", { "/a/1": "2", "/a/2": "3", "/a/3": "4" }, ["/a/3", "/a/2", "/a/1"], []],
    ["each file gets the previous number", { "/a/2": "1", "/a/3": "2", "/a/4": "3" }, ["/a/2", "/a/3", "/a/4"], []],
    [
        "the files in two folders get the next number",
        { "/a/1": "2", "/b/1": "2", "/a/2": "3", "/b/2": "3" },
        ["/a/2", "/a/1", "/b/2", "/b/1"],
        [],
    ],
    [
        "the middle file of a chain of renamings is listed first",
        { "/a/2": "3", "/a/1": "2", "/a/3": "4" },
        ["/a/3", "/a/2", "/a/1"],
        [],
    ],
    [
        "two files exchange names, and two others get the next number",
        { "/a/1": "2", "/a/2": "1", "/a/3": "4", "/a/4": "5" },
        ["/a/4", "/a/3"],
        ["/a/1", "/a/2"],
    ],
    ["three files exchange names in a cycle", { "/a/1": "2", "/a/2": "3", "/a/3": "1" }, [], ["/a/1", "/a/2", "/a/3"]],
    ["only the letter case changes", { "/a/x": "X", "/a/y": "y" }, ["/a/x", "/a/y"], []],
    ["two files keep names that differ only in letter case", { "/a/x": "x", "/a/X": "X" }, ["/a/x", "/a/X"], []],
    ["a file gets another file's name in a different letter case", { "/a/1": "x", "/a/X": "2" }, ["/a/X", "/a/1"], []],
    [
        "two files have names that differ only in letter case",
        { "/a/1": "x", "/a/x": "2", "/a/X": "3" },
        ["/a/x", "/a/X", "/a/1"],
        [],
    ],
])("sorts renamings: %s", (_, renamings: Record<string, string>, expectedOrder, expectedCircle) => {
    const { ordered, circling } = orderRenamings(renamingsOf(renamings))
    expect(ordered.map(({ originalPath }) => originalPath)).toEqual(expectedOrder)
    expect([...circling].map(({ originalPath }) => originalPath).sort()).toEqual(expectedCircle)
})
