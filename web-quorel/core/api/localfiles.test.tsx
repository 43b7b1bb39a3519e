import { act, waitFor } from "@testing-library/react"
import { expect, test } from "vitest"
import type { LocalFile } from "../records/local-file"
import { useGetAnimeEntry } from "./anime-entries"
import { createFakeServer } from "./fake-server"
import { useDeleteLocalFiles, useImportLocalFiles, useUpdateLocalFileData } from "./localfiles"

const server = createFakeServer()

const file: LocalFile = {
    path: "/anime/1.mkv",
    name: "1.mkv",
    metadata: { episode: 1, aniDBEpisode: "1", type: "main" },
    locked: false,
    ignored: false,
    mediaId: 21,
}
const { path, metadata, ignored, mediaId } = file

async function showEntry() {
    const entry = server.render(() => useGetAnimeEntry(21))
    await waitFor(() => expect(entry.current.isSuccess).toBe(true))
    server.events = []
}

test("a file's change sends its whole state and isn't over before the entry shows the new one", async () => {
    await showEntry()
    const update = server.render(() => useUpdateLocalFileData())
    await act(() => update.current.updateLocalFile(file, { locked: true }, () => server.events.push("callback")))
    expect(server.events).toEqual([
        `PATCH /library/local-file ${JSON.stringify({ path, metadata, locked: true, ignored, mediaId })}`,
        "success: File metadata updated",
        "GET /library/anime-entry/21",
        "callback",
    ])
})

test("a refused change tells its caller nothing and refetches nothing", async () => {
    await showEntry()
    server.refused.add("PATCH /library/local-file")
    const update = server.render(() => useUpdateLocalFileData())
    await act(() => update.current.updateLocalFile(file, {}, () => server.events.push("callback")))
    expect(server.events.slice(1)).toEqual(["error: Error: refused"])
})

test("a deletion that failed shows which files are left", async () => {
    await showEntry()
    server.refused.add("DELETE /library/local-files")
    const remove = server.render(() => useDeleteLocalFiles())
    await act(() => remove.current.mutateAsync({ paths: ["/anime/1.mkv"] }).catch(() => {}))
    await waitFor(() => expect(server.events).toHaveLength(3))
    expect(server.events.slice(1)).toEqual(["error: Error: refused", "GET /library/anime-entry/21"])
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
