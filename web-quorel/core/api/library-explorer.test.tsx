/*
 * Renders an anime entry, a manga entry and the file tree together, renames files through a
 * mutation and compares the complete event list, so that an additional request or a different
 * order would fail the test.
 */
import { act, waitFor } from "@testing-library/react"
import { expect, test } from "vitest"
import { useGetAnimeEntry } from "./anime-entries"
import { createFakeServer } from "./fake-server"
import { useGetLibraryExplorerFileTree, useSuperUpdateLocalFiles } from "./library-explorer"
import { useGetMangaEntry } from "./manga"

const server = createFakeServer()

test("renamed files show in the tree, which the server reads anew, and in every entry", async () => {
    const shown = server.render(() => [useGetAnimeEntry(21), useGetMangaEntry(34), useGetLibraryExplorerFileTree()])
    // All three queries must have loaded before the list is emptied, or their first requests would
    // be mistaken for refetches.
    await waitFor(() => expect(shown.current.every((query) => query.isSuccess)).toBe(true))
    server.events = []
    const update = server.render(() => useSuperUpdateLocalFiles())
    await act(() => update.current.mutateAsync({ files: [] }))
    await waitFor(() => expect(server.events).toHaveLength(5))
    expect(server.events).toEqual([
        'PATCH /library/local-files/super-update {"files":[]}',
        "POST /library/explorer/file-tree/refresh",
        "GET /library/anime-entry/21",
        "GET /manga/entry/34",
        "GET /library/explorer/file-tree",
    ])
})
