import { cleanup, waitFor } from "@testing-library/react"
import { expect, test } from "vitest"
import { createFakeServer } from "./fake-server"
import { useSearchTorrent } from "./torrent-search"

const server = createFakeServer()

test.each([
    [3, 1],
    [0, 2],
])(
    "the same search for episode %i, closed and opened again, asks the server %i times",
    async (episodeNumber, times) => {
        for (const _ of ["first", "again"]) {
            const search = server.render(() =>
                useSearchTorrent({ query: "kites", episodeNumber }, { staleTime: 60_000 }),
            )
            await waitFor(() => expect(search.current.isSuccess).toBe(true))
            cleanup()
            await new Promise((resolve) => setTimeout(resolve, 5))
        }
        expect(server.events).toHaveLength(times)
    },
)
