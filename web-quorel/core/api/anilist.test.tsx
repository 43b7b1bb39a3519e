import { act, waitFor } from "@testing-library/react"
import { expect, test } from "vitest"
import {
    useAnilistListRecentAiringAnime,
    useGetAnimeCollection,
    useGetRawAnimeCollection,
    useRefreshAnimeCollection,
} from "./anilist"
import { useToggleAnilistCacheLayerStatus } from "./anilist-cache-layer"
import { useGetAnimeCollectionSchedule, useGetLibraryCollection } from "./anime-collection"
import { useGetAnimeEntry } from "./anime-entries"
import { createFakeServer } from "./fake-server"
import { useDeleteAnilistListEntry, useEditAnilistListEntry } from "./list-entry"
import { useGetMangaCollection, useGetMangaEntry } from "./manga"

const server = createFakeServer()

async function showCollections() {
    const shown = server.render(() => [
        useGetAnimeEntry(21),
        useGetAnimeEntry(34),
        useGetMangaEntry(21),
        useGetMangaCollection(),
        useGetRawAnimeCollection(),
        useGetAnimeCollection(),
        useGetLibraryCollection(),
        useGetAnimeCollectionSchedule(),
    ])
    await waitFor(() => expect(shown.current.every((query) => query.isSuccess)).toBe(true))
    server.events = []
}

test("refreshing the AniList lists sends a POST request, shows a toast, then refetches lists and entries in order", async () => {
    await showCollections()
    const refresh = server.render(() => useRefreshAnimeCollection())
    await act(() => refresh.current.mutateAsync())
    expect(server.events).toEqual([
        "POST /anilist/collection",
        "success: AniList is up-to-date",
        "GET /library/collection",
        "GET /anilist/collection",
        "GET /anilist/collection/raw",
        "GET /manga/collection",
        "GET /library/anime-entry/21",
        "GET /library/anime-entry/34",
        "GET /manga/entry/21",
        "GET /library/schedule",
    ])
})

test("editing an anime's list entry refetches the anime and the anime lists, but no manga", async () => {
    await showCollections()
    const edit = server.render(() => useEditAnilistListEntry(21))
    await act(() => edit.current.mutateAsync(() => ({ status: "CURRENT", score: 80, progress: 3 })))
    expect(server.events).toEqual([
        "GET /library/anime-entry/21",
        'POST /anilist/list-entry {"mediaId":21,"status":"CURRENT","score":80,"progress":3,"type":"anime"}',
        "success: Entry updated",
        "GET /library/anime-entry/21",
        "GET /library/collection",
        "GET /anilist/collection",
        "GET /anilist/collection/raw",
    ])
})

test("refetches an entry without editing it if no change is needed", async () => {
    await showCollections()
    const edit = server.render(() => useEditAnilistListEntry(21, "manga"))
    await act(() => edit.current.mutateAsync(() => undefined))
    expect(server.events).toEqual(["GET /manga/entry/21", "GET /manga/entry/21", "GET /manga/collection"])
})

test("deleting a manga entry refetches no anime and runs the callback last", async () => {
    await showCollections()
    const remove = server.render(() => useDeleteAnilistListEntry(21, "manga", () => server.events.push("callback")))
    await act(() => remove.current.mutateAsync({ mediaId: 21, type: "manga" }))
    expect(server.events).toEqual([
        'DELETE /anilist/list-entry {"mediaId":21,"type":"manga"}',
        "success: Entry deleted",
        "GET /manga/entry/21",
        "GET /manga/collection",
        "callback",
    ])
})

test("sends only one request for the same variables, even if they are in a different order", async () => {
    const first = server.render(() => useAnilistListRecentAiringAnime({ page: 1, sort: ["TIME"] }))
    server.render(() => useAnilistListRecentAiringAnime({ sort: ["TIME"], page: 1 }))
    await waitFor(() => expect(first.current.isSuccess).toBe(true))
    expect(server.events).toHaveLength(1)
})

test("doesn't turn requests to AniList off if another device has already done so", async () => {
    const status = "GET /anilist/cache-layer/status"
    const toggle = server.render(() => useToggleAnilistCacheLayerStatus())
    for (const isAsked of [true, false]) {
        server.replies[status] = isAsked
        await act(() => toggle.current.mutateAsync(false))
    }
    expect(server.events).toEqual([status, "POST /anilist/cache-layer/status {}", status])
})
