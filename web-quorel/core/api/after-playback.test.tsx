import { waitFor } from "@testing-library/react"
import { expect, test } from "vitest"
import { noteWatchedEpisode, refetchAfterPlayback } from "./after-playback"
import { useGetAnimeEntry } from "./anime-entries"
import { createFakeServer } from "./fake-server"

const server = createFakeServer()

test("refetches the user's progress only once after a watched episode", async () => {
    server.render(() => useGetAnimeEntry(21))
    await waitFor(() => expect(server.events).toHaveLength(1))
    for (const step of [refetchAfterPlayback, noteWatchedEpisode, refetchAfterPlayback, refetchAfterPlayback]) step()
    await waitFor(() => expect(server.events).toEqual(Array(2).fill("GET /library/anime-entry/21")))
})
