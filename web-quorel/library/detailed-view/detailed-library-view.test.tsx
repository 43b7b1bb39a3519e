import { act, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { serverStatusAtom } from "@/core/state/server-status"
import { chooseOption } from "@/ui/fields/choose-option"
import { libraryViewModeAtom } from "../collection/library-view-mode"
import {
    DETAILED_LIBRARY_DEFAULT_FILTERS,
    detailedLibraryFiltersAtom,
    detailedLibrarySelectedListAtom,
    detailedLibraryTitleQueryAtom,
} from "./detailed-library-state"
import { DetailedLibraryView, type DetailedLibraryViewProps } from "./detailed-library-view"

const server = createFakeServer()
const COLLECTION = "GET /library/collection"

function entry(mediaId: number, userPreferred: string, score: number, format = "TV") {
    return { mediaId, media: { id: mediaId, title: { userPreferred }, format }, listData: { score }, libraryData: {} }
}
const current = { type: "CURRENT", entries: [entry(1, "Ferries", 5), entry(2, "Biscuits", 9, "MOVIE")] }
const paused = { type: "PAUSED", entries: [entry(3, "Drizzle", 7)] }

beforeEach(() => {
    server.replies = {
        [COLLECTION]: { lists: [paused, current] },
        "GET /continuity/history": {},
        "GET /anilist/collection/raw/tags": { 1: ["Ships"] },
    }
    setSorting("TITLE")
})

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(detailedLibraryFiltersAtom, { filters: DETAILED_LIBRARY_DEFAULT_FILTERS })
    appStore.set(detailedLibrarySelectedListAtom, "-")
})

function setSorting(animeLibraryCollectionDefaultSorting: string): void {
    appStore.set(serverStatusAtom, { themeSettings: { animeLibraryCollectionDefaultSorting } })
}

async function showLibrary(props: Partial<DetailedLibraryViewProps> = {}) {
    const page = await renderOnTestPage(
        <DetailedLibraryView isLoading={false} hasEntries isCovenaLibrary={false} {...props} />,
    )
    const titles = () =>
        Array.from(
            page.container.querySelectorAll("[data-media-id]"),
            (card) => card.textContent?.match(/[A-Z][a-z]+/)?.[0],
        )
    await waitFor(() => expect(titles()).not.toEqual([]))
    return { ...page, titles }
}

test("keeps the chosen sorting after a refetch and a remount, until the sorting in the settings changes", async () => {
    const { titles, unmount } = await showLibrary()
    await waitFor(() => expect(titles()).toEqual(["Biscuits", "Ferries", "Drizzle"]))
    await chooseOption("Sorting", "Lowest score")
    await waitFor(() => expect(titles()).toEqual(["Ferries", "Biscuits", "Drizzle"]))

    server.replies[COLLECTION] = {
        lists: [paused, { ...current, entries: [...current.entries, entry(4, "Aerials", 1)] }],
    }
    await act(() => queryClient.refetchQueries())
    await waitFor(() => expect(titles()).toEqual(["Aerials", "Ferries", "Biscuits", "Drizzle"]))

    unmount()
    const next = await showLibrary()
    await waitFor(() => expect(next.titles()).toEqual(["Aerials", "Ferries", "Biscuits", "Drizzle"]))
    act(() => setSorting("TITLE_DESC"))
    await waitFor(() => expect(next.titles()).toEqual(["Ferries", "Biscuits", "Aerials", "Drizzle"]))
})

test("shows only anime that match the filters, and all anime after a reset", async () => {
    const { titles } = await showLibrary({ isHomeItem: true })
    const reset = () => screen.getByRole("button", { name: "Reset filters" })
    expect(reset()).toHaveProperty("disabled", true)
    await chooseOption("Format", "Movie")
    await waitFor(() => expect(titles()).toEqual(["Biscuits"]))
    await chooseOption("Status", "Hiatus")
    expect(await screen.findByText("Nothing to see")).toBeTruthy()
    await userEvent.click(reset())
    await waitFor(() => expect(titles()).toEqual(["Biscuits", "Ferries", "Drizzle"]))
})

test("filters by season, year, tag, genre and adult content, and sorts by the last time of watching", async () => {
    const media = (id: number, title: string, rest: object) => ({
        mediaId: id,
        media: { id, title: { userPreferred: title }, ...rest },
    })
    const entries = [
        media(1, "Ferries", { season: "FALL", genres: ["Drama"] }),
        media(2, "Biscuits", { season: "FALL", seasonYear: 2020, genres: ["Drama", "Music"] }),
        media(3, "Drizzle", { seasonYear: 2020, genres: ["Music"] }),
        media(4, "Adult", { isAdult: true }),
    ]
    server.replies[COLLECTION] = { lists: [{ type: "CURRENT", entries }] }
    server.replies["GET /anilist/collection/raw/tags"] = { 1: ["Acting"], 2: ["Food"] }
    server.replies["GET /continuity/history"] = { 3: { timeUpdated: "2024-02-01" }, 1: { timeUpdated: "2024-01-01" } }
    appStore.set(serverStatusAtom, { settings: { anilist: { enableAdultContent: true } } })
    const { titles } = await showLibrary()
    const expectTitles = (...expected: string[]) => waitFor(() => expect(titles()).toEqual(expected))
    const click = (name: string) => userEvent.click(screen.getByRole("button", { name }))
    async function reset() {
        await click("Reset filters")
        await expectTitles("Adult", "Biscuits", "Drizzle", "Ferries")
    }

    await chooseOption("Season", "Fall")
    await expectTitles("Biscuits", "Ferries")
    await chooseOption("Year", "2020")
    await expectTitles("Biscuits")
    await reset()
    await chooseOption("Tags", "Acting")
    await expectTitles("Ferries")
    await reset()

    await click("Drama")
    await expectTitles("Biscuits", "Ferries")
    await click("Music")
    await expectTitles("Biscuits")
    await reset()
    await chooseOption("Sorting", "Most recent watch")
    await expectTitles("Drizzle", "Ferries", "Adult", "Biscuits")
    await userEvent.click(screen.getByRole("switch", { name: "Adult" }))
    await expectTitles("Adult")
})

test("clears the title search when its field unmounts", async () => {
    const { titles, unmount } = await showLibrary()
    await userEvent.type(screen.getByRole("searchbox"), "driz")
    await waitFor(() => expect(titles()).toEqual(["Drizzle"]))
    unmount()
    expect(appStore.get(detailedLibraryTitleQueryAtom)).toBe("")
})

test('forgets the selected list when the view unmounts, but keeps "All" selected', async () => {
    const { titles, unmount } = await showLibrary()
    await userEvent.click(screen.getByRole("button", { name: "Paused" }))
    await waitFor(() => expect(titles()).toEqual(["Drizzle"]))
    unmount()

    const next = await showLibrary()
    await waitFor(() => expect(next.titles()).toHaveLength(3))
    await userEvent.click(screen.getAllByRole("button", { name: "All" })[0] as HTMLElement)
    await waitFor(() => expect(next.titles()).toEqual(["Biscuits", "Drizzle", "Ferries"]))
    await userEvent.type(screen.getByRole("searchbox"), "er")
    await waitFor(() => expect(next.titles()).toEqual(["Ferries"]))
    next.unmount()

    const last = await showLibrary()
    await waitFor(() => expect(last.titles()).toEqual(["Biscuits", "Drizzle", "Ferries"]))
})

test("a Covena host's library has its own heading, no disk size, and a button back to the home screen", async () => {
    appStore.set(libraryViewModeAtom, "detailed")
    await showLibrary({ isCovenaLibrary: true })
    expect(screen.getByRole("heading", { name: "Host's Library" })).toBeTruthy()
    expect(screen.queryByText("Library")).toBeNull()
    await userEvent.click(screen.getByRole("button", { name: "Back to home" }))
    expect(appStore.get(libraryViewModeAtom)).toBe("base")
})
