import { act, waitFor } from "@testing-library/react"
import { afterEach, beforeEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import type { ListStatus } from "@/core/records/list-entry"
import type { MangaCollection } from "@/core/records/manga"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { mangaLibraryChapterInfoAtom } from "../preferences/manga-library-chapter-info"
import { mangaEntryFiltersAtom, mangaEntryProviderAtom } from "../preferences/manga-preferences"
import { mangaLibraryParamsAtom } from "./manga-library-params"
import { type MangaLibraryCollection, useMangaLibraryCollection } from "./use-manga-library-collection"

const server = createFakeServer()
const COLLECTION = "GET /manga/collection"
const CHAPTERS = "GET /manga/latest-chapter-numbers"
const PROVIDERS = "GET /extensions/list/manga-provider"
const initialParams = appStore.get(mangaLibraryParamsAtom)

const entry = (id: number, progress: number, ...genres: string[]) => ({
    mediaId: id,
    media: { id, title: { userPreferred: `M${id}` }, genres },
    listData: { progress },
})
const list = (type: ListStatus, ...entries: ReturnType<typeof entry>[]) => ({ type, status: type, entries })

const collection: MangaCollection = {
    lists: [
        list("PLANNING", entry(5, 0, "Drama")),
        list("COMPLETED", entry(9, 10, "Sports")),
        list("CURRENT", entry(1, 10, "Drama"), entry(2, 4, "Action"), entry(3, 4)),
    ],
}
const chapters = {
    1: [{ provider: "dex", language: "en", number: 10 }],
    2: [{ provider: "dex", language: "en", number: 10 }],
}

beforeEach(() => {
    server.replies = { [COLLECTION]: collection, [CHAPTERS]: chapters, [PROVIDERS]: [] }
    appStore.set(mangaEntryProviderAtom, { 1: "dex", 2: "dex" })
})

afterEach(() => {
    appStore.set(mangaLibraryParamsAtom, initialParams)
    appStore.set(mangaEntryProviderAtom, {})
    appStore.set(mangaEntryFiltersAtom, {})
    appStore.set(serverStatusAtom, undefined)
})

async function openLibrary() {
    const library = server.render(() => useMangaLibraryCollection())
    await waitFor(() => expect(library.current.request.isLoading).toBe(false))
    return library
}

function summarise(library: MangaLibraryCollection | undefined): string | undefined {
    return library?.lists
        .map(({ type, entries }) => `${type}: ${entries.map(({ mediaId }) => mediaId).join(" ")}`)
        .join("; ")
}

test("lists current manga before planned ones, and stores the data for unread counts", async () => {
    appStore.set(serverStatusAtom, { themeSettings: { mangaLibraryCollectionDefaultSorting: "UNREAD_CHAPTERS_DESC" } })
    const english = { scanlators: [], language: "en" }
    appStore.set(mangaEntryFiltersAtom, { "2$dex": english })
    server.replies[PROVIDERS] = [{ id: "dex", settings: { supportsMultiLanguage: true } }, { id: "plus" }]
    const library = await openLibrary()
    await waitFor(() => expect(summarise(library.current.mangaCollection)).toBe("CURRENT: 2 1 3; PLANNING: 5"))
    expect(library.current).toMatchObject({ genres: ["Action", "Drama", "Sports"], hasManga: true })
    expect(appStore.get(mangaLibraryChapterInfoAtom)).toMatchObject({
        latestChapterNumbers: chapters,
        storedProviders: { 1: "dex", 2: "dex" },
        storedFilters: { 2: english },
    })
    act(() => appStore.set(mangaEntryProviderAtom, { 1: "dex", 2: "plus" }))
    await waitFor(() =>
        expect(appStore.get(mangaLibraryChapterInfoAtom)).toMatchObject({
            storedProviders: { 1: "dex", 2: "plus" },
            storedFilters: {},
        }),
    )
})

test("hides manga without unread chapters, except in lists that would be empty, and applies genres only to `filteredMangaCollection`", async () => {
    const library = await openLibrary()
    act(() => appStore.set(mangaLibraryParamsAtom, { ...initialParams, unreadOnly: true, genre: ["Drama"] }))
    await waitFor(() => expect(summarise(library.current.mangaCollection)).toBe("CURRENT: 2; PLANNING: 5"))
    expect(summarise(library.current.filteredMangaCollection)).toBe("CURRENT: 1; PLANNING: 5")
    expect(library.current.mangaCollectionGenres).toEqual(["Drama"])
    expect(localStorage.getItem("tov-manga-library-unread-only")).toBe("true")
})

test("treats a response without data as an empty library", async () => {
    server.replies[COLLECTION] = undefined
    const library = await openLibrary()
    expect(summarise(library.current.mangaCollection)).toBe("")
    expect(library.current.hasManga).toBe(false)
})
