/*
 * Loads two anime entries, lets the fake server answer the progress request with 34, and expects
 * that only entry 34 is fetched again.
 */
import { act, waitFor } from "@testing-library/react"
import { expect, test } from "vitest"
import { useGetAnimeEntry } from "./anime-entries"
import { createFakeServer } from "./fake-server"
import { usePlaybackSyncCurrentProgress } from "./playback-manager"

const server = createFakeServer()

test("saving the progress refetches the entry of the media in the server's response", async () => {
    const shown = server.render(() => [useGetAnimeEntry(21), useGetAnimeEntry(34)])
    await waitFor(() => expect(shown.current.every((query) => query.isSuccess)).toBe(true))
    server.events = []
    server.replies["POST /playback-manager/sync-current-progress"] = 34
    const sync = server.render(() => usePlaybackSyncCurrentProgress())
    await act(() => sync.current.mutateAsync())
    // The first event is the progress request itself, so the comparison starts at the second.
    expect(server.events.slice(1)).toEqual(["GET /library/anime-entry/34"])
})
