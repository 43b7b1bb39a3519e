/*
 * Checks when a repeated torrent search is answered from the cache, by mounting the hook twice
 * under fake timers and counting the requests.
 */
import { cleanup } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { passTime } from "../browser/pass-time"
import { createFakeServer } from "./fake-server"
import { useSearchTorrent } from "./torrent-search"

const server = createFakeServer()

test.each([
    [3, 1],
    [0, 2],
])("searching for episode %i, closing the search and repeating it sends %i requests", async (episodeNumber, times) => {
    vi.useFakeTimers()
    for (const _ of ["first", "again"]) {
        // The results stay fresh for 60 s, so a second request means that the cache entry was
        // removed.
        const search = server.render(() => useSearchTorrent({ query: "kites", episodeNumber }, { staleTime: 60_000 }))
        await passTime(500)
        expect(search.current.isSuccess).toBe(true)
        cleanup()
        await passTime(500)
    }
    expect(server.events).toHaveLength(times)
})
