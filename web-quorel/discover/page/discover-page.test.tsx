import { act, fireEvent, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { getUnixTime } from "date-fns"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { mediaPreviewModalAtom } from "@/entry/preview/media-preview-modal-state"
import { mockIntersectionObserver } from "@/ui/foundation/mock-intersection-observer"
import { discoverPageTypeAtom } from "../header/header-state"
import {
    discoverMangaGenresAtom,
    discoverPastSeasonGenresAtom,
    discoverTopSeasonGenresAtom,
    discoverTrendingGenresAtom,
} from "../sections/section-genres"
import { DiscoverPage } from "./discover-page"

const server = createFakeServer()
const STATIC = {
    id: 1,
    isAdult: false,
    type: "ANIME",
    countryOfOrigin: "JP",
    episodes: 12,
    title: { userPreferred: "Static" },
}
let enterView: () => void

beforeEach(() => {
    enterView = mockIntersectionObserver()
    Element.prototype.animate ??= vi.fn()
    appStore.set(serverStatusAtom, { settings: { library: { enableManga: true } } })
    server.replies = {
        "POST /anilist/list-anime": { Page: { media: [] } },
        "POST /anilist/list-recent-anime": { Page: { airingSchedules: [] } },
        "POST /manga/anilist/list": { Page: { media: [] } },
        "GET /anilist/list-missed-sequels": [],
    }
})
afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(discoverPageTypeAtom, "anime")
    appStore.set(mediaPreviewModalAtom, undefined)
    for (const genresAtom of [
        discoverTrendingGenresAtom,
        discoverTopSeasonGenresAtom,
        discoverPastSeasonGenresAtom,
        discoverMangaGenresAtom,
    ]) {
        appStore.set(genresAtom, [])
    }
})

/** Returns the requests without page numbers and airing times. */
const requests = () =>
    server.events
        .filter((event) => !event.startsWith("error"))
        .map((event) => event.replace(/"(page|perPage)":\d+,?|"airingAt_\w+":\d+,?/g, ""))

const section = async (heading: string) => {
    const found = (await screen.findByRole("heading", { name: heading })).parentElement
    return within(found as HTMLElement)
}

test("loads trending anime and airings first, and the other sections once, when they come into view", async () => {
    vi.useFakeTimers({ toFake: ["Date"], now: new Date(2026, 0, 20) })
    server.replies["GET /anilist/list-missed-sequels"] = [{ id: 9, title: { userPreferred: "Night Bus 2" } }]
    await renderOnTestPage(<DiscoverPage />, "/discover")
    await waitFor(() => expect(requests()).toHaveLength(2))
    expect(requests().toSorted()).toEqual([
        `POST /anilist/list-anime {"sort":["TRENDING_DESC"]}`,
        "POST /anilist/list-recent-anime {}",
    ])
    const window = { airingAt_greater: getUnixTime(new Date(2026, 0, 6)), airingAt_lesser: getUnixTime(new Date()) }
    expect(server.events).toContain(
        `POST /anilist/list-recent-anime ${JSON.stringify({ page: 1, perPage: 50, ...window })}`,
    )

    server.events = []
    act(enterView)
    await waitFor(() => expect(requests()).toHaveLength(5))
    act(enterView)
    expect(requests().toSorted()).toEqual([
        "GET /anilist/list-missed-sequels",
        `POST /anilist/list-anime {"sort":["SCORE_DESC"],"season":"FALL","seasonYear":2025}`,
        `POST /anilist/list-anime {"sort":["SCORE_DESC"],"season":"WINTER","seasonYear":2026}`,
        `POST /anilist/list-anime {"sort":["TRENDING_DESC"],"format":"MOVIE","status":["RELEASING","FINISHED"]}`,
        `POST /anilist/list-anime {"sort":["TRENDING_DESC"],"status":["NOT_YET_RELEASED"]}`,
    ])
    expect(await (await section("You Might Have Missed")).findByRole("link", { name: "Night Bus 2" })).toBeTruthy()
})

test("filters each anime section by its own genre", async () => {
    vi.useFakeTimers({ toFake: ["Date"], now: new Date(2026, 0, 20) })
    await renderOnTestPage(<DiscoverPage />, "/discover")
    act(enterView)
    await waitFor(() => expect(requests()).toHaveLength(7))
    server.events = []
    for (const [heading, genre] of [
        ["Trending Right Now", "Action"],
        ["Top of the Season", "Comedy"],
        ["Best of Last Season", "Drama"],
    ] as const) {
        fireEvent.click((await section(heading)).getByRole("button", { name: genre }))
    }
    await waitFor(() => expect(requests()).toHaveLength(3))
    expect(requests().toSorted()).toEqual([
        `POST /anilist/list-anime {"sort":["SCORE_DESC"],"season":"FALL","seasonYear":2025,"genres":["Drama"]}`,
        `POST /anilist/list-anime {"sort":["SCORE_DESC"],"season":"WINTER","seasonYear":2026,"genres":["Comedy"]}`,
        `POST /anilist/list-anime {"sort":["TRENDING_DESC"],"genres":["Action"]}`,
    ])
})

test("shows an error in a section that couldn't be loaded, without affecting the others", async () => {
    const now = Date.now() / 1000
    server.replies["POST /anilist/list-recent-anime"] = {
        Page: {
            airingSchedules: [
                { id: 1, episode: 4, airingAt: now - 6000, media: STATIC },
                { id: 2, episode: 3, airingAt: now - 600_000, media: STATIC },
                { id: 3, episode: 1, media: { ...STATIC, id: 3, format: "MOVIE" } },
            ],
        },
    }
    server.refused.add("POST /anilist/list-anime")
    await renderOnTestPage(<DiscoverPage />, "/discover")
    const trending = await section("Trending Right Now")
    expect(await trending.findByText("This could not be loaded")).toBeTruthy()
    const aired = await section("Aired Recently")
    const overlays = await waitFor(() => {
        const found = aired
            .getAllByText(/^(\d+|Movie)$/)
            .map((episode) => episode.closest("[data-media-entry-card-overlay]"))
        expect(found).toHaveLength(3)
        return found.map((overlay) => overlay?.textContent)
    })
    expect(overlays).toEqual(["4/122h ago", "3/127d ago", "Movie"])
    expect(aired.getAllByRole("link", { name: /^Static/ })[0]?.getAttribute("href")).toBe("/entry?id=1")

    server.refused.clear()
    server.replies["POST /anilist/list-anime"] = { Page: { media: [{ id: 5, title: { userPreferred: "Ashbridge" } }] } }
    fireEvent.click(trending.getByRole("button", { name: "Retry" }))
    expect(await trending.findByText("Ashbridge")).toBeTruthy()
})

test("shows that nothing was found if the response contains no data", async () => {
    server.replies["POST /anilist/list-anime"] = null
    await renderOnTestPage(<DiscoverPage />, "/discover")
    expect(await (await section("Trending Right Now")).findByText("Nothing was found")).toBeTruthy()
})

test("sorts the anime of a season by score, with unrated ones last", async () => {
    const media = [undefined, 70, null, 90].map((meanScore, id) => ({
        id,
        meanScore,
        title: { userPreferred: `Scored ${meanScore ?? `nothing ${id}`}` },
    }))
    server.replies["POST /anilist/list-anime"] = { Page: { media } }
    await renderOnTestPage(<DiscoverPage />, "/discover")
    act(enterView)
    const titles = await (await section("Top of the Season")).findAllByText(/^Scored/)
    expect(titles.map(({ textContent }) => textContent)).toEqual([
        "Scored 90",
        "Scored 70",
        "Scored nothing 0",
        "Scored nothing 2",
    ])
})

test("opens the tab from the URL, or else the previous one, and filters all manga sections by the same genre", async () => {
    const { unmount } = await renderOnTestPage(<DiscoverPage />, "/discover?type=manga")
    expect(await screen.findAllByRole("button", { name: "Action" })).toHaveLength(3)
    expect(requests().filter((request) => request.includes("list-anime"))).toEqual([])
    fireEvent.click((await section("Trending Manhwa")).getByRole("button", { name: "Action" }))
    await waitFor(() => expect(requests().filter((request) => request.includes(`"genres":["Action"]`))).toHaveLength(3))
    for (const genre of screen.getAllByRole("button", { name: "Action" })) {
        expect(genre.getAttribute("aria-current")).toBe("page")
    }
    const genres = within(screen.getByRole("navigation", { name: "Genres of Trending Manga" }))
    fireEvent.click(genres.getByRole("button", { name: "Comedy" }))
    await waitFor(() => expect(requests().filter((request) => request.includes(`"genres":["Comedy"]`))).toHaveLength(3))
    fireEvent.click(genres.getByRole("button", { name: "All" }))
    expect(genres.getByRole("button", { current: "page" }).textContent).toBe("All")

    unmount()
    appStore.set(serverStatusAtom, {})
    await renderOnTestPage(<DiscoverPage />, "/discover")
    expect(await screen.findByRole("heading", { name: "Trending Manga" })).toBeTruthy()
    expect(screen.queryByRole("button", { name: "Manga" })).toBeNull()
})

test("updates the header while the previous tab fades out, and requests the trending manga only once", async () => {
    server.replies["POST /manga/anilist/list"] = { Page: { media: [{ id: 1, title: { userPreferred: "Inkwell" } }] } }
    await renderOnTestPage(<DiscoverPage />, "/discover")
    const finished = screen.findByRole("link", { name: "Inkwell" })
    const animate = vi.spyOn(Element.prototype, "animate").mockReturnValue({ finished, cancel: vi.fn() } as never)
    fireEvent.click(screen.getByRole("button", { name: "Manga" }))
    const card = await (await section("Trending Manga")).findByRole("link", { name: "Inkwell" })
    expect(card.getAttribute("href")).toBe("/manga/entry?id=1")
    const [first] = screen.getAllByRole("link", { name: "Inkwell" })
    expect(first?.closest("[data-discover-page-header]")).toBeTruthy()
    animate.mockRestore()
    const asked = requests().filter((request) => request.includes(`"countryOfOrigin":"JP"`))
    expect(asked).toHaveLength(1)
})

test("requests two pages of airings, and shows an error if that fails", async () => {
    server.refused.add("POST /anilist/list-recent-anime")
    await renderOnTestPage(<DiscoverPage />, "/discover?type=schedule")
    const retry = await screen.findByRole("button", { name: "Retry" })
    expect(requests()).toContain(`POST /anilist/list-recent-anime {"notYetAired":true,"sort":["TIME"]}`)
    server.refused.clear()
    server.replies["POST /anilist/list-recent-anime"] = {
        Page: { airingSchedules: [{ id: 1, episode: 4, airingAt: getUnixTime(new Date()), media: STATIC }] },
    }
    fireEvent.click(retry)
    expect(await screen.findAllByText(/^Ep 4 airing at/)).toHaveLength(2)
    expect(screen.getByText("Today")).toBeTruthy()
})

test("opens the preview or the page of an anime in the airing schedule", async () => {
    server.replies["POST /anilist/list-recent-anime"] = {
        Page: { airingSchedules: [{ id: 1, airingAt: getUnixTime(new Date()), media: STATIC }] },
    }
    const { history } = await renderOnTestPage(<DiscoverPage />, "/discover?type=schedule")
    const [link] = (await screen.findAllByRole("link", { name: "Static" })) as [HTMLElement]
    expect(link.getAttribute("href")).toBe("/entry?id=1")

    fireEvent.contextMenu(link)
    await userEvent.click(await screen.findByRole("menuitem", { name: "Preview" }))
    expect(appStore.get(mediaPreviewModalAtom)).toEqual({ mediaId: 1, type: "anime" })
    fireEvent.contextMenu(link)
    await userEvent.click(await screen.findByRole("menuitem", { name: "Open page" }))
    expect(history.location.href).toBe("/entry?id=1")
})
