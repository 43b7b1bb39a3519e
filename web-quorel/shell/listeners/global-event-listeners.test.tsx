import { QueryObserver } from "@tanstack/react-query"
import { act, screen, waitFor } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { API_ENDPOINTS } from "@/core/api/endpoints"
import { createFakeServer } from "@/core/api/fake-server"
import { useGetLibraryExplorerFileTree } from "@/core/api/library-explorer"
import { usePathname } from "@/core/navigation/router"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { websocketConnectedAtom } from "@/core/socket/socket-state"
import { anilistLoginModalOpenAtom } from "@/core/state/anilist-login-modal"
import { appStore } from "@/core/state/app-store"
import { mangaCollectionEntryAtom } from "@/core/state/manga-collection"
import { syncIsActiveAtom } from "@/core/state/offline-sync"
import { queryClient } from "@/core/state/query-client"
import { serverStatusAtom } from "@/core/state/server-status"
import { externalPlayerUrlAtom } from "@/playback/start/external-player-url"
import { autoDownloaderQueueCountAtom } from "./auto-downloader-items"
import { GlobalEventListeners } from "./global-event-listeners"

const replace = vi.hoisted(() => vi.fn())
vi.mock("@/core/navigation/router", () => ({
    useIsPageShown: () => true,
    usePathname: vi.fn(),
    useRouter: () => ({ replace }),
}))
vi.mock("@/ui/feedback/loading-screen", () => ({ LoadingScreen: () => "Loading" }))

const server = createFakeServer()

beforeEach(() => {
    vi.mocked(usePathname).mockReturnValue("/")
    vi.spyOn(console, "info").mockReturnValue()
})

afterEach(() => {
    localStorage.clear()
    replace.mockClear()
    appStore.set(serverStatusAtom, undefined)
})

/** Renders the listeners, waits for the requests that they send on mount, and clears the recorded events. */
async function renderListeners() {
    const page = renderWithServerEvents(<GlobalEventListeners />)
    await waitFor(() => expect(server.events.length).toBeGreaterThanOrEqual(4))
    server.events = []
    return page
}

test("refetches queries one after the other for `chapter-download-queue-updated`, but in parallel for `invalidate-queries`", async () => {
    const { MANGA_DOWNLOAD } = API_ENDPOINTS
    const keys = [MANGA_DOWNLOAD.GetMangaDownloadData, MANGA_DOWNLOAD.GetMangaDownloadQueue].map(({ key }) => key)
    const steps: string[] = []
    const stops = keys.map((key, index) =>
        new QueryObserver(queryClient, {
            queryKey: [key, 21],
            queryFn: async () => {
                steps.push(`ask ${index}`)
                await new Promise((resolve) => setTimeout(resolve))
                steps.push(`got ${index}`)
                return null
            },
        }).subscribe(() => {}),
    )
    const page = await renderListeners()
    await waitFor(() => expect(steps).toHaveLength(4))

    steps.length = 0
    await page.push("chapter-download-queue-updated")
    await waitFor(() => expect(steps).toEqual(["ask 0", "got 0", "ask 1", "got 1"]))

    steps.length = 0
    await page.push("invalidate-queries", [...keys, "unknown"])
    await waitFor(() => expect(steps).toEqual(["ask 0", "ask 1", "got 0", "got 1"]))
    for (const stop of stops) stop()
})

test("after a connection loss, refetches failed requests and data that may have changed, but not search results", async () => {
    const { ANIME_COLLECTION, MANGA_DOWNLOAD, MEDIASTREAM, TORRENT_SEARCH } = API_ENDPOINTS
    const listKey = ANIME_COLLECTION.GetAnimeCollectionSchedule.key
    const postedListKey = MANGA_DOWNLOAD.GetMangaDownloadData.key
    const searchKey = TORRENT_SEARCH.SearchTorrent.key
    const failedStreamKey = MEDIASTREAM.RequestMediastreamMediaContainer.key
    const asked: string[] = []
    let isServerAway = false
    const stops = [listKey, postedListKey, searchKey, failedStreamKey].map((key) =>
        new QueryObserver(queryClient, {
            queryKey: [key, 21],
            queryFn: async () => {
                asked.push(key)
                if (isServerAway) throw new Error("away")
                return key
            },
        }).subscribe(() => {}),
    )
    appStore.set(websocketConnectedAtom, true)
    await renderListeners()
    act(() => appStore.set(websocketConnectedAtom, false))
    isServerAway = true
    await queryClient.refetchQueries({ queryKey: [failedStreamKey] })

    isServerAway = false
    asked.length = 0
    act(() => appStore.set(websocketConnectedAtom, true))
    await waitFor(() => expect(queryClient.getQueryState([failedStreamKey, 21])?.status).toBe("success"))
    expect(asked).toEqual([listKey, postedListKey, failedStreamKey])
    for (const stop of stops) stop()
})

test("after an automatic scan, refreshes the server's file tree before an open library explorer reloads it", async () => {
    const explorer = server.render(() => useGetLibraryExplorerFileTree())
    await waitFor(() => expect(explorer.current.isSuccess).toBe(true))
    const page = await renderListeners()
    await page.push("auto-scan-completed")
    const tree = "GET /library/explorer/file-tree"
    await waitFor(() => expect(server.events).toContain(tree))
    expect(server.events.slice(-2)).toEqual(["POST /library/explorer/file-tree/refresh", tree])
})

test("shows the server's messages as toasts", async () => {
    const page = await renderListeners()
    for (const kind of ["info", "success", "warning", "error"] as const) {
        await page.push(`${kind}-toast`, "Hello")
    }
    expect(server.events).toEqual(["info: Hello", "success: Hello", "warning: Hello", "error: Hello"])
})

test.each([
    { template: "", mediaId: 21, opened: [], events: ["error: External player link is not set."] },
    {
        template: "player://{url}",
        mediaId: 0,
        opened: ["player://http://server/episode"],
        events: ["info: Opening media file in external player."],
    },
    {
        template: "player://{url}#{subtitleUrls}",
        mediaId: 21,
        opened: ["player://http://server/episode#http://server/en,http://server/ja"],
        events: [
            "info: Opening media file in external player.",
            'POST /playback-manager/manual-tracking/start {"mediaId":21,"episodeNumber":3,"clientId":""}',
        ],
    },
])("opens and tracks an episode, if possible (external player: '$template', media: $mediaId)", async (expected) => {
    localStorage.setItem("tov-playback-external-player-link", JSON.stringify(expected.template))
    const open = vi.spyOn(window, "open").mockReturnValue(null)
    const page = await renderListeners()
    const { mediaId } = expected
    const subtitleUrls = ["http://server/en", "http://server/ja"]
    const episode = { url: "http://server/episode", mediaId, episodeNumber: 3, subtitleUrls }
    await page.push("external-player-open-url", episode)

    await waitFor(() => expect(server.events).toEqual(expected.events))
    expect(open.mock.calls.map(([url]) => url)).toEqual(expected.opened)
    if (expected.opened[0]) expect(appStore.get(externalPlayerUrlAtom)).toBe(expected.opened[0])
})

test("after a logout from AniList, reloads the status, shows a warning, reloads the lists, and opens the login a second later", async () => {
    const page = await renderListeners()
    const stop = new QueryObserver(queryClient, {
        queryKey: [API_ENDPOINTS.STATUS.GetStatus.key],
        queryFn: async () => server.events.push("status"),
    }).subscribe(() => {})
    await waitFor(() => expect(server.events).toEqual(["status"]))

    vi.useFakeTimers()
    await page.push("server-logged-out-anilist", "Logged out")
    await act(() => vi.advanceTimersByTimeAsync(990))
    expect(server.events.slice(0, 3)).toEqual(["status", "status", "warning: Logged out"])
    expect(server.events.slice(3)).toEqual(
        expect.arrayContaining(["GET /library/collection", "GET /anilist/collection", "GET /manga/collection"]),
    )
    expect(appStore.get(anilistLoginModalOpenAtom)).toBe(false)
    await act(() => vi.advanceTimersByTimeAsync(20))
    expect(appStore.get(anilistLoginModalOpenAtom)).toBe(true)
    stop()
})

test("offline sync counts as active while media are queued and the server is connected", async () => {
    appStore.set(websocketConnectedAtom, true)
    const page = await renderListeners()
    const states = [{ animeTasks: {}, mangaTasks: { 30: {} } }, { animeTasks: {}, mangaTasks: {} }, null]
    const shown = []
    for (const state of states) {
        await page.push("sync-local-queue-state", state)
        shown.push(appStore.get(syncIsActiveAtom))
    }
    expect(shown).toEqual([true, false, false])

    await page.push("sync-local-queue-state", states[0])
    act(() => appStore.set(websocketConnectedAtom, false))
    expect(appStore.get(syncIsActiveAtom)).toBe(false)
})

const { ANIME_ENTRIES, ANILIST, AUTO_DOWNLOADER, EXTENSIONS, LOCAL, MANGA, MANGA_DOWNLOAD, SCAN_SUMMARY } =
    API_ENDPOINTS

test.each([
    ["refreshed-anilist-anime-collection", [ANIME_ENTRIES.GetAnimeEntry, ANILIST.GetRawAnimeCollection]],
    ["refreshed-anilist-manga-collection", [MANGA.GetMangaEntry, MANGA.GetRawAnilistMangaCollection]],
    ["auto-scan-completed", [ANIME_ENTRIES.GetAnimeEntry, SCAN_SUMMARY.GetScanSummaries]],
    ["auto-downloader-item-added", [AUTO_DOWNLOADER.GetAutoDownloaderItems]],
    ["extensions-reloaded", [EXTENSIONS.GetAllExtensions, EXTENSIONS.ListMangaProviderExtensions]],
    ["extension-updates-found", [EXTENSIONS.GetExtensionUpdateData]],
    ["refreshed-manga-download-data", [MANGA_DOWNLOAD.GetMangaDownloadsList]],
    ["sync-local-finished", [LOCAL.LocalGetTrackedMediaItems]],
] as const)("the event '%s' marks cached data as outdated", async (event, operations) => {
    const page = await renderListeners()
    for (const { key } of operations) queryClient.setQueryData([key, 21], {})
    await page.push(event)
    for (const { key } of operations) {
        await waitFor(() => expect(queryClient.getQueryState([key, 21])?.isInvalidated).toBe(true))
    }
})

test("shares the user's manga with the cards of all pages", async () => {
    server.replies["GET /manga/collection"] = { lists: [{ entries: [{ mediaId: 31 }] }] }
    await renderListeners()
    await waitFor(() => expect(appStore.get(mangaCollectionEntryAtom(31))).toEqual({ mediaId: 31 }))
})

test("leaves delayed downloads out of the sidebar's count, and doesn't load the queue on the auto downloader's page", async () => {
    server.replies["GET /auto-downloader/items"] = [{ id: 1 }, { id: 2, isDelayed: true }]
    const page = await renderListeners()
    expect(appStore.get(autoDownloaderQueueCountAtom)).toBe(1)

    vi.mocked(usePathname).mockReturnValue("/auto-downloader")
    queryClient.clear()
    server.events = []
    renderWithServerEvents(<GlobalEventListeners />)
    await page.push("info-toast", "Done")
    await waitFor(() => expect(server.events).toContain("GET /library/collection"))
    expect(server.events.filter((event) => event.includes("auto-downloader"))).toEqual([])
})

test("leaves the offline pages when the server goes online", async () => {
    vi.mocked(usePathname).mockReturnValue("/offline/entry/anime")
    appStore.set(serverStatusAtom, { isOffline: true })
    await renderListeners()
    expect(screen.getByText("Loading")).toBeDefined()
    expect(replace).not.toHaveBeenCalled()

    act(() => appStore.set(serverStatusAtom, { isOffline: false }))
    expect(screen.queryByText("Loading")).toBeNull()
    expect(replace).toHaveBeenCalledExactlyOnceWith("/")
})
