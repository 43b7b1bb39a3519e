import { expect, test } from "vitest"
import { file } from "../explorer/sample-tree"
import { orderRenamings } from "./renaming-order"
import { renamingsOf } from "./sample-renamings"
import { findRest } from "./super-update-attempt"
import { compareWithFile } from "./super-update-change"
import { EMPTY_SUPER_UPDATE_DRAFT } from "./super-update-form"

const attemptOf = (preview: ReturnType<typeof renamingsOf>) => ({
    draft: EMPTY_SUPER_UPDATE_DRAFT,
    selectedPaths: new Set<string>(),
    preview,
    ordered: orderRenamings(preview).ordered,
})

test.each([
    ["nothing is done", "1 2 3", { "/a/1": "2", "/a/2": "3", "/a/3": "4" }],
    ["the last of a row has moved", "1 2 4", { "/a/1": "2", "/a/2": "3", "/a/4": "4" }],
    ["all but the first have", "1 3 4", { "/a/1": "2", "/a/3": "3", "/a/4": "4" }],
    ["everything is done", "2 3 4", { "/a/2": "2", "/a/3": "3", "/a/4": "4" }],
    ["another file took the last name", "1 2 3 4", { "/a/1": "2", "/a/2": "3", "/a/3": "4" }],
    ["one was deleted", "1 3", { "/a/1": "2", "/a/3": "4" }],
])("of names that are passed on, when %s", (_, names, expected) => {
    const attempt = attemptOf(renamingsOf({ "/a/1": "2", "/a/2": "3", "/a/3": "4" }))
    const rest = findRest(
        attempt,
        names.split(" ").map((name) => file(`/a/${name}`)),
    )
    expect(Object.fromEntries(rest.map(({ originalPath, newName }) => [originalPath, newName]))).toEqual(expected)
})

test("a renamed file still gets the metadata that were meant for it, over what it has by then", () => {
    const before = file("/a/x", { metadata: { episode: 1, aniDBEpisode: "1", type: "main" } })
    const attempt = attemptOf([compareWithFile(before, "X", { episode: 2, aniDBEpisode: "1", type: "main" })])
    const renamed = file("/a/X", { metadata: { episode: 1, aniDBEpisode: "S1", type: "special" } })
    const [change] = findRest(attempt, [renamed])
    expect(change).toMatchObject({ willChange: false, metadataWillChange: true })
    expect(change?.newMetadata).toEqual({ episode: 2, aniDBEpisode: "S1", type: "special" })
})
