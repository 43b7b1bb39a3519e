import { act, waitFor } from "@testing-library/react"
import { expect, test } from "vitest"
import type { LocalFile } from "../records/local-file"
import { useGetAnimeEntry } from "./anime-entries"
import { createFakeServer } from "./fake-server"
import { useGetLibraryExplorerFileTree } from "./library-explorer"
import {
    useDeleteLocalFiles,
    useImportLocalFiles,
    useSuperUpdateLocalFiles,
    useUpdateLocalFileData,
    useUpdateLocalFiles,
} from "./localfiles"
import { useGetMangaEntry } from "./manga"

const server = createFakeServer()

const file: LocalFile = {
    path: "/anime/1.mkv",
    name: "1.mkv",
    metadata: { episode: 1, aniDBEpisode: "1", type: "main" },
    locked: false,
    ignored: false,
    mediaId: 21,
}
const { path, metadata, locked, ignored, mediaId } = file
const FILES = "GET /library/local-files"

async function showEntry() {
    const entry = server.render(() => useGetAnimeEntry(21))
    await waitFor(() => expect(entry.current.isSuccess).toBe(true))
    server.events = []
}

test("a file's change goes over what the server has, after those before it", async () => {
    server.replies[FILES] = [file]
    const lock = server.render(() => useUpdateLocalFiles())
    const update = server.render(() => useUpdateLocalFileData())
    await act(() =>
        Promise.all([
            lock.current.mutateAsync({ paths: ["/anime/1.mkv"], action: "lock" }),
            update.current.mutateAsync({ path, metadata: { episode: 14 } }),
        ]),
    )
    expect(server.events).toEqual([
        'PATCH /library/local-files {"paths":["/anime/1.mkv"],"action":"lock"}',
        FILES,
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

test("a correction is over once the entry shows it", async () => {
    await showEntry()
    server.replies[FILES] = [file]
    const update = server.render(() => useUpdateLocalFileData())
    const correction = update.current.mutateAsync({ path, metadata: { episode: 14 } })
    const eventsBefore = await act(() => correction.then(() => [...server.events]))
    expect(eventsBefore.slice(2)).toEqual(["success: File metadata updated", "GET /library/anime-entry/21"])
})

test("renamed files show in the tree, which the server reads anew, and in every entry", async () => {
    const shown = server.render(() => [useGetAnimeEntry(21), useGetMangaEntry(34), useGetLibraryExplorerFileTree()])
    await waitFor(() => expect(shown.current.every((query) => query.isSuccess)).toBe(true))
    server.events = []
    const update = server.render(() => useSuperUpdateLocalFiles())
    await act(() => update.current.mutateAsync({ files: [] }))
    await waitFor(() => expect(server.events).toHaveLength(5))
    const refetches = ["GET /library/anime-entry/21", "GET /manga/entry/34", "GET /library/explorer/file-tree"]
    expect(server.events).toEqual([
        'PATCH /library/local-files/super-update {"files":[]}',
        "POST /library/explorer/file-tree/refresh",
        ...refetches,
    ])

    server.events = []
    server.refused.add("PATCH /library/local-files/super-update")
    await act(() => update.current.mutateAsync({ files: [] }).catch(() => {}))
    expect(server.events[1]).toBe("error: Failed to rename files: refused")
    expect(server.events).toEqual(expect.arrayContaining(refetches))
})

test("nothing is sent of a super update when one of its files is gone", async () => {
    server.replies[FILES] = [file]
    const update = server.render(() => useSuperUpdateLocalFiles())
    const files = [path, "/anime/2.mkv"].map((each) => ({ path: each ?? "", metadata: { episode: 3 } }))
    await act(() => update.current.mutateAsync({ files }).catch(() => {}))
    expect(server.events.slice(0, 2)).toEqual([
        FILES,
        `error: Failed to rename files: "2.mkv" isn't in the library any more`,
    ])
})

test("a request that failed half way shows what has become of the files", async () => {
    await showEntry()
    for (const method of ["DELETE", "PATCH"]) server.refused.add(`${method} /library/local-files`)
    const changes = server.render(() => ({ remove: useDeleteLocalFiles(), update: useUpdateLocalFiles() }))
    const paths = ["/anime/1.mkv"]
    act(() => changes.current.remove.mutate({ paths }))
    await waitFor(() => expect(server.events).toHaveLength(3))
    act(() => changes.current.update.mutate({ paths, action: "unmatch" }))
    await waitFor(() => expect(server.events).toHaveLength(6))
    const told = ["error: Error: refused", "GET /library/anime-entry/21"]
    expect(server.events.filter((event) => !event.includes("/library/local-files"))).toEqual([...told, ...told])
})

test("deleting files says so before the refetch, importing them after it", async () => {
    await showEntry()
    const remove = server.render(() => useDeleteLocalFiles())
    await act(() => remove.current.mutateAsync({ paths: [] }))
    await waitFor(() => expect(server.events).toHaveLength(3))
    expect(server.events.slice(1)).toEqual(["success: Files deleted", "GET /library/anime-entry/21"])

    server.events = []
    const load = server.render(() => useImportLocalFiles())
    await act(() => load.current.mutateAsync({ dataFilePath: "/dump.json" }))
    expect(server.events.slice(1)).toEqual(["GET /library/anime-entry/21", "success: Local files imported"])
})
