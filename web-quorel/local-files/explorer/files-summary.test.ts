import { expect, test } from "vitest"
import { findNodePath, type LibraryExplorerFilter } from "./explorer-tree"
import { summarizeFiles } from "./files-summary"
import { file, folder, SAMPLE_TREE } from "./sample-tree"

const LISTED = new Map([[1, {}]])

const KITES = ["Kites 1.mkv", "Kites 2.mkv", "Menu.mkv"]

test.each<[string, string, LibraryExplorerFilter | undefined, string[]]>([
    ["/lib", "", undefined, [...KITES, "Moon.mkv", "Tape.mkv", "New.mkv", "Newer.mkv"]],
    ["/lib", "", "UNMATCHED", ["Tape.mkv"]],
    ["/lib", "new", undefined, ["New.mkv", "Newer.mkv"]],
    // The root's name isn't displayed, so it doesn't match.
    ["/lib", "ro", undefined, []],
    ["/lib", "extras", undefined, ["Menu.mkv"]],
    ["/lib", "kites", "IGNORED", ["Menu.mkv"]],
    ["/lib", "kites", "UNMATCHED", []],
    ["/lib/Kites", "kites", undefined, KITES],
    ["/lib/Kites", "kites 1", undefined, ["Kites 1.mkv"]],
    // The search matches only the name of the parent folder.
    ["/lib/Kites/Extras", "kites", undefined, []],
    ["/lib/Kites/Kites 2.mkv", "kites 2", undefined, ["Kites 2.mkv"]],
])("under %s, the search %j with the filter %s finds %j", (path, searchText, filter, names) => {
    const node = findNodePath(path, SAMPLE_TREE)?.at(-1) ?? SAMPLE_TREE
    const { files } = summarizeFiles(SAMPLE_TREE, LISTED, searchText, filter)(node)
    expect(files.map(({ name }) => name)).toEqual(names)
})

test("leaves ignored files out of the counts", () => {
    const root = folder(
        "/lib",
        [],
        file("/lib/1", { mediaId: 1, locked: true }),
        file("/lib/2", { mediaId: 99 }),
        file("/lib/3", {}),
        file("/lib/4", { mediaId: 99, ignored: true }),
        folder("/lib/New", [], file("/lib/New/5")),
    )
    const { files, ...counts } = summarizeFiles(root, LISTED)(root)
    expect(files).toHaveLength(5)
    expect(counts).toMatchObject({ live: 4, unscanned: 1, matched: 2, hidden: 1, unlocked: 2, unlockedMatched: 1 })
})
