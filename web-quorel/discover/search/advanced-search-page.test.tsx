/*
 * Tests the whole search page against a fake server, from the controls to the requests and the
 * resulting cards. Replies are set for each endpoint before every test, and a test can replace
 * them or refuse an endpoint. `openSearch` renders the page at an address, with a store that tests
 * can share between two renderings to check what is remembered. Requests run after typing pauses
 * or state changes, so most expectations about them have to wait.
 */
import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { createStore, Provider } from "jotai"
import { beforeEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { serverStatusAtom } from "@/core/state/server-status"
import { chooseOption } from "@/ui/fields/choose-option"
import { AdvancedSearchPage } from "./advanced-search-page"

const server = createFakeServer()
const ANIME = "POST /anilist/list-anime"
const MANGA = "POST /manga/anilist/list"

/**
 * Creates a reply with one entry per ID. The null at the end checks that empty entries from the
 * server don't become cards.
 */
function page(currentPage: number, hasNextPage: boolean, ...ids: number[]) {
    const media = ids.map((id) => ({ id, title: { userPreferred: `Title ${id}` } }))
    return { Page: { pageInfo: { currentPage, hasNextPage }, media: [...media, null] } }
}

beforeEach(() => {
    // Only the anime reply announces another page, so "Load more" appears for anime but not for
    // manga. The differing IDs reveal which endpoint supplied the cards.
    server.replies = {
        [ANIME]: page(1, true, 1, 2),
        [MANGA]: page(1, false, 7),
        "GET /extensions/list/custom-source": [],
    }
})

/**
 * The store outlives the rendered page. Passing the same one again simulates a user who returns to
 * the search.
 */
async function openSearch(address = "/search", store = createStore()) {
    const view = await renderOnTestPage(
        <Provider store={store}>
            <AdvancedSearchPage />
        </Provider>,
        address,
    )
    // A function, so that each attempt of `waitFor` reads the current cards, in document order.
    const cards = () =>
        Array.from(view.container.querySelectorAll<HTMLElement>("[data-media-id]"), (card) => card.dataset.mediaId)
    return { ...view, cards }
}

/** Returns the search requests without the parameters that have the same value in all of them. */
function searches() {
    return server.events
        .filter((event) => event.startsWith(ANIME) || event.startsWith(MANGA))
        .map((event) => {
            // An event is the endpoint followed by its JSON body, so the body starts at the first
            // brace. Filters that aren't set are absent from it, which lets the tests compare the
            // exact set of filters.
            const { perPage, isAdult, ...body } = JSON.parse(event.slice(event.indexOf("{")))
            return body
        })
}

const heading = () => screen.getByRole("heading", { level: 1 }).textContent

test("searches for a title when typing pauses, and clears it on a reset", async () => {
    const { cards } = await openSearch()
    await waitFor(() => expect(cards()).toEqual(["1", "2"]))
    const reset = () => screen.getByRole<HTMLButtonElement>("button", { name: "Reset filters" })
    const field = () => screen.getByRole<HTMLInputElement>("searchbox")
    expect(reset().disabled).toBe(true)
    expect(document.activeElement).toBe(field())

    await userEvent.type(field(), "paper kites")
    await waitFor(() => expect(heading()).toBe("Paper Kites"))
    // One request comes from opening the page and one from the title. A request for each typed
    // letter would give more.
    await waitFor(() => expect(searches()).toHaveLength(2))
    expect(searches()[1]).toEqual({ page: 1, search: "paper kites", sort: ["SEARCH_MATCH", "SCORE_DESC"] })

    await userEvent.click(reset())
    // No waiting is needed here, because a reset replaces the field directly instead of passing
    // through the typing pause.
    expect(field().value).toBe("")
    expect(heading()).toBe("Highest rated shows")
    expect(reset().disabled).toBe(true)
})

test("searches with all selected filters, keeps the type on a reset, and shows the first results", async () => {
    const store = createStore()
    // Without this setting, the page has no adult switch to click below.
    store.set(serverStatusAtom, { settings: { anilist: { enableAdultContent: true } } })
    const { cards } = await openSearch("/search", store)
    await chooseOption("Genres", "Action")
    await chooseOption("Genres", "Comedy")
    // Genres accumulate, and their labels follow each other without a separator.
    expect(screen.getByRole("combobox", { name: "Genres" }).textContent).toBe("ActionComedy")
    await chooseOption("Tags", "4-koma")
    await chooseOption("Tags", "Achromatic")
    await chooseOption("Year", "2020")
    await chooseOption("Status", "Finished")
    // Replaces "Finished", because the status filter holds one value. The expected request
    // therefore has only RELEASING.
    await chooseOption("Status", "Releasing")
    await chooseOption("Minimum score", "8")
    await chooseOption("Sorting", "Most popular")
    // The part of the request that must be equal for anime and manga. The year isn't in it,
    // because it is sent as `seasonYear` for anime and as `year` for manga.
    const common = {
        page: 1,
        genres: ["Action", "Comedy"],
        tags: ["4-koma", "Achromatic"],
        status: ["RELEASING"],
        averageScore_greater: 8,
        sort: ["POPULARITY_DESC"],
    }
    await chooseOption("Format", "Movie")
    await chooseOption("Season", "Fall")
    await waitFor(() =>
        expect(searches().at(-1)).toEqual({ ...common, format: "MOVIE", season: "FALL", seasonYear: 2020 }),
    )

    // Format and season belong to the anime search, so they must vanish from the next request
    // although the user didn't clear them.
    await chooseOption("Type", "Manga")
    await chooseOption("Country", "South Korea")
    await waitFor(() => expect(searches().at(-1)).toEqual({ ...common, year: 2020, countryOfOrigin: "KR" }))
    fireEvent.click(screen.getByRole("switch", { name: "Adult" }))
    // Checks the raw event, because `searches` leaves out `isAdult`.
    await waitFor(() => expect(server.events.at(-1)).toContain(`"isAdult":true`))

    window.scrollTo(0, 1500)
    const results = document.querySelector("[data-search-page-list]") as HTMLElement
    // Pretends that the results start 1000 pixels above the window. The page scrolls up only if
    // their top is negative.
    results.getBoundingClientRect = () => new DOMRect(0, -1000)
    fireEvent.click(screen.getByRole("button", { name: "Reset filters" }))
    expect(window.scrollY).toBe(0)
    await waitFor(() => expect(searches().at(-1)).toEqual({ page: 1, sort: ["SCORE_DESC"] }))
    // Card 7 exists only in the manga reply, which proves that the reset kept the type.
    await waitFor(() => expect(cards()).toEqual(["7"]))
    expect(screen.getByRole("link", { name: "Title 7" }).getAttribute("href")).toBe("/manga/entry?id=7")
})

test("adds only new media from further pages, and retries a failed page", async () => {
    const { cards } = await openSearch()
    const loadMore = await screen.findByRole("button", { name: "Load more" })
    server.refused.add(ANIME)
    await userEvent.click(loadMore)
    await waitFor(() => expect(server.events).toContain("error: Error: refused"))
    // A failed further page must not replace the cards that are already there with an error.
    expect(cards()).toEqual(["1", "2"])

    server.refused.clear()
    // Repeats ID 2 from the first page. It must not appear twice, so the expected cards are 1, 2
    // and 3.
    server.replies[ANIME] = page(2, false, 2, 3)
    loadMore.focus()
    // Pressing Enter causes a click whose `detail` is 0, which the list takes as keyboard use. Two
    // cards exist at that time, so index 2 of the longer list, card 3, gets the focus.
    await userEvent.keyboard("{Enter}")
    await waitFor(() => expect(cards()).toEqual(["1", "2", "3"]))
    await waitFor(() => expect(document.activeElement?.closest("[data-media-id='3']")).toBeTruthy())
    // The page that failed is requested again instead of being skipped.
    expect(searches().at(-1).page).toBe(2)
    expect(screen.queryByRole("button", { name: "Load more" })).toBeNull()
})

test("shows an error instead of an empty result if the search fails", async () => {
    server.refused.add(ANIME)
    const { cards } = await openSearch()
    const retry = await screen.findByRole("button", { name: "Retry" })
    expect(screen.queryByText("Nothing to see")).toBeNull()
    server.refused.clear()
    fireEvent.click(retry)
    await waitFor(() => expect(cards()).toEqual(["1", "2"]))

    // A successful reply without usable entries shows the empty message, unlike the refused one
    // above. Choosing a format starts the new search that receives it.
    server.replies[ANIME] = page(1, false)
    await chooseOption("Format", "Movie")
    await screen.findByText("Nothing to see")
})

test.each([
    { sources: [], links: [] },
    { sources: [{ id: "shelf" }], links: ["/custom-sources"] },
])("links to the custom sources if there are any: $links", async ({ sources, links }) => {
    server.replies["GET /extensions/list/custom-source"] = sources
    await openSearch()
    await waitFor(() => {
        const shown = screen.queryAllByRole("link", { name: "Custom sources" })
        expect(shown.map((link) => link.getAttribute("href"))).toEqual(links)
    })
})

test("uses the filters in the URL on each visit, and restores earlier filters when the user goes back", async () => {
    const store = createStore()
    const { history, unmount } = await openSearch("/search?genre=Action&sorting=TRENDING_DESC&format=MANGA", store)
    // The address contains no type, so the manga search follows from its format.
    expect(heading()).toBe("Trending Action manga")
    await chooseOption("Format", "One Shot")
    await waitFor(() =>
        expect(searches().at(-1)).toEqual({
            page: 1,
            genres: ["Action"],
            format: "ONE_SHOT",
            sort: ["TRENDING_DESC"],
        }),
    )

    const field = () => screen.getByRole<HTMLInputElement>("searchbox")
    await userEvent.type(field(), "kites")
    // The title takes the place of the whole description, although genre, sorting and format still
    // apply.
    await waitFor(() => expect(heading()).toBe("Kites"))

    // The user can open another search from a preview, without leaving the search page.
    const filters = "genre=Drama&tags=Travel&status=FINISHED&format=TV&season=FALL&year=2024"
    await act(async () => history.push(`/search?${filters}`))
    await waitFor(() => expect(heading()).toBe("Drama shows from Fall 2024"))
    // The title from the previous search must not leak into the new one, neither in the filters
    // nor in the field.
    expect(field().value).toBe("")
    await waitFor(() =>
        expect(searches().at(-1)).toEqual({
            page: 1,
            genres: ["Drama"],
            tags: ["Travel"],
            status: ["FINISHED"],
            format: "TV",
            season: "FALL",
            seasonYear: 2024,
            sort: ["SCORE_DESC"],
        }),
    )
    // Going back restores the filters as the user left them, including the typed title and "One
    // Shot", rather than those in the earlier address.
    await act(async () => history.back())
    await waitFor(() => expect(heading()).toBe("Kites"))
    expect(field().value).toBe("kites")
    expect(screen.getByRole("combobox", { name: "Format" }).textContent).toBe("One Shot")

    unmount()
    // An address without filters continues with the last ones from the shared store.
    await openSearch("/search", store)
    expect(heading()).toBe("Kites")
})
