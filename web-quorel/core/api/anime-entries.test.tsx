/*
 * Runs the entry hooks against a fake server whose `events` list records requests, toasts and
 * callbacks in the order in which they happen. Several tests first call `showLibrary`, which
 * mounts the queries that a mutation should refetch and then empties the list, so that what
 * follows stems from the mutation. `server.replies` sets what a request returns, and
 * `server.refused` makes a request fail. Comparing whole lists checks the order of the steps as
 * well as the absence of other requests.
 */
import { act, waitFor } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { queryClient } from "../state/query-client"
import { useGetLibraryCollection } from "./anime-collection"
import {
    useGetAnimeEntry,
    useGetAnimeEntrySilenceStatus,
    useGetMissingEpisodes,
    useToggleAnimeEntrySilenceStatus,
    useUpdateAnimeEntryProgress,
} from "./anime-entries"
import { rememberEntryPrefetch } from "./entry-prefetch-freshness"
import { createFakeServer } from "./fake-server"
import { useSubmitAnimeEntryBulkAction, useSubmitAnimeEntryManualMatch } from "./file-matching"
import { useGetLibraryExplorerFileTree } from "./library-explorer"

const server = createFakeServer()

/**
 * Two entries are mounted, so that a test can tell a refetch of entry 21 alone from a refetch of
 * all entries.
 */
async function showLibrary() {
    const shown = server.render(() => [
        useGetAnimeEntry(21),
        useGetAnimeEntry(34),
        useGetLibraryCollection(),
        useGetLibraryExplorerFileTree(),
    ])
    await waitFor(() => expect(shown.current.every((query) => query.isSuccess)).toBe(true))
    // Drops the requests of the initial load, which would otherwise precede those that a test
    // expects.
    server.events = []
}

test("shows a prefetched entry for ten seconds without another request, but refetches other cached entries", async () => {
    // The key holds the ID as a string although the hook gets the number 21, so the hook has to
    // convert it to find this data.
    queryClient.setQueryData(["ANIME-ENTRIES-get-anime-entry", "21"], { mediaId: 21 })
    queryClient.setQueryData(["ANIME-ENTRIES-get-anime-entry", "34"], { mediaId: 34 })
    rememberEntryPrefetch("anime", "21")
    // The spy still returns the real time when the argument is evaluated, so the clock then stands
    // still 9 seconds later, just inside the ten-second limit.
    vi.spyOn(Date, "now").mockReturnValue(Date.now() + 9000)
    const warmed = server.render(() => useGetAnimeEntry(21))
    const cached = server.render(() => useGetAnimeEntry(34))
    // Nothing is awaited before this line, so the data must come from the cache on the first
    // render.
    expect(warmed.current.data).toEqual({ mediaId: 21 })
    await waitFor(() => expect(cached.current.isFetching).toBe(false))
    expect(server.events).toEqual(["GET /library/anime-entry/34"])
})

// The request names entry 21 in both cases. With undefined, the hook has to take the ID from the
// request instead of its own argument.
test.each([21, undefined])(
    "a bulk action refetches the changed entry if the hook's `mediaId` is %s",
    async (mediaId) => {
        await showLibrary()
        const submit = server.render(() => useSubmitAnimeEntryBulkAction(mediaId, () => server.events.push("callback")))
        await act(() => submit.current.mutateAsync({ mediaId: 21, action: "toggle-lock" }))
        // The five events are the POST request, the callback and three refetches. Entry 34 isn't
        // among them.
        await waitFor(() => expect(server.events).toHaveLength(5))
        expect(server.events.slice(1)).toEqual([
            "callback",
            "GET /library/collection",
            "GET /library/anime-entry/21",
            "GET /library/explorer/file-tree",
        ])
    },
)

test.each([
    ["matching files", [], "success: Files matched"],
    ["a failure that may have matched some files", ["POST /library/anime-entry/manual-match"], "error: Error: refused"],
])("refetches the library and its entries after %s", async (_, refused, told) => {
    await showLibrary()
    for (const request of refused) server.refused.add(request)
    const match = server.render(() => useSubmitAnimeEntryManualMatch())
    // The refused request rejects the promise. The empty `catch` lets the test go on to check that
    // the refetches happen after a failure too.
    await act(() => match.current.mutateAsync({ paths: ["/anime/1.mkv"], mediaId: 21 }).catch(() => {}))
    await waitFor(() => expect(server.events).toHaveLength(6))
    expect(server.events.slice(1)).toEqual([
        told,
        "GET /library/collection",
        "GET /library/anime-entry/21",
        "GET /library/anime-entry/34",
        "GET /library/explorer/file-tree",
    ])
})

const PROGRESS = 'POST /library/anime-entry/update-progress {"mediaId":21,"episodeNumber":3,"totalEpisodes":12}'

// Without list data the progress counts as 0, so 3 is sent. It is also sent over 2, here without a
// toast. With 7 nothing is sent, but the refetches still take place.
test.each([
    { listData: undefined, showToast: true, sent: [PROGRESS, "success: Progress updated successfully"] },
    { listData: { progress: 2, status: "REPEATING" }, showToast: false, sent: [PROGRESS] },
    { listData: { progress: 7 }, showToast: true, sent: [] },
])(
    "raises the progress in the list entry $listData to 3, but doesn't lower it (showToast: $showToast)",
    async (entry) => {
        server.replies["GET /library/anime-entry/21"] = { listData: entry.listData }
        await showLibrary()
        const update = server.render(() => useUpdateAnimeEntryProgress(21, 3, entry.showToast))
        await act(() => update.current.mutateAsync({ mediaId: 21, episodeNumber: 3, totalEpisodes: 12 }))
        // The first request loads the current list entry, on which the decision to send depends.
        // The last two are refetches, and entry 34 is left alone.
        expect(server.events).toEqual([
            "GET /library/anime-entry/21",
            ...entry.sent,
            "GET /library/collection",
            "GET /library/anime-entry/21",
        ])
    },
)

test("polls missing episodes every second while the server searches for a torrent", async () => {
    vi.useFakeTimers()
    const request = "GET /library/missing-episodes"
    // The episode being checked is in the silenced list, so this list has to be polled for as well
    // as the other one.
    server.replies[request] = { episodes: [], silencedEpisodes: [{ torrentAvailability: "checking" }] }
    server.render(() => useGetMissingEpisodes())
    // 2.5 seconds cover the first request and the polls after 1 and 2 seconds, which makes three.
    await act(() => vi.advanceTimersByTimeAsync(2_500))
    expect(server.events).toHaveLength(3)
    // The poll after 3 seconds gets this reply, the fourth request. Nothing is being checked any
    // more, so the following seconds add no fifth one. The null list must not break the check.
    server.replies[request] = { episodes: [{ torrentAvailability: "available" }], silencedEpisodes: null }
    await act(() => vi.advanceTimersByTimeAsync(10_000))
    expect(server.events).toHaveLength(4)
})

test("reports an anime as silenced if the server has a record for it", async () => {
    server.replies["GET /library/anime-entry/silence/21"] = { id: 1 }
    server.replies["GET /library/anime-entry/silence/34"] = null
    const statuses = server.render(() => [useGetAnimeEntrySilenceStatus(21), useGetAnimeEntrySilenceStatus(34)])
    // Before the server has responded there is no data, which counts as not silenced.
    expect(statuses.current.map(({ isSilenced }) => isSilenced)).toEqual([false, false])
    await waitFor(() => expect(statuses.current.every(({ isSuccess }) => isSuccess)).toBe(true))
    expect(statuses.current.map(({ isSilenced }) => isSilenced)).toEqual([true, false])
})

test("doesn't unsilence an anime that another device has already silenced", async () => {
    const record = "GET /library/anime-entry/silence/21"
    server.replies[record] = null
    const silence = server.render(() => useToggleAnimeEntrySilenceStatus(21))
    await act(() => silence.current.mutateAsync(true))
    // Stands for the change made elsewhere: the server now has a record that this client hasn't
    // seen.
    server.replies[record] = { id: 1 }
    await act(() => silence.current.mutateAsync(true))
    // Each call loads the record anew. The second one finds the wanted state already there and
    // sends no POST request, which would have toggled it back.
    expect(server.events).toEqual([record, 'POST /library/anime-entry/silence {"mediaId":21}', record])
})
