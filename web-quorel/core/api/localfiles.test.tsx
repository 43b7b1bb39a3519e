/*
 * Checks how changes to local files queue up, which requests and toasts follow them, and when the
 * explorer's file tree is refreshed on the server. The tests compare `server.events`, where
 * requests and toasts appear in the order in which they happened. Whether the tree is outdated is
 * remembered across tests, so each one starts by settling it.
 */
import { act, waitFor } from "@testing-library/react"
import { beforeEach, expect, test } from "vitest"
import type { LocalFile } from "../records/local-file"
import { useGetAnimeEntry } from "./anime-entries"
import { createFakeServer } from "./fake-server"
import { refreshOutdatedFileTree } from "./file-tree-refresh"
import { useGetLibraryExplorerFileTree } from "./library-explorer"
import {
    loadExplorerFiles,
    useDeleteLocalFiles,
    useImportLocalFiles,
    useSuperUpdateLocalFiles,
    useUpdateLocalFileData,
    useUpdateLocalFiles,
} from "./localfiles"
import { useGetMangaEntry } from "./manga"

const server = createFakeServer()

beforeEach(async () => {
    // The previous test may have left the file tree outdated.
    await refreshOutdatedFileTree()
    // Emptied after the refresh, which may have added a request of its own.
    server.events = []
})

const file: LocalFile = {
    path: "/anime/1.mkv",
    name: "1.mkv",
    metadata: { episode: 1, aniDBEpisode: "1", type: "main" },
    locked: false,
    ignored: false,
    mediaId: 21,
}
const { path, metadata, locked, ignored, mediaId } = file
const TREE = "GET /library/explorer/file-tree"
const REFRESH = "POST /library/explorer/file-tree/refresh"

/** Returns a file tree with paths in upper case, because the disk may spell a path differently than the library. */
const treeOf = (...files: LocalFile[]) => ({
    root: {
        kind: "directory",
        children: files.map((localFile) => ({ path: localFile.path?.toUpperCase(), kind: "file", localFile })),
    },
})

/**
 * Puts entry 21 on screen, because only a query in use is refetched when it's invalidated, and
 * then drops the initial request from the events.
 */
async function showEntry() {
    const entry = server.render(() => useGetAnimeEntry(21))
    await waitFor(() => expect(entry.current.isSuccess).toBe(true))
    server.events = []
}

test("waits for earlier changes and merges a file's change into the server's current data", async () => {
    server.replies[TREE] = treeOf(file)
    const lock = server.render(() => useUpdateLocalFiles())
    const update = server.render(() => useUpdateLocalFileData(loadExplorerFiles))
    // Both changes start at once. The correction must read the tree only after the lock request,
    // or it could send back the file's state from before the lock.
    await act(() =>
        Promise.all([
            lock.current.mutateAsync({ paths: ["/anime/1.mkv"], action: "lock" }),
            update.current.mutateAsync({ path, metadata: { episode: 14 } }),
        ]),
    )
    // Only the episode differs from the stored file, 14 instead of 1; the other metadata and flags
    // come from the tree. The body is compared as text, so the order of its members matters.
    expect(server.events).toEqual([
        'PATCH /library/local-files {"paths":["/anime/1.mkv"],"action":"lock"}',
        TREE,
        `PATCH /library/local-file ${JSON.stringify({
            path,
            metadata: { ...metadata, episode: 14 },
            locked,
            ignored,
            mediaId,
        })}`,
        "success: File metadata updated",
    ])
})

test("a metadata change is pending until the entry has been refetched", async () => {
    await showEntry()
    // Supplies the stored file directly, so no request for the tree appears among the events.
    const update = server.render(() => useUpdateLocalFileData(async () => [file]))
    const correction = update.current.mutateAsync({ path, metadata: { episode: 14 } })
    // Copies the events at the moment the mutation resolves. The list itself would also show a
    // refetch that came later.
    const eventsBefore = await act(() => correction.then(() => [...server.events]))
    expect(eventsBefore.slice(1)).toEqual(["success: File metadata updated", "GET /library/anime-entry/21"])
})

test("after renaming files or failing to, refreshes the file tree and refetches all entries", async () => {
    const shown = server.render(() => [useGetAnimeEntry(21), useGetMangaEntry(34), useGetLibraryExplorerFileTree()])
    await waitFor(() => expect(shown.current.every((query) => query.isSuccess)).toBe(true))
    server.events = []
    const update = server.render(() => useSuperUpdateLocalFiles())
    // With no files to look up, the rename doesn't read the tree first, so the PATCH is the first
    // event.
    await act(() => update.current.mutateAsync({ files: [] }))
    await waitFor(() => expect(server.events).toHaveLength(5))
    const refetches = ["GET /library/anime-entry/21", "GET /manga/entry/34", REFRESH, TREE]
    expect(server.events).toEqual(['PATCH /library/local-files/super-update {"files":[]}', ...refetches])

    server.events = []
    server.refused.add("PATCH /library/local-files/super-update")
    await act(() => update.current.mutateAsync({ files: [] }).catch(() => {}))
    expect(server.events[1]).toBe("error: Failed to rename files: refused")
    // After a failure, some files may have been renamed anyway, so the same four requests are
    // expected. `arrayContaining` ignores their order.
    expect(server.events).toEqual(expect.arrayContaining(refetches))
})

test("doesn't send changes to several files if one of the files no longer exists", async () => {
    server.replies[TREE] = treeOf(file)
    const update = server.render(() => useSuperUpdateLocalFiles())
    // The paths use the disk's spelling, in upper case as in `treeOf`. The first matches the only
    // file in the tree, the second matches none.
    const files = ["/ANIME/1.MKV", "/ANIME/2.MKV"].map((each) => ({ path: each, metadata: { episode: 3 } }))
    await act(() => update.current.mutateAsync({ files }).catch(() => {}))
    // The error directly follows the reading of the tree, so the valid change to the first file
    // isn't sent either.
    expect(server.events.slice(0, 2)).toEqual([
        TREE,
        `error: Failed to rename files: "2.MKV" isn't where it was any more`,
    ])
})

test("after renaming files, only changes that need the file tree wait until it has been refreshed", async () => {
    server.replies[TREE] = treeOf(file)
    const changes = server.render(() => ({
        rename: useSuperUpdateLocalFiles(),
        lock: useUpdateLocalFiles(),
        correct: useUpdateLocalFileData(loadExplorerFiles),
    }))
    // The refresh fails on purpose, to show that a waiting change continues afterwards instead of
    // being stuck or failing with it.
    server.refused.add(REFRESH)
    await act(async () => {
        const { rename, lock, correct } = changes.current
        const files = [{ path: "/ANIME/1.MKV", metadata: { episode: 3 } }]
        await Promise.all([
            rename.mutateAsync({ files }),
            lock.mutateAsync({ paths: [], action: "lock" }),
            correct.mutateAsync({ path, metadata: { episode: 4 } }),
        ])
    })
    // The lock is sent before the refresh because it doesn't use the tree. The correction waits
    // for the refresh, then reads the tree and sends its change. The pattern cuts off the request
    // bodies, leaving method and path.
    expect(server.events.map((event) => event.replace(/ \{.*/, ""))).toEqual([
        TREE,
        "PATCH /library/local-files/super-update",
        "PATCH /library/local-files",
        REFRESH,
        "error: Error: refused",
        TREE,
        "PATCH /library/local-file",
        "success: File metadata updated",
    ])
})

test("refreshes the explorer's file tree before its next use if files were deleted outside the explorer", async () => {
    const remove = server.render(() => useDeleteLocalFiles())
    await act(() => remove.current.mutateAsync({ paths: [] }))
    // Nothing shows the tree yet, so the refresh is put off. Rendering the tree below triggers it,
    // ahead of the GET.
    expect(server.events).not.toContain(REFRESH)
    const shown = server.render(() => useGetLibraryExplorerFileTree())
    await waitFor(() => expect(shown.current.isSuccess).toBe(true))
    expect(server.events.slice(-2)).toEqual([REFRESH, TREE])
})

test("refetches the entry after a failed request, because some of the files may have changed", async () => {
    await showEntry()
    for (const method of ["DELETE", "PATCH"]) server.refused.add(`${method} /library/local-files`)
    const changes = server.render(() => ({ remove: useDeleteLocalFiles(), update: useUpdateLocalFiles() }))
    const paths = ["/anime/1.mkv"]
    // `mutate` is used because, unlike `mutateAsync`, it doesn't return a promise that would
    // reject here.
    act(() => changes.current.remove.mutate({ paths }))
    // Three events per change: the refused request, its error toast and the refetch. Waiting for
    // them keeps the two changes from mixing.
    await waitFor(() => expect(server.events).toHaveLength(3))
    act(() => changes.current.update.mutate({ paths, action: "unmatch" }))
    await waitFor(() => expect(server.events).toHaveLength(6))
    const told = ["error: Error: refused", "GET /library/anime-entry/21"]
    expect(server.events.filter((event) => !event.includes("/library/local-files"))).toEqual([...told, ...told])
})

test("shows the toast before the refetch when deleting files, and after it when importing them", async () => {
    await showEntry()
    const remove = server.render(() => useDeleteLocalFiles())
    await act(() => remove.current.mutateAsync({ paths: [] }))
    // Deleting doesn't wait for the refetch, so the test has to. The import below is checked right
    // away, because its toast comes only after the refetch.
    await waitFor(() => expect(server.events).toHaveLength(3))
    expect(server.events.slice(1)).toEqual(["success: Files deleted", "GET /library/anime-entry/21"])

    server.events = []
    const load = server.render(() => useImportLocalFiles())
    await act(() => load.current.mutateAsync({ dataFilePath: "/dump.json" }))
    expect(server.events.slice(1)).toEqual(["GET /library/anime-entry/21", "success: Local files imported"])
})
