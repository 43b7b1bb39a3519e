import { QueryClient } from "@tanstack/react-query"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { API_ENDPOINTS } from "../api/endpoints"
import { forgetEntryPrefetches, getEntryPrefetchFreshness } from "../api/entry-prefetch-freshness"
import { prefetchEntryFromHref, setupEntryPrefetcher } from "./entry-prefetcher"

const ANIME_KEY = API_ENDPOINTS.ANIME_ENTRIES.GetAnimeEntry.key
const fetched: string[] = []
let queryClient: QueryClient
let isEnabled: boolean

beforeEach(() => {
    vi.useFakeTimers()
    fetched.length = 0
    isEnabled = true
    queryClient = new QueryClient()
    vi.stubGlobal("fetch", async (url: string) => {
        fetched.push(new URL(url).pathname.replace("/api/v1/", ""))
        return Response.json({ data: {} })
    })
    setupEntryPrefetcher(queryClient, () => isEnabled)
})

afterEach(() => {
    queryClient.clear()
    forgetEntryPrefetches()
    vi.useRealTimers()
    vi.unstubAllGlobals()
})

async function warm(href: string, options?: { bypassBudget: boolean }) {
    prefetchEntryFromHref(href, options)
    await vi.advanceTimersByTimeAsync(0)
}

const animePaths = (...ids: number[]) => ids.map((id) => `library/anime-entry/${id}`)

function sweepOver(count: number) {
    for (let id = 1; id <= count; id++) prefetchEntryFromHref(`/entry?id=${id}`)
}

test.each([
    ["/entry?id=21", animePaths(21)],
    ["/entry/?tab=library&id=21", animePaths(21)],
    [`${window.location.origin}/manga/entry?id=7`, ["manga/entry/7"]],
    ["https://elsewhere.example/entry?id=21", []],
    ["/offline/entry/anime?id=21", []],
    ["/entry?id=", []],
    ["/entry", []],
    ["http://[", []],
    ["", []],
])("%s prefetches %s", async (href, paths) => {
    await warm(href)
    expect(fetched).toEqual(paths)
})

test("of forty entries, ten load immediately, the six oldest waiting ones are dropped, and the rest load one by one", async () => {
    sweepOver(40)
    await vi.advanceTimersByTimeAsync(5999)
    expect(fetched).toEqual(animePaths(1, 2, 3, 4, 5, 6, 7, 8, 9, 10))
    await vi.advanceTimersByTimeAsync(1)
    expect(fetched.splice(0)).toHaveLength(11)
    await vi.advanceTimersByTimeAsync(23 * 6000)
    expect(fetched).toEqual(animePaths(...Array.from({ length: 23 }, (_, index) => 18 + index)))
    await vi.advanceTimersByTimeAsync(60_000)
    expect(fetched).toHaveLength(23)
})

test("an entry that bypasses the budget loads immediately and leaves the queue", async () => {
    sweepOver(12)
    await warm("/entry?id=12", { bypassBudget: true })
    expect(fetched.splice(0, 11)).toEqual(animePaths(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 12))
    await vi.advanceTimersByTimeAsync(60_000)
    expect(fetched).toEqual(animePaths(11))
})

test("a prefetched entry counts as fresh for ten seconds and isn't fetched again during that time", async () => {
    expect(getEntryPrefetchFreshness("anime", 21)).toBe(0)
    await warm("/entry?id=21")
    await vi.advanceTimersByTimeAsync(4000)
    expect(getEntryPrefetchFreshness("anime", 21)).toBe(6000)
    expect(getEntryPrefetchFreshness("manga", 21)).toBe(0)
    await warm("/entry?id=21")
    expect(fetched).toHaveLength(1)

    await vi.advanceTimersByTimeAsync(6000)
    expect(getEntryPrefetchFreshness("anime", "21")).toBe(0)
    await warm("/entry?id=21")
    expect(fetched).toHaveLength(2)
})

test("doesn't fetch an entry that was cached less than ten seconds ago", async () => {
    queryClient.setQueryData([ANIME_KEY, "21"], {})
    await warm("/entry?id=21", { bypassBudget: true })
    expect(fetched).toEqual([])
})

test("after prefetching has been disabled, the next request to prefetch an entry empties the queue", async () => {
    sweepOver(12)
    isEnabled = false
    await warm("/entry?id=50")
    isEnabled = true
    await vi.advanceTimersByTimeAsync(60_000)
    expect(fetched).toEqual(animePaths(1, 2, 3, 4, 5, 6, 7, 8, 9, 10))
})
