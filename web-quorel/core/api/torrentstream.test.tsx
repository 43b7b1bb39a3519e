import { waitFor } from "@testing-library/react"
import { expect, test } from "vitest"
import { queryClient } from "../state/query-client"
import { createFakeServer } from "./fake-server"
import { useGetTorrentstreamBatchHistory } from "./torrentstream"

const server = createFakeServer()

test("the history of an address's id is asked for with the number and kept under its text", async () => {
    server.render(() => useGetTorrentstreamBatchHistory(undefined))
    const history = server.render(() => useGetTorrentstreamBatchHistory("12"))
    await waitFor(() => expect(history.current.isSuccess).toBe(true))
    expect(server.events).toEqual(['POST /torrentstream/batch-history {"mediaId":12}'])
    expect(queryClient.getQueryData(["TORRENTSTREAM-get-torrentstream-batch-history", "12", true])).toBe("done")
})
