import { expect, test } from "vitest"
import { toComparable } from "@/core/browser/comparable-text"
import {
    collectFilePaths,
    collectFoundFilePaths,
    findWayTo,
    flattenLibraryExplorerTree,
    type LibraryExplorerFilter,
    toggleExpanded,
} from "./explorer-tree"
import { formatFileSize } from "./file-size"
import { file, SAMPLE_TREE } from "./sample-tree"

const LISTED = new Map([[1, {}]])
const ALL = new Set(["/lib", "/lib/Kites", "/lib/Kites/Extras", "/lib/Hidden", "/lib/Loose", "/lib/Fresh"])

function listRows(searchText: string, filter?: LibraryExplorerFilter, expanded: ReadonlySet<string> = ALL) {
    const rows = flattenLibraryExplorerTree(LISTED, SAMPLE_TREE, expanded, searchText, filter)
    expect(rows.map(({ index }) => index)).toEqual([...rows.keys()])
    return rows.map(({ node, level }) => `${level} ${node.name}`)
}

test.each<[string, LibraryExplorerFilter | undefined, string[]]>([
    // A folder that is found by its name shows only what is found by its own.
    ["extras", undefined, ["0 root", "1 Kites", "2 Extras"]],
    ["new", undefined, ["0 root", "1 Loose", "2 New.mkv", "1 Fresh", "2 Newer.mkv"]],
    ["root", undefined, ["0 root"]],
    ["sun", undefined, []],
    // Files that no scan has seen are not unmatched.
    ["", "UNMATCHED", ["0 root", "1 Loose", "2 Tape.mkv"]],
    ["", "UNLOCKED", ["0 root", "1 Kites", "2 Kites 2.mkv"]],
    ["", "IGNORED", ["0 root", "1 Kites", "2 Extras", "3 Menu.mkv"]],
    ["", "UNKNOWN_MEDIA", ["0 root", "1 Hidden", "2 Moon.mkv"]],
    ["kites", "UNLOCKED", ["0 root", "1 Kites", "2 Kites 2.mkv"]],
])("the search %j with the filter %s leaves %j", (searchText, filter, rows) => {
    expect(listRows(searchText, filter)).toEqual(rows)
})

test('a name is found that is stored with "ō" as two characters', () => {
    const stored = file("/lib/To\u0304dai.mkv")
    expect(flattenLibraryExplorerTree(LISTED, stored, ALL, toComparable("Tōdai"), undefined)).toHaveLength(1)
})

test.each<[string, LibraryExplorerFilter | undefined, string[]]>([
    ["", "UNMATCHED", ["/lib/Loose/Tape.mkv"]],
    ["new", undefined, ["/lib/Loose/New.mkv", "/lib/Fresh/Newer.mkv"]],
    ["extras", undefined, ["/lib/Kites/Extras/Menu.mkv"]],
    ["kites", "IGNORED", ["/lib/Kites/Extras/Menu.mkv"]],
    ["kites", "UNMATCHED", []],
])("with the search %j and the filter %s, a tick at the top means %j", (searchText, filter, paths) => {
    expect(collectFoundFilePaths(LISTED, SAMPLE_TREE, searchText, filter)).toEqual(paths)
})

test("only open folders show what is in them, and a filter that nothing passes leaves no row", () => {
    expect(listRows("", undefined, new Set(["/lib", "/lib/Fresh"]))).toEqual([
        "0 root",
        "1 Kites",
        "1 Hidden",
        "1 Loose",
        "1 Fresh",
        "2 Newer.mkv",
    ])
    const [, , , fresh] = SAMPLE_TREE.children ?? []
    expect(flattenLibraryExplorerTree(LISTED, fresh, ALL, "", "UNMATCHED")).toEqual([])
})

test("a folder closes with those under it, not with its namesakes", () => {
    const open = new Set(["/lib", "/lib/Kites", "/lib/Kites/Extras", "/lib/Kites 2"])
    const closed = toggleExpanded(open, "/lib/Kites")
    expect([...closed]).toEqual(["/lib", "/lib/Kites 2"])
    expect([...toggleExpanded(closed, "/lib/Kites")]).toEqual(["/lib", "/lib/Kites 2", "/lib/Kites"])
})

test("a path leads to its node in any letter case; a folder's files are told in their order", () => {
    const way = findWayTo("/LIB/kites/extras", SAMPLE_TREE)
    expect(way?.map(({ name }) => name)).toEqual(["root", "Kites", "Extras"])
    expect(findWayTo("/lib/Sun", SAMPLE_TREE)).toBeUndefined()
    expect(collectFilePaths(way?.[1])).toEqual([
        "/lib/Kites/Kites 1.mkv",
        "/lib/Kites/Kites 2.mkv",
        "/lib/Kites/Extras/Menu.mkv",
    ])
    expect(collectFilePaths(undefined)).toEqual([])
})

test.each([
    [500, "500.0 B"],
    [1536, "1.5 KB"],
    [3 * 1024 ** 5, "3072.0 TB"],
])("%d bytes are %s", (bytes, text) => {
    expect(formatFileSize(bytes)).toBe(text)
})
