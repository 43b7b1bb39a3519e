/*
 * Runs the library hook against a fake server and checks what it returns. The server's replies
 * provide the collection and the watch history, while the filters and settings come from atoms in
 * the shared `appStore`. Tests change either side and mostly compare short summaries of the lists,
 * which show both order and content. Since the store outlives a test, its atoms are set before and
 * reset after each one.
 */
import { act, waitFor } from "@testing-library/react"
import { afterEach, beforeEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import type { LibraryCollection } from "@/core/records/library-collection"
import { appStore } from "@/core/state/app-store"
import { libraryCollectionEntryAtomFamily } from "@/core/state/library-collection"
import { queryClient } from "@/core/state/query-client"
import { serverStatusAtom } from "@/core/state/server-status"
import { libraryCollectionFilterAtom } from "./library-collection-filter"
import type { LibraryStatusList } from "./library-status-lists"
import { useLibraryCollection } from "./use-library-collection"

const server = createFakeServer()
const COLLECTION = "GET /library/collection"
/**
 * Read before any test changes the atom, so that it can be restored and serve as a base for other
 * filters.
 */
const initialFilter = appStore.get(libraryCollectionFilterAtom)

const files = { mainFileCount: 1 }

/**
 * `isAdult` is false by default rather than missing, because episodes of anime with an unknown
 * value are left out when adult content is hidden or blurred.
 */
function anime(id: number, title: string, genres: string[] = [], isAdult: boolean | undefined = false) {
    return { id, title: { userPreferred: title }, genres, isAdult }
}

const ferries = anime(1, "Ferries", ["Drama", "Adventure"])
const biscuits = anime(2, "Biscuits", ["Music"])
const drizzle = anime(3, "Drizzle", ["Action"])
const adult = anime(4, "Adult", [], true)

/**
 * "REPEATING" is a type that isn't shown, and "COMPLETED" precedes "CURRENT" to test the order of
 * the lists. Ferries is both local and streamed, whereas Drizzle is only streamed. Without
 * sorting, the merged "CURRENT" list would be Ferries, Adult, Drizzle; by title, it is Adult,
 * Drizzle, Ferries.
 */
const collection: LibraryCollection = {
    lists: [
        { type: "REPEATING", status: "REPEATING", entries: [{ mediaId: 9, media: anime(9, "Hidden") }] },
        { type: "COMPLETED", status: "COMPLETED", entries: [{ mediaId: 2, media: biscuits, libraryData: files }] },
        {
            type: "CURRENT",
            status: "CURRENT",
            entries: [
                { mediaId: 1, media: ferries, libraryData: files },
                { mediaId: 4, media: adult, libraryData: files },
            ],
        },
    ],
    continueWatchingList: [
        { displayTitle: "Episode 2", baseAnime: ferries },
        { displayTitle: "Episode 1", baseAnime: adult },
    ],
    stream: {
        anime: [ferries, drizzle],
        listData: { 3: { progress: 5 } },
        continueWatchingList: [{ displayTitle: "Episode 6", baseAnime: drizzle }],
    },
}

beforeEach(() => {
    setStatus()
    // Replaces all replies, so that one changed by a test doesn't reach the next.
    server.replies = { [COLLECTION]: collection, "GET /continuity/history": {} }
})

afterEach(() => {
    appStore.set(libraryCollectionFilterAtom, initialFilter)
    appStore.set(serverStatusAtom, undefined)
})

function setStatus(sorting = "TITLE", blurAdultContent = false): void {
    appStore.set(serverStatusAtom, {
        settings: { anilist: { enableAdultContent: true, blurAdultContent } },
        themeSettings: { animeLibraryCollectionDefaultSorting: sorting },
    })
}

/**
 * Gives, for example, "CURRENT: Ferries; COMPLETED: ". An empty list keeps its name and the space
 * after the colon.
 */
function summarise(lists: LibraryStatusList[]): string {
    return lists
        .map(({ type, entries }) => `${type}: ${entries.map(({ media }) => media?.title?.userPreferred).join(" ")}`)
        .join("; ")
}

async function openLibrary() {
    const library = server.render(() => useLibraryCollection())
    // Loading also ends when the request fails, so this works for refused requests too. It doesn't
    // wait for the watch history.
    await waitFor(() => expect(library.current.isLoading).toBe(false))
    return library
}

test('adds streamed anime to the "CURRENT" list, and stores them in `libraryCollectionAtom`', async () => {
    const { current } = await openLibrary()
    expect(summarise(current.libraryCollectionList)).toBe("CURRENT: Adult Drizzle Ferries; COMPLETED: Biscuits")
    // Index 2 is Ferries. Its local entry takes precedence over the streamed record, so its files
    // are kept.
    expect(current.libraryCollectionList[0]?.entries[2]?.libraryData).toEqual(files)
    expect(appStore.get(libraryCollectionEntryAtomFamily(3))).toEqual({
        mediaId: 3,
        media: drizzle,
        listData: { progress: 5 },
    })
    // Two local episodes and a streamed one.
    expect(current.continueWatchingList).toHaveLength(3)
    // Ferries, with ID 1, counts as streamed although it also has local files.
    expect(current).toMatchObject({ hasEntries: true, isStreamingOnly: false, streamingMediaIds: [1, 3] })
})

test("shows the streamed anime and their episodes if the library is empty", async () => {
    server.replies[COLLECTION] = { lists: null, continueWatchingList: null, stream: collection.stream }
    const library = await openLibrary()
    expect(library.current.continueWatchingList).toEqual(collection.stream?.continueWatchingList)
    expect(summarise(library.current.libraryCollectionList)).toBe("CURRENT: Drizzle Ferries")

    // Only Drizzle has an episode to continue with. The genres still include those of Ferries,
    // because the filtered lists ignore `continueWatchingOnly` if the library has no such episodes
    // of its own.
    act(() => appStore.set(libraryCollectionFilterAtom, { ...initialFilter, continueWatchingOnly: true }))
    expect(summarise(library.current.libraryCollectionList)).toBe("CURRENT: Drizzle")
    expect(library.current.libraryGenres).toEqual(["Action", "Adventure", "Drama"])
})

test("the filters can empty a list in `filteredLibraryCollectionList`, but not in `libraryCollectionList`", async () => {
    const library = await openLibrary()
    act(() => {
        // The setting wins over the sorting in the filter, so the titles are in descending order.
        setStatus("TITLE_DESC")
        appStore.set(libraryCollectionFilterAtom, { ...initialFilter, genre: ["Drama"], sorting: "TITLE" })
    })
    expect(summarise(library.current.libraryCollectionList)).toBe("CURRENT: Ferries Drizzle Adult; COMPLETED: Biscuits")
    expect(summarise(library.current.filteredLibraryCollectionList)).toBe("CURRENT: Ferries; COMPLETED: ")
    expect(library.current.libraryGenres).toEqual(["Adventure", "Drama"])

    // Biscuits has no episode to continue with, so `libraryCollectionList` falls back to the whole
    // "COMPLETED" list, while the filtered one stays empty. The filtered "CURRENT" list also lacks
    // Drizzle, because it ignores streamed episodes and the library's own belong to 1 and 4.
    act(() => appStore.set(libraryCollectionFilterAtom, { ...initialFilter, continueWatchingOnly: true }))
    expect(summarise(library.current.libraryCollectionList)).toBe("CURRENT: Ferries Drizzle Adult; COMPLETED: Biscuits")
    expect(summarise(library.current.filteredLibraryCollectionList)).toBe("CURRENT: Ferries Adult; COMPLETED: ")
})

test("keeps blurred adult anime in the lists, but removes their episodes from the continue-watching list", async () => {
    setStatus("TITLE", true)
    const { current } = await openLibrary()
    expect(summarise(current.libraryCollectionList)).toContain("Adult")
    expect(current.continueWatchingList.map(({ baseAnime }) => baseAnime?.id)).toEqual([3, 1])
})

test("hides adult anime and their episodes unless adult content is enabled", async () => {
    // Without settings, adult content counts as disabled.
    appStore.set(serverStatusAtom, {})
    const { current } = await openLibrary()
    expect(summarise(current.libraryCollectionList)).toBe("CURRENT: Drizzle Ferries; COMPLETED: Biscuits")
    expect(current.continueWatchingList.map(({ baseAnime }) => baseAnime?.id)).toEqual([3, 1])
})

test("sorts the anime by the last time they were watched", async () => {
    setStatus("LAST_WATCHED_DESC")
    server.replies["GET /continuity/history"] = { 1: { timeUpdated: "2024-01-01" }, 4: { timeUpdated: "2024-02-01" } }
    const library = await openLibrary()
    // The history is a separate request that may arrive after the collection, so the order can
    // still change. Drizzle has no history and comes last.
    await waitFor(() =>
        expect(summarise(library.current.libraryCollectionList)).toMatch(/^CURRENT: Adult Ferries Drizzle/),
    )
})

test("sorts the episodes to continue with by their own setting", async () => {
    // The order 7, 9, 8 is neither ascending nor descending, so neither setting can pass without
    // sorting.
    server.replies[COLLECTION] = {
        continueWatchingList: [7, 9, 8].map((episodeNumber) => ({ episodeNumber, baseAnime: ferries })),
    }
    const library = await openLibrary()
    for (const [continueWatchingDefaultSorting, numbers] of [
        ["EPISODE_NUMBER", [7, 8, 9]],
        ["EPISODE_NUMBER_DESC", [9, 8, 7]],
    ] as const) {
        act(() => appStore.set(serverStatusAtom, { themeSettings: { continueWatchingDefaultSorting } }))
        expect(library.current.continueWatchingList.map(({ episodeNumber }) => episodeNumber)).toEqual(numbers)
    }
})

test("keeps the references of the lists if only the torrent availability of an episode changes", async () => {
    const library = await openLibrary()
    const { libraryCollectionList, filteredLibraryCollectionList } = library.current
    const continueWatchingList = [
        { displayTitle: "Episode 6", baseAnime: drizzle, torrentAvailability: "available" as const },
    ]
    server.replies[COLLECTION] = { ...collection, stream: { ...collection.stream, continueWatchingList } }
    await act(() => queryClient.refetchQueries())
    // Wait until the changed episode has arrived. Otherwise the checks below could pass before any
    // update.
    await waitFor(() =>
        expect(library.current.continueWatchingList).toContainEqual(expect.objectContaining(continueWatchingList[0])),
    )
    // `toBe` compares references, so lists rebuilt with equal content would fail.
    expect(library.current.libraryCollectionList).toBe(libraryCollectionList)
    expect(library.current.filteredLibraryCollectionList).toBe(filteredLibraryCollectionList)
})

test("distinguishes a failed request, which can be retried, from an empty library", async () => {
    server.refused.add(COLLECTION)
    const library = await openLibrary()
    // `isStreamingOnly` is true because no entry has files, which also holds for an empty library.
    // Only `hasFailed` tells the two apart.
    expect(library.current).toMatchObject({ hasFailed: true, hasEntries: false, isStreamingOnly: true })

    server.refused.clear()
    act(() => void library.current.request.refetch())
    await waitFor(() => expect(library.current).toMatchObject({ hasFailed: false, hasEntries: true }))

    // If a later request fails, the earlier response is kept, so the library stays visible and
    // `hasFailed` stays false.
    server.refused.add(COLLECTION)
    await act(() => queryClient.refetchQueries())
    expect(library.current).toMatchObject({ hasFailed: false, hasEntries: true })
})
