import { act, cleanup, waitFor } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { useAddUnknownMedia, useGetLibraryCollection } from "./anime-collection"
import { createFakeServer } from "./fake-server"
import { useGetLibraryExplorerFileTree } from "./library-explorer"

const server = createFakeServer()

test("polls the library every second while the server checks the torrent availability of a streamed episode", async () => {
    vi.useFakeTimers()
    const checking = [{ torrentAvailability: "checking" }]
    server.replies["GET /library/collection"] = { continueWatchingList: checking }
    const shown = server.render(() => useGetLibraryCollection())
    await act(() => vi.advanceTimersByTimeAsync(5_000))
    expect(server.events).toHaveLength(1)
    server.replies["GET /library/collection"] = { stream: { continueWatchingList: checking } }
    await act(async () => void shown.current.refetch())
    await act(() => vi.advanceTimersByTimeAsync(2_500))
    expect(server.events).toHaveLength(4)
})

test("refreshes the AniList lists after adding media, even if the component unmounts before the response", async () => {
    const tree = server.render(() => useGetLibraryExplorerFileTree())
    await waitFor(() => expect(tree.current.isSuccess).toBe(true))
    server.events = []
    const add = server.render(() => useAddUnknownMedia())
    act(() => add.current.mutate({ mediaIds: [21] }))
    await waitFor(() => expect(server.events).toHaveLength(5))
    expect(server.events).toEqual([
        'POST /library/unknown-media {"mediaIds":[21]}',
        "success: Media added successfully",
        "POST /anilist/collection",
        "success: AniList is up-to-date",
        "GET /library/explorer/file-tree",
    ])

    server.events = []
    act(() => add.current.mutate({ mediaIds: [34] }))
    cleanup()
    await waitFor(() => expect(server.events.at(-1)).toBe("success: AniList is up-to-date"))
})

test("adding media succeeds even if refreshing the AniList lists fails", async () => {
    server.refused.add("POST /anilist/collection")
    const add = server.render(() => useAddUnknownMedia())
    await act(() => add.current.mutateAsync({ mediaIds: [21] }))
    await waitFor(() => expect(server.events).toHaveLength(4))
    expect(server.events.slice(1)).toEqual([
        "success: Media added successfully",
        "POST /anilist/collection",
        "error: Error: refused",
    ])
})
