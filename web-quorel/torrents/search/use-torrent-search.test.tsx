import { act } from "@testing-library/react"
import { getDefaultStore } from "jotai"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { passTime } from "@/core/browser/pass-time"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { Extension } from "@/core/records/extension"
import type { TorrentSearchVariables } from "@/core/records/torrent"
import { serverStatusAtom } from "@/core/state/server-status"
import { torrentSearchEpisodeNumberAtom } from "../torrent-search-state"
import { torrentSearchAcrossProvidersAtom, torrentSearchExtraProviderIdsAtom } from "./searched-providers"
import { TORRENT_SEARCH_RETRY_DELAYS } from "./use-search-retry"
import { useTorrentSearch } from "./use-torrent-search"

const store = getDefaultStore()
const server = createFakeServer()

const SEARCH = "POST /torrent/search"
const ENTRY: AnimeEntry = {
    mediaId: 7,
    media: { title: { romaji: "Re:Signal - Night" }, status: "RELEASING" },
    downloadInfo: { episodesToDownload: [{ episode: { episodeNumber: 4 } }], absoluteOffset: 12 },
}
const SMART: Extension = {
    id: "smart",
    settings: { canSmartSearch: true, smartSearchFilters: ["batch", "bestReleases", "episodeNumber"] },
}
const PLAIN: Extension = { id: "plain", settings: { canSmartSearch: false } }

beforeEach(() => {
    vi.useFakeTimers()
    vi.spyOn(console, "info").mockImplementation(() => {})
    server.replies = {
        "GET /extensions/list/anime-torrent-provider": [SMART, PLAIN],
        [SEARCH]: { torrents: [{}], previews: [{}] },
    }
    chooseProvider("smart")
})

afterEach(() => {
    store.set(torrentSearchAcrossProvidersAtom, false)
    store.set(torrentSearchExtraProviderIdsAtom, [])
})

function chooseProvider(torrentProvider: string) {
    store.set(serverStatusAtom, { settings: { library: { torrentProvider } } })
}

const sentSearches = (): TorrentSearchVariables[] => server.getBodies(SEARCH)

const pass = (time: number) => act(() => vi.advanceTimersByTimeAsync(time))

/** Waits long enough for a debounced value to start another search. */
const settle = () => passTime(1000)

test("starts with the requested episode, and sends a single search", async () => {
    store.set(torrentSearchEpisodeNumberAtom, 9)
    const search = server.render(() => useTorrentSearch(ENTRY, true))
    await settle()
    expect(sentSearches()).toEqual([
        {
            query: "",
            episodeNumber: 9,
            batch: true,
            media: ENTRY.media,
            absoluteOffset: 12,
            resolution: "",
            type: "smart",
            provider: "smart",
            bestRelease: false,
        },
    ])
    expect(store.get(torrentSearchEpisodeNumberAtom)).toBeUndefined()
    expect(search.current.episode.value).toBe(9)
})

test("keeps searching for the same episode when another one becomes the first missing episode", async () => {
    let entry = ENTRY
    const search = server.render(() => useTorrentSearch(entry, false))
    await settle()
    entry = { ...ENTRY, downloadInfo: { episodesToDownload: [{ episode: { episodeNumber: 5 } }], absoluteOffset: 12 } }
    act(() => search.current.setSmartSearchResolution("1080"))
    await settle()
    expect(sentSearches().map(({ episodeNumber }) => episodeNumber)).toEqual([4, 4])
})

test("sends a single search for a new provider, with only the options that it supports", async () => {
    const search = server.render(() => useTorrentSearch(ENTRY, true))
    await settle()
    expect(sentSearches()).toMatchObject([{ provider: "smart", type: "smart", episodeNumber: 4, batch: true }])
    act(() => search.current.choose({ bestRelease: true }))
    await settle()
    expect(sentSearches()).toHaveLength(2)

    act(() => search.current.setSelectedProviderExtensionId("plain"))
    await settle()
    expect(sentSearches().slice(2)).toMatchObject([
        { provider: "plain", type: "simple", query: "resignal  night", batch: false, bestRelease: false },
    ])

    act(() => search.current.setSelectedProviderExtensionId("smart"))
    await settle()
    expect(sentSearches().slice(3)).toMatchObject([{ provider: "smart", type: "smart", query: "", batch: false }])

    act(() => search.current.choose({ type: "simple" }))
    await settle()
    expect(sentSearches()).toHaveLength(5)
    expect(search.current.choices.type).toBe("simple")
})

test.each([
    ["none", undefined],
    ["removed", "smart"],
    ["plain", "plain"],
])("with the provider %s in the settings, searches %s", async (setting, asked) => {
    chooseProvider(setting)
    const search = server.render(() => useTorrentSearch(ENTRY, false))
    await settle()
    expect(search.current.providerExtensions).toBeDefined()
    expect(sentSearches()[0]?.provider).toBe(asked)
})

test("searches each installed additional provider once", async () => {
    store.set(torrentSearchExtraProviderIdsAtom, ["smart", "plain", "removed", "plain"])
    store.set(torrentSearchAcrossProvidersAtom, true)
    server.render(() => useTorrentSearch(ENTRY, false))
    await settle()
    expect(sentSearches()[0]?.provider).toBe("smart,plain")
})

test("doesn't send a simple search without a query", async () => {
    chooseProvider("plain")
    const search = server.render(() => useTorrentSearch(ENTRY, false))
    await settle()
    act(() => search.current.query.setValue(" "))
    await settle()
    expect(sentSearches()).toHaveLength(1)
})

test("repeats the search with increasing delays while an airing anime has no results", async () => {
    server.replies[SEARCH] = { previews: [] }
    const search = server.render(() => useTorrentSearch(ENTRY, false))
    await settle()
    expect(sentSearches()).toHaveLength(1)

    const [first = 0, second = 0, last = 0] = TORRENT_SEARCH_RETRY_DELAYS
    for (const [index, delay] of [first, second, last, last].entries()) {
        await pass(delay - 2000)
        expect(sentSearches()).toHaveLength(index + 1)
        expect(search.current.nextRetryAt).toBeGreaterThan(Date.now())
        await pass(2000)
        expect(sentSearches()).toHaveLength(index + 2)
    }

    act(() => search.current.episode.setValue(5))
    await pass(500)
    await pass(1000)
    expect(sentSearches()).toHaveLength(6)
    server.replies[SEARCH] = { previews: [{}] }
    await pass(first)
    expect(sentSearches()).toHaveLength(7)
    await pass(2 * last)
    expect(sentSearches()).toHaveLength(7)
    expect(search.current.nextRetryAt).toBeUndefined()
})

test("doesn't repeat a search without results for a finished anime", async () => {
    server.replies[SEARCH] = { previews: [] }
    server.render(() => useTorrentSearch({ ...ENTRY, media: { status: "FINISHED" } }, false))
    await pass(1_000_000)
    expect(sentSearches()).toHaveLength(1)
})
