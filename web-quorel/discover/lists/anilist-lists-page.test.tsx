/*
 * Renders the whole lists page against a fake server and checks what the user sees: sections,
 * filters, statistics, and the empty and error states. Tests open the page through showLists,
 * which sets the anime reply and the server status before rendering, and then wait for headings or
 * cards. The atoms live in the shared appStore and outlast a rendered page, so they are put back
 * after each test; otherwise a choice made in one test would carry over into the next.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { AnilistAnimeCollection } from "@/core/records/anilist-collection"
import type { AnilistStats } from "@/core/records/anilist-stats"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { EntryType } from "@/core/records/list-entry"
import type { ServerStatus } from "@/core/records/server-status"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { chooseOption } from "@/ui/fields/choose-option"
import { AnilistListsPage } from "./anilist-lists-page"
import { anilistListsMediaTypeAtom, anilistListsSelectedListAtom, resetAnilistListsAtom } from "./anilist-lists-state"

const server = createFakeServer()

beforeEach(() => {
    // Fills in animate only where the test DOM lacks it.
    Element.prototype.animate ??= vi.fn()
    // The anime collection has no reply here, because showLists sets it for each test.
    server.replies = {
        "GET /anilist/collection/raw/tags": {},
        "GET /manga/anilist/collection/raw": MANGA,
        "GET /manga/anilist/collection/raw/tags": {},
        "GET /anilist/stats": {},
    }
})

// Setting the type to anime also leaves the statistics tab. The reset atom covers only the filters
// and the search text, so the selected list has to be put back separately.
afterEach(() => {
    appStore.set(anilistListsMediaTypeAtom, "anime")
    appStore.set(anilistListsSelectedListAtom, "-")
    appStore.set(resetAnilistListsAtom)
    appStore.set(serverStatusAtom, undefined)
})

const entry = (id: number, title: string, genres: string[] = []) => ({
    media: { id, title: { userPreferred: title }, genres },
})

/**
 * Covers the edge cases of grouping: Completed comes before Watching, one entry is null,
 * Tidethread is in two lists, and two custom lists share a name. The null entry must not be
 * counted, so the current list shows 1.
 */
const ANIME: AnilistAnimeCollection = {
    MediaListCollection: {
        lists: [
            {
                name: "Completed",
                status: "COMPLETED",
                entries: [entry(1, "Salt Lamp"), entry(2, "Tidethread", ["Drama"])],
            },
            { name: "Watching", status: "CURRENT", entries: [entry(3, "Soraakari", ["Drama"]), null] },
            { name: "Rainy evenings", isCustomList: true, entries: [entry(2, "Tidethread", ["Drama"])] },
            { name: "Rainy evenings", isCustomList: true, entries: [entry(1, "Salt Lamp")] },
        ],
    },
}
/**
 * Has neither a completed nor a custom list, so a list selected for anime can be missing here.
 */
const MANGA: AnilistAnimeCollection = {
    MediaListCollection: {
        lists: [{ name: "Reading", status: "CURRENT", entries: [entry(8, "Inkwell"), entry(9, "Quartz Compass")] }],
    },
}

/**
 * Manga lists need enableManga, and the statistics tab needs a user who isn't simulated.
 */
const WITH_MANGA: ServerStatus = { user: {}, settings: { library: { enableManga: true } } }

async function showLists(status = WITH_MANGA, anime: AnilistAnimeCollection | null = ANIME) {
    server.replies["GET /anilist/collection/raw"] = anime
    appStore.set(serverStatusAtom, status)
    return renderOnTestPage(<AnilistListsPage />, "/lists")
}

/**
 * Compares the level 2 headings in page order. The count is part of the heading text, so a status
 * list with one entry reads "Current1", while custom lists have no count. It retries, because the
 * search is debounced and later sections may be drawn after the first.
 */
const expectHeadings = (...headings: string[]) =>
    waitFor(() =>
        expect(screen.queryAllByRole("heading", { level: 2 }).map(({ textContent }) => textContent)).toEqual(headings),
    )

test("shows a section for each list in the order of the statuses, and only lists with matches during a search", async () => {
    await showLists()
    await expectHeadings("Current1", "Completed2", "Rainy evenings", "Rainy evenings")

    // "t l" matches Salt Lamp across the space but no other title. Completed therefore drops from
    // 2 to 1, and of the two custom lists only the second remains.
    await userEvent.type(screen.getByRole("searchbox"), "t l")
    await expectHeadings("Completed1", "Rainy evenings")
    fireEvent.click(screen.getByRole("button", { name: "Reset filters" }))
    await expectHeadings("Current1", "Completed2", "Rainy evenings", "Rainy evenings")
})

test("when the user switches to manga, shows all lists if the selected list exists only for anime", async () => {
    await showLists()
    await chooseOption("List", "Completed")
    await expectHeadings("Completed2")
    // The name is offered once but belongs to two lists, so choosing it shows both.
    await chooseOption("List", "Rainy evenings")
    await expectHeadings("Rainy evenings", "Rainy evenings")
    // Manga has no list with the selected name, so the view falls back to all lists.
    fireEvent.click(screen.getByRole("button", { name: "Manga" }))
    await expectHeadings("Current2")
    expect(screen.getByRole("link", { name: "Quartz Compass" }).getAttribute("href")).toBe("/manga/entry?id=9")
})

test("filters and sorts the lists, and removes the filters when the user switches to manga", async () => {
    const match: AnimeMedia = {
        genres: ["Action"],
        format: "MOVIE",
        status: "RELEASING",
        season: "FALL",
        startDate: { year: 2020 },
    }
    // Titles 1 to 5 each differ from the match in one field. Title 7 equals the match and is told
    // apart only by its tags.
    const anime: AnimeMedia[] = [
        match,
        { ...match, genres: ["Drama"] },
        { ...match, format: "TV" },
        { ...match, status: "FINISHED" },
        { ...match, season: "SPRING" },
        { ...match, startDate: { year: 2019 } },
        { isAdult: true },
        match,
    ]
    // The index becomes the media id, so the ids expected below are positions in the array above.
    const entries = anime.map((media, id) => ({ media: { id, title: { userPreferred: `Title ${id}` }, ...media } }))
    // Tags come in a separate reply, keyed by media id. Title 7 has only one of the two tags
    // chosen below, so its absence shows that an entry needs all chosen tags.
    server.replies["GET /anilist/collection/raw/tags"] = { 0: ["4-koma", "Achromatic"], 7: ["Achromatic"] }
    server.replies["GET /manga/anilist/collection/raw/tags"] = { 9: ["4-koma"] }
    await showLists(
        { settings: { library: { enableManga: true }, anilist: { enableAdultContent: true } } },
        { MediaListCollection: { lists: [{ name: "Watching", status: "CURRENT", entries }] } },
    )
    // Reads the ids in document order, so this checks the sorting as well as the filtering.
    const expectCards = (...ids: number[]) =>
        waitFor(() => {
            const cards = document.querySelectorAll<HTMLElement>("[data-media-id]")
            expect(Array.from(cards, (card) => Number(card.dataset.mediaId))).toEqual(ids)
        })
    // The adult title 6 is included although the Adult switch is off. Turning the switch on
    // narrows the lists to adult titles.
    await expectCards(0, 1, 2, 3, 4, 5, 6, 7)
    await chooseOption("Genres", "Action")
    await chooseOption("Tags", "4-koma")
    await chooseOption("Tags", "Achromatic")
    await chooseOption("Format", "Movie")
    await chooseOption("Status", "Releasing")
    await chooseOption("Season", "Fall")
    await chooseOption("Year", "2020")
    await expectCards(0)
    // Both manga have no genres, so they would stay hidden if the Action filter were kept.
    fireEvent.click(screen.getByRole("button", { name: "Manga" }))
    await expectCards(8, 9)
    await chooseOption("Tags", "4-koma")
    await expectCards(9)

    // Switching back resets the filters again. Title 6 has no tags, so it can only appear once the
    // manga tag filter is gone.
    fireEvent.click(screen.getByRole("button", { name: "Anime" }))
    fireEvent.click(screen.getByRole("switch", { name: "Adult" }))
    await expectCards(6)
    fireEvent.click(screen.getByRole("switch", { name: "Adult" }))
    await chooseOption("Sorting", "Title (Z-A)")
    await expectCards(7, 6, 5, 4, 3, 2, 1, 0)
})

test("when the user returns, immediately shows all lists for the same search, so that the scroll position can be restored", async () => {
    const { unmount } = await showLists()
    fireEvent.change(screen.getByRole("searchbox"), { target: { value: "t" } })
    await expectHeadings("Completed2", "Rainy evenings", "Rainy evenings")
    unmount()

    // The ref callback runs when the page is first committed, so the first count is taken before
    // anything is awaited. React passes null when the element is removed, which adds undefined.
    const counts: (number | undefined)[] = []
    await renderOnTestPage(
        <div ref={(page) => void counts.push(page?.querySelectorAll("h2").length)}>
            <AnilistListsPage />
        </div>,
        "/lists",
    )
    // The kept search "t" matches three sections; without it there would be four. A view without
    // cached lists would start with one.
    expect(counts[0]).toBe(3)
})

test("shows the statistics of the user's anime and manga", async () => {
    // A DOM without layout reports a width of 0, so a fixed width gives components that measure
    // themselves room to draw.
    vi.spyOn(HTMLElement.prototype, "clientWidth", "get").mockReturnValue(800)
    // Relative to today, so that the figure for last year finds its entry whenever the test runs.
    const lastYear = new Date().getFullYear() - 1
    server.replies["GET /anilist/stats"] = {
        animeStats: {
            count: 41,
            episodesWatched: 520,
            minutesWatched: 14_400,
            meanScore: 76,
            scores: [{ score: 70, count: 3 }],
            statuses: [{ status: "CURRENT", count: 4 }],
            formats: [{ format: "TV", count: 30 }],
            genres: [
                { genre: "Drama", count: 12 },
                { genre: "Comedy", count: 3 },
            ],
            studios: [{ studio: { id: 1, name: "Atelier Yoru" }, count: 6 }],
            startYears: [{ startYear: lastYear, count: 5 }],
            releaseYears: [{ releaseYear: 1998, count: 2 }],
        },
        mangaStats: {
            count: 8,
            chaptersRead: 1200,
            statuses: [{ status: "CURRENT", count: 2 }],
            genres: [{ genre: "Mystery", count: 2, chaptersRead: 300 }],
        },
    } satisfies AnilistStats
    await showLists()
    fireEvent.click(screen.getByRole("button", { name: "Stats" }))
    const tabs = within(await screen.findByRole("navigation", { name: "Statistics" }))
    // Joins the texts of each figure's parts with spaces: the label, the value and, if there is
    // one, the line below.
    const figures = (type: EntryType) =>
        Array.from(document.querySelector(`[data-anilist-stats-${type}-hero]`)?.children ?? [], (figure) =>
            Array.from(figure.children, ({ textContent }) => textContent).join(" "),
        )
    // 14,400 minutes are 240 hours or 10.0 days, and a mean score of 76 is shown as 7.6. Only last
    // year has an entry in startYears, so this year shows 0.
    expect(figures("anime")).toEqual([
        "Total Anime 41",
        "Episodes 520",
        "Watch Time 10.0d 240 hours",
        "Mean Score 7.6",
        "Started This Year 0 No activity",
        `Started Last Year 5 ${lastYear}`,
    ])
    for (const [title, text] of [
        ["Score Distribution", "7"],
        ["List Status", "Watching (4)"],
        ["Formats", "30 titles"],
        ["Top Genres", "Drama"],
        ["Started by Year", `${lastYear}`],
        ["Release Years", "1998"],
        ["Top Studios", "Atelier Yoru"],
    ] as const) {
        // Limits the search to one card, because a text can occur elsewhere too: last year is also
        // in the figures above.
        const card = screen.getByRole("heading", { name: title }).closest("section") as HTMLElement
        expect(within(card).getByText(text)).toBeTruthy()
    }
    // Bars are relative to the genre with the most titles: 3 of Drama's 12 give 25.
    expect(screen.getByRole("progressbar", { name: "Comedy" }).getAttribute("aria-valuenow")).toBe("25")

    fireEvent.click(tabs.getByRole("button", { name: "Manga" }))
    // The thousands separator depends on the locale, so the expected text is formatted the same
    // way. A missing mean score becomes a dash.
    expect(figures("manga").slice(0, 3)).toEqual([
        "Total Manga 8",
        `Chapters ${(1200).toLocaleString()}`,
        "Mean Score -",
    ])
    expect(screen.getByText("Reading (2)")).toBeTruthy()
    expect(screen.getByText("300 chapters")).toBeTruthy()

    // The statistics have media type buttons of their own, so this looks only inside the page's
    // tabs.
    const lists = within(screen.getByRole("navigation", { name: "My lists" }))
    fireEvent.click(lists.getByRole("button", { name: "Anime" }))
    await expectHeadings("Current1", "Completed2", "Rainy evenings", "Rainy evenings")
})

test.each([
    ["empty", { MediaListCollection: { lists: [] } }],
    ["missing", null],
])("suggests browsing anime or manga if the lists are %s, but not if a search has no matches", async (_, lists) => {
    // Replaces the default manga reply, so that both media types are without lists.
    server.replies["GET /manga/anilist/collection/raw"] = lists
    await showLists(WITH_MANGA, lists)
    const browse = await screen.findByRole("link", { name: "Browse anime" })
    expect(browse.getAttribute("href")).toBe("/discover?type=anime")
    fireEvent.click(screen.getByRole("button", { name: "Manga" }))
    const browseManga = await screen.findByRole("link", { name: "Browse manga" })
    expect(browseManga.getAttribute("href")).toBe("/discover?type=manga")

    // With a search text, the lists count as filtered, so a short note replaces the link.
    fireEvent.change(screen.getByRole("searchbox"), { target: { value: "salt" } })
    await screen.findByText("No manga here. Try other filters or another list.")
    expect(screen.queryByRole("link", { name: "Browse manga" })).toBeNull()
})

test("shows an error if the lists couldn't be loaded", async () => {
    server.refused.add("GET /anilist/collection/raw")
    await showLists()
    const retry = await screen.findByRole("button", { name: "Retry" })
    // A failed request must not look like an empty collection.
    expect(screen.queryByRole("link", { name: "Browse anime" })).toBeNull()
    // Has to come before the click, because retrying sends the request again.
    server.refused.clear()
    fireEvent.click(retry)
    await expectHeadings("Current1", "Completed2", "Rainy evenings", "Rainy evenings")
})

test("neither shows nor requests statistics without an AniList account", async () => {
    // This user is simulated and manga isn't enabled, so anime is the only tab left.
    await showLists({ user: { isSimulated: true } })
    await expectHeadings("Current1", "Completed2", "Rainy evenings", "Rainy evenings")
    expect(screen.queryByRole("button", { name: "Stats" })).toBeNull()
    expect(screen.queryByRole("button", { name: "Manga" })).toBeNull()
    // Checked once the lists are shown, so that a request made during loading would already be
    // recorded.
    expect(server.events.some((event) => event.includes("/anilist/stats"))).toBe(false)
})
