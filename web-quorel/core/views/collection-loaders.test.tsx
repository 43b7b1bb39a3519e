import { act, waitFor } from "@testing-library/react"
import { useState } from "react"
import { beforeEach, expect, test, vi } from "vitest"
import { useGetAnimeCollection } from "../api/anilist"
import { createFakeServer } from "../api/fake-server"
import { usePathname } from "../navigation/router"
import {
    anilistListDataByMediaIdAtom,
    useAnilistAnimeMediaList,
    useAnilistListData,
} from "../state/anilist-anime-collection"
import { appStore } from "../state/app-store"
import { useLoadedLibraryCollection } from "../state/library-collection"
import { useHasMissingEpisodes, useMissingEpisodeCount } from "../state/missing-episodes"
import { useAnilistCollectionLoader, useLibraryCollectionLoader, useMissingEpisodesLoader } from "./collection-loaders"

vi.mock("../navigation/router", () => ({ usePathname: vi.fn() }))

const server = createFakeServer()

beforeEach(() => {
    vi.mocked(usePathname).mockReturnValue("/")
})

test("stores the media of all AniList entries, and for an anime on several lists the list data of its last entry", async () => {
    const media = { id: 21 }
    server.replies["GET /anilist/collection"] = {
        MediaListCollection: {
            lists: [
                { entries: [{ media, status: "CURRENT", progress: 2 }, null, { status: "PLANNING" }] },
                null,
                {
                    entries: [
                        {
                            media,
                            status: "CURRENT",
                            progress: 3,
                            repeat: 1,
                            startedAt: { year: 2024, month: 3 },
                            completedAt: { year: 2024 },
                        },
                    ],
                },
            ],
        },
    }
    server.render(() => useAnilistCollectionLoader())
    const shown = server.render(() => ({
        mediaList: useAnilistAnimeMediaList(),
        listData: useAnilistListData(21),
        unused: useAnilistListData(21, false),
        refetch: useGetAnimeCollection().refetch,
    }))
    await waitFor(() => expect(shown.current.mediaList).toEqual([media, media]))
    const { listData } = shown.current
    expect(appStore.get(anilistListDataByMediaIdAtom)).toEqual({ 21: listData })
    expect(listData).toEqual({
        status: "CURRENT",
        progress: 3,
        score: 0,
        repeat: 1,
        startedAt: "2024-03-01T00:00:00.000Z",
        completedAt: undefined,
    })
    expect(shown.current.unused).toBeUndefined()

    server.refused.add("GET /anilist/collection")
    await act(() => shown.current.refetch())
    expect(shown.current.listData).toBe(listData)
})

test("keeps the list data undefined until the server responds, even if the user has no lists", async () => {
    appStore.set(anilistListDataByMediaIdAtom, undefined)
    server.replies["GET /anilist/collection"] = null
    server.render(() => useAnilistCollectionLoader())
    expect(appStore.get(anilistListDataByMediaIdAtom)).toBeUndefined()
    await waitFor(() => expect(appStore.get(anilistListDataByMediaIdAtom)).toEqual({}))
})

test("after a failure, requests the anime lists again on each new page, but reports only the first failure", async () => {
    appStore.set(anilistListDataByMediaIdAtom, undefined)
    server.replies["GET /anilist/collection"] = null
    server.refused.add("GET /anilist/collection")
    const client = server.render(() => {
        const [pathname, open] = useState("/search")
        vi.mocked(usePathname).mockReturnValue(pathname)
        useAnilistCollectionLoader()
        return { open }
    })
    await waitFor(() => expect(server.events).toHaveLength(2))
    act(() => client.current.open("/settings"))
    await waitFor(() => expect(server.events).toHaveLength(3))
    server.refused.clear()
    act(() => client.current.open("/schedule"))
    server.render(() => useGetAnimeCollection())
    await waitFor(() => expect(appStore.get(anilistListDataByMediaIdAtom)).toEqual({}))
    const request = "GET /anilist/collection"
    expect(server.events).toEqual([request, "error: Error: refused", request, request])
})

test("shares the library and the missing episodes with components that send no requests", async () => {
    server.replies["GET /library/collection"] = { stats: { totalFiles: 12 } }
    server.replies["GET /library/missing-episodes"] = {
        episodes: [{ baseAnime: { id: 21 } }, { baseAnime: { id: 34, isAdult: true } }],
    }
    server.render(() => [useLibraryCollectionLoader(), useMissingEpisodesLoader()])
    const shown = server.render(() => ({
        library: useLoadedLibraryCollection(),
        missing: useMissingEpisodeCount(),
        flags: [useHasMissingEpisodes(21), useHasMissingEpisodes(34), useHasMissingEpisodes(21, false)],
    }))
    await waitFor(() => expect(shown.current.missing).toBe(1))
    expect(shown.current).toMatchObject({ library: { stats: { totalFiles: 12 } }, flags: [true, false, false] })
})

test("doesn't request missing episodes on the schedule page, which requests them itself", async () => {
    vi.mocked(usePathname).mockReturnValue("/schedule")
    server.render(() => [useMissingEpisodesLoader(), useLibraryCollectionLoader()])
    await waitFor(() => expect(server.events).toContain("GET /library/collection"))
    expect(server.events).toHaveLength(1)
})
