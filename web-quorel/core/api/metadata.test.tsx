import { act, waitFor } from "@testing-library/react"
import { expect, test } from "vitest"
import { useGetAnimeEpisodeCollection } from "./anime"
import { useGetAnimeEntry } from "./anime-entries"
import { createFakeServer } from "./fake-server"
import { useGetMediaMetadataParent, useSaveMediaMetadataParent } from "./metadata"

const server = createFakeServer()

test("new metadata are told of once the entry has them, before the episodes follow", async () => {
    const shown = server.render(() => [
        useGetMediaMetadataParent(21),
        useGetAnimeEntry(21),
        useGetAnimeEpisodeCollection(21),
    ])
    await waitFor(() => expect(shown.current.every((query) => query.isSuccess)).toBe(true))
    server.events = []
    const save = server.render(() => useSaveMediaMetadataParent())
    await act(() => save.current.mutateAsync({ mediaId: 21, parentId: 34, specialOffset: 0 }))
    expect(server.events.slice(1)).toEqual([
        "GET /metadata/parent/21",
        "GET /library/anime-entry/21",
        "success: Metadata updated",
        "GET /anime/episode-collection/21",
    ])
})
