import { waitFor } from "@testing-library/react"
import { expect, test } from "vitest"
import { queryClient } from "../state/query-client"
import { createFakeServer } from "./fake-server"
import { useGetTorrentstreamBatchHistory, useGetTorrentstreamTorrentFilePreviews } from "./torrentstream"

const server = createFakeServer()

test("the history of an address's id is asked for with the number and kept under its text", async () => {
    server.render(() => useGetTorrentstreamBatchHistory(undefined))
    const history = server.render(() => useGetTorrentstreamBatchHistory("12"))
    await waitFor(() => expect(history.current.isSuccess).toBe(true))
    expect(server.events).toEqual(['POST /torrentstream/batch-history {"mediaId":12}'])
    expect(queryClient.getQueryData(["TORRENTSTREAM-get-torrentstream-batch-history", "12", true])).toBe("done")
})

test("a torrent's files are asked for once an episode, whatever changes of the anime meanwhile", async () => {
    const torrent = { name: "Lamp 01-07" }
    const ask = (id: number, seconds: number) =>
        server.render(() => {
            const media = { id, nextAiringEpisode: { timeUntilAiring: seconds } }
            return useGetTorrentstreamTorrentFilePreviews({ torrent, episodeNumber: 3, media })
        })
    const first = ask(7, 60)
    await waitFor(() => expect(first.current.isSuccess).toBe(true))
    expect(ask(7, 0).current.data).toBe("done")
    expect(ask(8, 0).current.data).toBeUndefined()
})
