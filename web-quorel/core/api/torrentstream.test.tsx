/*
 * Checks which parts of a hook's variables end up in the request and which in the cache key.
 */
import { waitFor } from "@testing-library/react"
import { expect, test } from "vitest"
import { queryClient } from "../state/query-client"
import { createFakeServer } from "./fake-server"
import { useGetTorrentstreamBatchHistory, useGetTorrentstreamTorrentFilePreviews } from "./torrentstream"

const server = createFakeServer()

test("requests the batch history with the URL's ID as a number, and caches it under the ID as a string", async () => {
    // Without an ID, the hook must not send anything: the one event expected below belongs to the
    // hook with ID "12".
    server.render(() => useGetTorrentstreamBatchHistory(undefined))
    const history = server.render(() => useGetTorrentstreamBatchHistory("12"))
    await waitFor(() => expect(history.current.isSuccess).toBe(true))
    expect(server.events).toEqual(['POST /torrentstream/batch-history {"mediaId":12}'])
    // Query keys distinguish 12 from "12", so this lookup would find nothing if the ID were cached
    // as a number.
    expect(queryClient.getQueryData(["TORRENTSTREAM-get-torrentstream-batch-history", "12", true])).toBe("done")
})

test("requests a torrent's files once per episode, even if other data of the anime changes", async () => {
    const torrent = { name: "Lamp 01-07" }
    const ask = (id: number, seconds: number) =>
        server.render(() => {
            const media = { id, nextAiringEpisode: { timeUntilAiring: seconds } }
            return useGetTorrentstreamTorrentFilePreviews({ torrent, episodeNumber: 3, media })
        })
    const first = ask(7, 60)
    await waitFor(() => expect(first.current.isSuccess).toBe(true))
    // Reading the data without waiting proves that it came from the cache. ID 8 has another key,
    // so it has no data yet.
    expect(ask(7, 0).current.data).toBe("done")
    expect(ask(8, 0).current.data).toBeUndefined()
})
