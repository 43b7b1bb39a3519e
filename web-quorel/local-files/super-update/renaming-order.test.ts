import { expect, test } from "vitest"
import { orderRenamings } from "./renaming-order"
import { renamingsOf } from "./sample-renamings"

test.each([
    ["free names keep their order", { "/a/1": "x", "/a/2": "y", "/b/1": "y" }, ["/a/1", "/a/2", "/b/1"], []],
    ["names shifted up", { "/a/1": "2", "/a/2": "3", "/a/3": "4" }, ["/a/3", "/a/2", "/a/1"], []],
    ["names shifted down", { "/a/2": "1", "/a/3": "2", "/a/4": "3" }, ["/a/2", "/a/3", "/a/4"], []],
    [
        "two chains at once",
        { "/a/1": "2", "/b/1": "2", "/a/2": "3", "/b/2": "3" },
        ["/a/2", "/a/1", "/b/2", "/b/1"],
        [],
    ],
    [
        "a chain that begins with a file from its middle",
        { "/a/2": "3", "/a/1": "2", "/a/3": "4" },
        ["/a/3", "/a/2", "/a/1"],
        [],
    ],
    [
        "a swap and a separate chain",
        { "/a/1": "2", "/a/2": "1", "/a/3": "4", "/a/4": "5" },
        ["/a/4", "/a/3"],
        ["/a/1", "/a/2"],
    ],
    [
        "three files that exchange names in a cycle",
        { "/a/1": "2", "/a/2": "3", "/a/3": "1" },
        [],
        ["/a/1", "/a/2", "/a/3"],
    ],
    ["only the letter case changes", { "/a/x": "X", "/a/y": "y" }, ["/a/x", "/a/y"], []],
    ["a name taken in another letter case", { "/a/1": "x", "/a/X": "2" }, ["/a/X", "/a/1"], []],
    ["names that differ in letter case only", { "/a/1": "x", "/a/x": "2", "/a/X": "3" }, ["/a/x", "/a/X", "/a/1"], []],
])("%s", (_, renamings: Record<string, string>, expectedOrder, expectedCircle) => {
    const { ordered, circling } = orderRenamings(renamingsOf(renamings))
    expect(ordered.map(({ originalPath }) => originalPath)).toEqual(expectedOrder)
    expect([...circling].map(({ originalPath }) => originalPath).sort()).toEqual(expectedCircle)
})
