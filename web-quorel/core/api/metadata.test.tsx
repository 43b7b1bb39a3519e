import { act, waitFor } from "@testing-library/react"
import { expect, test } from "vitest"
import { useGetAnimeEpisodeCollection } from "./anime"
import { useGetAnimeEntry } from "./anime-entries"
import { createFakeServer } from "./fake-server"
import { useGetMediaMetadataParent, useSaveMediaMetadataParent } from "./metadata"

const server = createFakeServer()

test("shows the toast for new metadata after refetching the entry", async () => {
    const shown = server.render(() => [
        useGetMediaMetadataParent(21),
        useGetAnimeEntry(21),
        useGetAnimeEpisodeCollection(21),
    ])
    await waitFor(() => expect(shown.current.every((query) => query.isSuccess)).toBe(true))
    server.events = []
    const save = server.render(() => useSaveMediaMetadataParent(21, {}))
    await act(() => save.current.mutateAsync({ parentId: 34 }))
    expect(server.events.slice(2)).toEqual([
        "GET /metadata/parent/21",
        "GET /anime/episode-collection/21",
        "GET /library/anime-entry/21",
        "success: Metadata updated",
    ])
})

test.each([
    ["keeps a change that another device has made", { id: 1, parentId: 35, specialOffset: 0 }, 35],
    ["creates the link again if another device has removed it", { id: 0 }, 34],
])("saving a link to a parent %s", async (_, stored, parentId) => {
    server.replies["GET /metadata/parent/21"] = stored
    const save = server.render(() => useSaveMediaMetadataParent(21, { parentId: 34, specialOffset: 2 }))
    await act(() => save.current.mutateAsync({ specialOffset: 2 }))
    expect(server.events[1]).toBe(`POST /metadata/parent {"mediaId":21,"parentId":${parentId},"specialOffset":2}`)
})
