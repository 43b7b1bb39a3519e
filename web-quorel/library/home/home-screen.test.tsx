import { act, fireEvent, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { HomeItem, HomeItemType } from "@/core/records/home-item"
import type { ServerStatus } from "@/core/records/server-status"
import { anilistAnimeMediaListAtom } from "@/core/state/anilist-anime-collection"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { serverStatusAtom } from "@/core/state/server-status"
import { libraryScannerModalOpenAtom } from "@/local-files/library-scanner-modal-state"
import { mockIntersectionObserver } from "@/ui/foundation/mock-intersection-observer"
import { libraryViewModeAtom } from "../collection/library-view-mode"
import { homeDiscoverHeaderTypeAtom } from "./home-discover-header-type"
import { HOME_ITEM_VERSIONS } from "./home-item-versions"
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
    appStore.set(homeSettingsModalOpenAtom, false)
    appStore.set(homeDiscoverHeaderTypeAtom, "anime")
    appStore.set(libraryViewModeAtom, "base")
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
    replies = {},
} = {}) {
    server.replies = {
        "GET /library/collection": library,
        "GET /status/home-items": items,
        "GET /continuity/history": {},
        "POST /extensions/all": {},
        ...replies,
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

const homeItem = (type: HomeItemType, options?: HomeItem["options"]): HomeItem => ({
    id: type,
    type,
    schemaVersion: HOME_ITEM_VERSIONS[type],
    options,
})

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
    expect(home.querySelector("[data-continue-watching-media-title]")?.textContent).toContain("Night Bus North")
    expect(server.events.some((event) => event.startsWith("POST /status/home-items"))).toBe(false)
})

test("shows the new layout after another window has changed it", async () => {
    const { home } = await showHome()
    server.replies["GET /status/home-items"] = [
        { id: "a", type: "centered-title", schemaVersion: 1, options: { text: "Good evening" } },
    ]
    await act(() => queryClient.refetchQueries())
    expect(await screen.findByText("Good evening")).toBeTruthy()
    expect(home.querySelector("[data-continue-watching-container]")).toBeNull()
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
    await waitFor(() =>
        expect({
            leadsTo,
            opensScanner: appStore.get(libraryScannerModalOpenAtom),
            opensSettings: !!screen.queryByRole("dialog", { name: "Home" }),
        }).toEqual({ leadsTo: undefined, opensScanner: false, opensSettings: false, ...effects }),
    )
})

test("an empty home screen suggests trending anime", async () => {
    await showHome({
        library: {},
        replies: {
            "POST /anilist/list-anime": { Page: { media: [{ id: 21, title: { userPreferred: "Paper Boats" } }] } },
        },
    })
    const section = within((await screen.findByText("Trending Right Now")).closest("section") as HTMLElement)
    expect(await section.findAllByText("Paper Boats")).not.toEqual([])
})

test("a carousel requests its media once it is visible, and sorts them by score", async () => {
    const items: HomeItem[] = [
        carousel("a", { name: "Mine", sorting: "TRENDING_DESC", genres: [], year: 0 }),
        carousel("b"),
        homeItem("anime-library"),
    ]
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

test.each<[HomeItemType, string, object]>([
    ["anime-carousel", "POST /anilist/list-anime", { season: "FALL", seasonYear: 2020 }],
    ["manga-carousel", "POST /manga/anilist/list", { year: 2020 }],
])("an item of type %s searches with all its options, and shows the found media", async (...given) => {
    const [type, request, period] = given
    const options: HomeItem["options"] = {
        name: "Mine",
        sorting: "SCORE",
        status: ["FINISHED"],
        format: "ONA",
        genres: ["Drama"],
        season: "FALL",
        year: 2020,
        countryOfOrigin: "JP",
    }
    await showHome({ items: [homeItem(type, options)] })
    server.replies[request] = { Page: { media: [{ id: 21, title: { userPreferred: "Inkbound" } }] } }
    await screen.findByText("Mine")
    act(enterView)
    const card = (await screen.findAllByText("Inkbound"))[0]?.closest("[data-media-id]")
    expect(card?.getAttribute("data-media-type")).toBe(type.split("-")[0])
    const search = {
        page: 1,
        perPage: 20,
        sort: ["SCORE"],
        status: ["FINISHED"],
        format: "ONA",
        genres: ["Drama"],
        countryOfOrigin: "JP",
        ...period,
    }
    expect(server.getBodies(request)).toEqual([search])
})

function lists(...ids: number[]) {
    const [watched, paused, rainy] = ids.map((id) => [{ media: { id, title: { userPreferred: `No. ${id}` } } }])
    return {
        MediaListCollection: {
            lists: [
                { name: "Watching", status: "CURRENT", entries: watched },
                { name: "Paused", status: "PAUSED", entries: paused },
                { name: "Rainy days", isCustomList: true, entries: rainy },
            ],
        },
    }
}

const MANGA = {
    "GET /manga/collection": {
        lists: ["CURRENT", "PAUSED"].map((type, index) => ({
            type,
            entries: [{ mediaId: 4 + index, media: { id: 4 + index, bannerImage: "manga.png" } }],
        })),
    },
    "GET /manga/latest-chapter-numbers": {},
    "GET /extensions/list/manga-provider": [],
}

test.each<[HomeItemType, HomeItem["options"], string[]]>([
    ["anime-library", {}, ["Currently watching: anime 7", "Paused: anime 8"]],
    ["anime-library", { statuses: ["PAUSED"], layout: "carousel" }, ["Paused: anime 8 in a carousel"]],
    ["local-anime-library", {}, ["Currently watching 1: anime 7", "Paused 1: anime 8"]],
    [
        "local-anime-library",
        { layout: "carousel" },
        ["Currently watching 1: anime 7 in a carousel", "Paused 1: anime 8 in a carousel"],
    ],
    ["my-lists", {}, ["Currently watching 1: anime 1", "Paused 1: anime 2"]],
    ["my-lists", { statuses: ["PAUSED"], layout: "carousel" }, ["Paused 1: anime 2 in a carousel"]],
    ["my-lists", { type: "manga", statuses: ["CURRENT"] }, ["Currently reading 1: manga 4"]],
    ["my-lists", { customListName: "Rainy days " }, ["Rainy days: anime 3"]],
    ["manga-library", { statuses: ["PAUSED"], layout: "carousel" }, ["Paused: manga 5 in a carousel"]],
])("an item of type %s with the options %j shows %j", async (type, options, shown) => {
    const paused = { type: "PAUSED", entries: [{ mediaId: 8, media: { id: 8 }, libraryData: {} }] }
    const { home } = await showHome({
        library: { lists: [...LIBRARY.lists, paused] },
        items: [homeItem(type, options)],
        replies: {
            "GET /anilist/collection/raw": lists(1, 2, 3),
            "GET /manga/anilist/collection/raw": lists(4, 5, 6),
            ...MANGA,
        },
    })
    const readSection = (section: Element) => {
        const card = section.querySelector("[data-media-id]")
        const cover = `${card?.getAttribute("data-media-type")} ${card?.getAttribute("data-media-id")}`
        const layout = section.querySelector(".UI-Carousel__item") ? " in a carousel" : ""
        const heading = Array.from(section.querySelector("h2")?.childNodes ?? [], ({ textContent }) => textContent)
        return `${heading.join(" ")}: ${cover}${layout}`
    }
    await waitFor(() => expect(Array.from(home.querySelectorAll("section"), readSection)).toEqual(shown))
})

test("shows the items in the chosen order, each with its own content", async () => {
    const { home } = await showHome({
        library: { ...LIBRARY, stats: { totalSize: "1.2 TB", totalFiles: 340, totalEntries: 25, totalShows: 20 } },
        items: [
            homeItem("library-upcoming-episodes"),
            homeItem("missed-sequels"),
            homeItem("aired-recently"),
            homeItem("local-anime-library-stats"),
            homeItem("anime-schedule-calendar", { type: "my-lists" }),
        ],
        replies: {
            "GET /library/upcoming-episodes": { episodes: [{ mediaId: 7, episodeNumber: 5 }] },
            "GET /anilist/list-missed-sequels": [media],
            "POST /anilist/list-recent-anime": {
                Page: {
                    airingSchedules: [
                        { id: 1, media: { ...media, isAdult: false, type: "ANIME", countryOfOrigin: "JP" } },
                    ],
                },
            },
            "GET /library/schedule": [],
            "GET /anilist/collection": {},
        },
    })
    await waitFor(() => {
        enterView()
        expect(home.textContent).toMatch(
            /Upcoming episodes.*Missed Sequels.*Aired Recently.*1\.2 TB.*340.*25.*20.*MonTue/,
        )
        expect(server.events).toContain("GET /library/schedule")
    })
})

const file = (name: string) => ({ path: `/anime/${name}.mkv` })

test("the toolbar's buttons and menu open dialogs with the library's files", async () => {
    await showHome({
        library: {
            ...LIBRARY,
            unmatchedLocalFiles: [file("Loose"), file("Trailer")],
            unmatchedGroups: [{ dir: "/anime", localFiles: [file("Loose")] }],
            unknownGroups: [{ mediaId: 9, localFiles: [file("Hidden")] }],
            ignoredLocalFiles: [file("Sample")],
        },
        status: { settings: { library: { libraryPath: "/anime" } } },
    })
    async function expectDialog(name: string, content: string) {
        const dialog = await screen.findByRole("dialog", { name })
        expect(await within(dialog).findByText(content)).toBeTruthy()
        await userEvent.keyboard("{Escape}")
        await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    }
    async function chooseTool(name: string) {
        await userEvent.click(screen.getByRole("button", { name: "Library tools" }))
        await userEvent.click(await screen.findByRole("menuitem", { name }))
    }
    await userEvent.click(screen.getByRole("button", { name: "Resolve unmatched (2)" }))
    await expectDialog("Unmatched files", "Loose.mkv")
    await userEvent.click(screen.getByRole("button", { name: "Resolve hidden media (1)" }))
    await expectDialog("Hidden Media", "Hidden.mkv")
    await userEvent.click(screen.getByRole("button", { name: "Home Settings" }))
    await expectDialog("Home", "Local anime only")
    await chooseTool("Ignored files")
    await expectDialog("Ignored files", "Sample.mkv")
    await chooseTool("Bulk actions")
    await expectDialog("Bulk actions", "Lock all files")
})

test('"Show unwatched only" hides anime without an episode to continue with, until the user chooses "Show all"', async () => {
    const finished = { mediaId: 8, media: { id: 8, title: { userPreferred: "Kites" } }, libraryData: {} }
    const [current] = LIBRARY.lists
    await showHome({
        library: {
            ...LIBRARY,
            lists: [
                { ...current, entries: [...(current?.entries ?? []), finished] },
                { type: "COMPLETED", entries: [{ mediaId: 9, media: { id: 9 } }] },
            ],
        },
    })
    expect(await screen.findByText("Completed")).toBeTruthy()
    const listHeader = within(screen.getByText("Currently watching").parentElement as HTMLElement)
    async function choose(name: string) {
        await userEvent.click(listHeader.getByRole("button", { name: "List options" }))
        await userEvent.click(await screen.findByRole("menuitem", { name }))
    }
    await choose("Show unwatched only")
    await waitFor(() => expect(screen.queryByText("Kites")).toBeNull())
    expect(screen.getAllByText("Night Bus North")).not.toEqual([])
    await choose("Show all")
    expect(await screen.findByText("Kites")).toBeTruthy()
})

test.each([
    ["dynamic", "anime-continue-watching", "a banner of its media"],
    ["dynamic", "manga-library", "a banner of its media"],
    ["custom", "anime-continue-watching", "the user's banner"],
    ["custom", "discover-header", "no banner"],
    ["none", "anime-continue-watching", "no banner"],
] as const)("with the banner type %s and %s as the first item, the background is %s", async (...given) => {
    const [libraryScreenBannerType, type, background] = given
    const { home } = await showHome({
        items: [homeItem(type)],
        status: { themeSettings: { libraryScreenBannerType, libraryScreenCustomBannerImage: "mine.png" } },
        replies: MANGA,
    })
    const readBackground = () => {
        if (home.querySelector("[data-library-header-container]")) return "a banner of its media"
        return home.querySelector("[data-custom-library-banner-container]") ? "the user's banner" : "no banner"
    }
    await waitFor(() => expect(readBackground()).toBe(background))
})

test.each([
    ["anime", "POST /anilist/list-anime", "Tidethread"],
    ["manga", "POST /manga/anilist/list", "Inkbound"],
] as const)("the discover header shows trending %s if they were chosen", async (type, request, title) => {
    appStore.set(homeDiscoverHeaderTypeAtom, type)
    await showHome({
        items: [homeItem("discover-header")],
        replies: { [request]: { Page: { media: [{ id: 21, title: { userPreferred: title } }] } } },
    })
    expect(await screen.findAllByText(title)).not.toEqual([])
})

test("after a switch to streaming, the library contains the streamed anime", async () => {
    await showHome({ status: { settings: { library: {} } } })
    const stream = { anime: [{ id: 8, title: { userPreferred: "Kites" } }] }
    server.replies["GET /library/collection"] = { ...LIBRARY, stream }
    await userEvent.click(screen.getByRole("button", { name: "Home Settings" }))
    await userEvent.click(await screen.findByRole("radio", { name: "Local anime + Streaming" }))
    expect(await screen.findByText("Kites")).toBeTruthy()
})

test("a friend's library has no buttons for files", async () => {
    const [current] = LIBRARY.lists
    const entries = [...(current?.entries ?? []), { mediaId: 8, media: { id: 8 }, covenaLibraryData: {} }]
    await showHome({
        library: { lists: [{ ...current, entries }] },
        status: { settings: { library: { libraryPath: "/anime" } } },
    })
    expect(screen.getByRole("img", { name: /'s Library$/ })).toBeTruthy()
    expect(screen.queryByRole("button", { name: "Refresh" })).toBeNull()
})

test("switches to the detailed library and back", async () => {
    await showHome()
    await userEvent.click(screen.getByRole("button", { name: "Local Anime Library" }))
    expect(await screen.findByRole("searchbox", { name: "Search by title" })).toBeTruthy()
    await userEvent.click(screen.getByRole("button", { name: "Home" }))
    expect(await screen.findByText("Continue watching")).toBeTruthy()
})

test("switches from the detailed view to the home items if the library is empty", async () => {
    appStore.set(libraryViewModeAtom, "detailed")
    const items: HomeItem[] = [{ id: "a", type: "centered-title", schemaVersion: 1, options: { text: "Good evening" } }]
    await showHome({ library: {}, items })
    expect(await screen.findByText("Good evening")).toBeTruthy()
})
