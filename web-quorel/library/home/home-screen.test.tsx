import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { HomeItem } from "@/core/records/home-item"
import type { ServerStatus } from "@/core/records/server-status"
import { anilistAnimeMediaListAtom } from "@/core/state/anilist-anime-collection"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { libraryScannerModalOpenAtom } from "@/local-files/library-scanner-modal-state"
import { mockIntersectionObserver } from "@/ui/foundation/mock-intersection-observer"
import { libraryViewModeAtom } from "../collection/library-view-mode"
import { HomeScreen } from "./home-screen"
import { homeSettingsModalOpenAtom } from "./home-settings-modal-state"

const server = createFakeServer()
let enterView: () => void

beforeEach(() => {
    enterView = mockIntersectionObserver()
    Element.prototype.animate ??= vi.fn()
    vi.stubGlobal("innerWidth", 1440)
})

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(anilistAnimeMediaListAtom, undefined)
})

const media = { id: 7, title: { userPreferred: "Night Bus North" } }
const episode: AnimeEntryEpisode = {
    displayTitle: "Episode 4",
    episodeNumber: 4,
    baseAnime: { ...media, isAdult: false },
}
const LIBRARY = {
    lists: [{ type: "CURRENT", status: "CURRENT", entries: [{ mediaId: 7, media, libraryData: {} }] }],
    continueWatchingList: [episode],
}

async function showHome({
    library = LIBRARY as unknown,
    items = null as HomeItem[] | null,
    status = {} as ServerStatus,
} = {}) {
    server.replies = {
        "GET /library/collection": library,
        "GET /status/home-items": items,
        "GET /continuity/history": {},
    }
    appStore.set(serverStatusAtom, status)
    const { container, ...page } = await renderOnTestPage(<HomeScreen />)
    const home = await waitFor(() => {
        const found = container.querySelector("[data-home-screen]")
        if (!found) throw new Error("The home screen is still loading")
        return found
    })
    return { home, ...page }
}

const carousel = (id: string, options?: HomeItem["options"], schemaVersion = 3): HomeItem => ({
    id,
    type: "anime-carousel",
    schemaVersion,
    options,
})

test("without a stored layout, shows the episodes to continue with before the library", async () => {
    const { home } = await showHome()
    const headings = Array.from(home.querySelectorAll("h2"), (heading) => heading.textContent)
    expect(headings).toEqual(["Continue watching", "Currently watching"])
    expect(server.events.some((event) => event.startsWith("POST /status/home-items"))).toBe(false)
})

test("hides a header that isn't the first item, and adds no divider before the library", async () => {
    const { home } = await showHome({
        items: [
            { id: "a", type: "centered-title", schemaVersion: 1, options: { text: "Good evening" } },
            { id: "b", type: "anime-continue-watching-header", schemaVersion: 1 },
            { id: "c", type: "anime-library", schemaVersion: 2 },
            { id: "d", type: "unheard-of" as HomeItem["type"], schemaVersion: 1 },
        ],
    })
    // Items below the library are rendered later.
    expect(await screen.findByText("Item not found")).toBeTruthy()
    expect(home.querySelector("[data-continue-watching-header]")).toBeNull()
    const dividers = home.querySelectorAll("[data-home-screen-item-divider]")
    expect(Array.from(dividers, (divider) => divider.getAttribute("data-home-screen-item-divider"))).toEqual([
        "2",
        "true",
    ])
})

test("a narrow window shows the continue-watching row instead of the header", async () => {
    const { home } = await showHome({
        items: [{ id: "a", type: "anime-continue-watching-header", schemaVersion: 1 }],
    })
    const drawn = () => [
        !!home.querySelector("[data-continue-watching-header]"),
        !!home.querySelector("[data-continue-watching-container]"),
    ]
    expect(drawn()).toEqual([true, false])
    vi.stubGlobal("innerWidth", 1023)
    act(() => void window.dispatchEvent(new Event("resize")))
    expect(drawn()).toEqual([false, true])
})

test("doesn't treat a library that failed to load as empty, and can retry", async () => {
    server.refused.add("GET /library/collection")
    const { home } = await showHome({ items: [carousel("a"), { id: "b", type: "anime-library", schemaVersion: 2 }] })
    expect(home.getAttribute("data-home-screen")).not.toBe("no-entries")
    expect(home.textContent).toContain("Your library could not be loaded")
    expect(await screen.findByText("Anime Carousel")).toBeTruthy()

    server.refused.clear()
    fireEvent.click(screen.getByRole("button", { name: "Retry" }))
    expect(await screen.findByText("Currently watching")).toBeTruthy()
})

test("keeps showing the home screen if the layout editor fails to load the layout", async () => {
    server.refused.add("GET /status/home-items")
    const { home } = await showHome()
    act(() => appStore.set(homeSettingsModalOpenAtom, true))
    expect(await screen.findByText("Your layout could not be loaded")).toBeTruthy()
    expect(home.isConnected).toBe(true)
    act(() => appStore.set(homeSettingsModalOpenAtom, false))
})

const COLLECTION = [{ id: 1 }]

test.each<[string, ServerStatus, object[] | undefined, string, object]>([
    [
        "a library folder",
        { settings: { library: { libraryPath: "/anime" } } },
        COLLECTION,
        "Scan your anime library",
        { opensScanner: true },
    ],
    ["no folder and no anime list", {}, undefined, "Add series to your collection", { leadsTo: "/discover" }],
    ["an anime list", {}, COLLECTION, "Add currently watched series to the library", { opensSettings: true }],
    [
        "streaming enabled",
        { torrentstreamSettings: { includeInLibrary: true } },
        COLLECTION,
        "No series are currently being watched",
        {},
    ],
])("an empty library with %s suggests the next step", async (_, status, collection, text, effects) => {
    appStore.set(anilistAnimeMediaListAtom, collection)
    appStore.set(libraryScannerModalOpenAtom, false)
    appStore.set(homeSettingsModalOpenAtom, false)
    const { home } = await showHome({ library: {}, status })
    expect(home.getAttribute("data-home-screen")).toBe("no-entries")

    const step = screen.getByText(text)
    const leadsTo = step.closest("a")?.getAttribute("href")
    if (!leadsTo) fireEvent.click(step)
    expect({
        leadsTo,
        opensScanner: appStore.get(libraryScannerModalOpenAtom),
        opensSettings: appStore.get(homeSettingsModalOpenAtom),
    }).toEqual({ leadsTo: undefined, opensScanner: false, opensSettings: false, ...effects })
})

test("a carousel requests its media once it is visible, and sorts them by score", async () => {
    const items = [carousel("a", { name: "Mine", sorting: "TRENDING_DESC", genres: [], year: 0 }), carousel("b")]
    await showHome({ library: {}, items })
    const found = [5, 9].map((score) => ({ id: score, meanScore: score, title: { userPreferred: `Scored ${score}` } }))
    const request = `POST /anilist/list-anime`
    server.replies[request] = { Page: { media: [found[0], null, found[1]] } }
    await screen.findByText("Mine")
    const requests = () => server.events.filter((event) => event.startsWith(request))
    expect(requests()).toEqual([])

    act(enterView)
    expect(await screen.findByText(/"Anime Carousel" cannot be displayed/)).toBeTruthy()
    const titles = await screen.findAllByText(/^Scored/)
    expect(titles.map(({ textContent }) => textContent)).toEqual(["Scored 9", "Scored 5"])
    expect(requests()).toEqual([
        `${request} ${JSON.stringify({ page: 1, perPage: 20, sort: ["TRENDING_DESC"], status: ["RELEASING", "FINISHED"] })}`,
    ])
})

test("switches from the detailed view to the home items if the library is empty", async () => {
    appStore.set(libraryViewModeAtom, "detailed")
    const items: HomeItem[] = [{ id: "a", type: "centered-title", schemaVersion: 1, options: { text: "Good evening" } }]
    await showHome({ library: {}, items })
    expect(await screen.findByText("Good evening")).toBeTruthy()
    appStore.set(libraryViewModeAtom, "base")
})
