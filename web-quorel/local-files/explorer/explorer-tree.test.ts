import { expect, test } from "vitest"
import { toComparable } from "@/core/browser/comparable-text"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import { flattenLibraryExplorerTree } from "./explorer-rows"
import { findNodePath, type LibraryExplorerFilter, toggleExpanded } from "./explorer-tree"
import { formatNodeSize } from "./file-size"
import { summarizeFiles } from "./files-summary"
import { file, folder, SAMPLE_TREE } from "./sample-tree"

const LISTED = new Map([[1, {}]])
const ALL = new Set(["/lib", "/lib/Kites", "/lib/Kites/Extras", "/lib/Hidden", "/lib/Loose", "/lib/Fresh"])

function listRows(
    searchText: string,
    filter?: LibraryExplorerFilter,
    expanded: ReadonlySet<string> = ALL,
    root: LibraryExplorerNode = SAMPLE_TREE,
) {
    const found = summarizeFiles(root, LISTED, searchText, filter)
    const rows = flattenLibraryExplorerTree(LISTED, root, expanded, searchText, filter, found)
    expect(rows.map(({ index }) => index)).toEqual([...rows.keys()])
    return rows.map(({ node, level }) => `${level} ${node.name}`)
}

test.each<[string, LibraryExplorerFilter | undefined, string[]]>([
    // The search text matches the folder "Extras", but not the file "Menu.mkv" in it, so the file isn't listed.
    ["extras", undefined, ["0 root", "1 Kites", "2 Extras"]],
    ["new", undefined, ["0 root", "1 Loose", "2 New.mkv", "1 Fresh", "2 Newer.mkv"]],
    ["root", undefined, ["0 root"]],
    ["sun", undefined, []],
    // "Kites 1.mkv" matches only the search, and "Kites 2.mkv" only the filter.
    ["kites 1", "UNLOCKED", []],
    // Files that haven't been scanned don't count as unmatched.
    ["", "UNMATCHED", ["0 root", "1 Loose", "2 Tape.mkv"]],
    ["", "UNLOCKED", ["0 root", "1 Kites", "2 Kites 2.mkv"]],
    ["", "IGNORED", ["0 root", "1 Kites", "2 Extras", "3 Menu.mkv"]],
    ["", "UNKNOWN_MEDIA", ["0 root", "1 Hidden", "2 Moon.mkv"]],
    ["kites", "UNLOCKED", ["0 root", "1 Kites", "2 Kites 2.mkv"]],
])("searching for %j with the filter %s lists %j", (searchText, filter, rows) => {
    expect(listRows(searchText, filter)).toEqual(rows)
})

test('finds a name in which "ō" is stored as two characters', () => {
    const root = folder("/lib", [], file("/lib/To\u0304dai.mkv"))
    expect(listRows(toComparable("Tōdai"), undefined, ALL, root)).toHaveLength(2)
})

test("lists only the contents of expanded folders, and nothing if no file matches the filter", () => {
    expect(listRows("", undefined, new Set(["/lib", "/lib/Fresh"]))).toEqual([
        "0 root",
        "1 Kites",
        "1 Hidden",
        "1 Loose",
        "1 Fresh",
        "2 Newer.mkv",
    ])
    const [, , , fresh] = SAMPLE_TREE.children ?? []
    expect(listRows("", "UNMATCHED", ALL, fresh)).toEqual([])
})

test("collapses a folder together with its subfolders, but not folders whose names start the same", () => {
    const open = new Set(["/lib", "/lib/Kites", "/lib/Kites/Extras", "/lib/Kites 2"])
    const closed = toggleExpanded(open, "/lib/Kites")
    expect([...closed]).toEqual(["/lib", "/lib/Kites 2"])
    expect([...toggleExpanded(closed, "/lib/Kites")]).toEqual(["/lib", "/lib/Kites 2", "/lib/Kites"])
})

test("finds a node by its path, ignoring letter case", () => {
    const way = findNodePath("/LIB/kites/extras", SAMPLE_TREE)
    expect(way?.map(({ name }) => name)).toEqual(["root", "Kites", "Extras"])
    expect(findNodePath("/lib/Sun", SAMPLE_TREE)).toBeUndefined()
})

test.each([
    [500, "500.0 B"],
    [1536, "1.5 KB"],
    [3 * 1024 ** 5, "3072.0 TB"],
])("formats %d bytes as %s", (bytes, text) => {
    expect(formatNodeSize(bytes)).toBe(text)
})
