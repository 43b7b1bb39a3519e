import { expect, test } from "vitest"
import { file } from "../explorer/sample-tree"
import { orderRenamings } from "./renaming-order"
import { renamingsOf } from "./sample-renamings"
import { findRemainingChanges } from "./super-update-attempt"
import { compareWithFile } from "./super-update-change"
import { EMPTY_SUPER_UPDATE_DRAFT } from "./super-update-form"

const attemptOf = (preview: ReturnType<typeof renamingsOf>) => ({
    draft: EMPTY_SUPER_UPDATE_DRAFT,
    selectedPaths: new Set<string>(),
    preview,
    ordered: orderRenamings(preview).ordered,
})

test.each([
    ["no file has been renamed", "1 2 3", { "/a/1": "2", "/a/2": "3", "/a/3": "4" }],
    ["only the last file has been renamed", "1 2 4", { "/a/1": "2", "/a/2": "3", "/a/4": "4" }],
    ["all files but the first have been renamed", "1 3 4", { "/a/1": "2", "/a/3": "3", "/a/4": "4" }],
    ["all files have been renamed", "2 3 4", { "/a/2": "2", "/a/3": "3", "/a/4": "4" }],
    ["another file has taken the last name", "1 2 3 4", { "/a/1": "2", "/a/2": "3", "/a/3": "4" }],
    ["one file has been deleted", "1 3", { "/a/1": "2", "/a/3": "4" }],
])("finds the remaining changes of a chain of renamings when %s", (_, names, expected) => {
    const attempt = attemptOf(renamingsOf({ "/a/1": "2", "/a/2": "3", "/a/3": "4" }))
    const rest = findRemainingChanges(
        attempt,
        names.split(" ").map((name) => file(`/a/${name}`)),
    )
    expect(Object.fromEntries(rest.map(({ originalPath, newName }) => [originalPath, newName]))).toEqual(expected)
})

test("changes the metadata of a file that has only been renamed, without reverting edits made since the attempt", () => {
    const before = file("/a/x", { metadata: { episode: 1, aniDBEpisode: "1", type: "main" } })
    const attempt = attemptOf([compareWithFile(before, "X", { episode: 2, aniDBEpisode: "1", type: "main" })])
    const renamed = file("/a/X", { metadata: { episode: 1, aniDBEpisode: "S1", type: "special" } })
    const [change] = findRemainingChanges(attempt, [renamed])
    expect(change).toMatchObject({ willChange: false, metadataWillChange: true })
    expect(change?.newMetadata).toEqual({ episode: 2, aniDBEpisode: "S1", type: "special" })
})
