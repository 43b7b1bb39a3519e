import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import { Fragment } from "react"
import { afterEach, beforeEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { ListStatus } from "@/core/records/list-entry"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { serverStatusAtom } from "@/core/state/server-status"
import { type TovCommandContextValue, tovCommandInjectablesAtom } from "@/core/state/tov-command-injectables"
import { mangaPreferencesSyncedAtom } from "../preferences/manga-preferences"
import { HomeMangaLibrary } from "./home-manga-library"
import { HomeMangaLibraryHeader } from "./home-manga-library-header"
import { mangaLibraryBannerImageAtom, mangaLibraryBannerMediaAtom } from "./manga-library-banner"
import { MangaLibraryPage } from "./manga-library-page"
import { mangaLibraryParamsAtom, mangaLibraryParamsInputAtom } from "./manga-library-params"

const server = createFakeServer()
const COLLECTION = "GET /manga/collection"
const initialParams = appStore.get(mangaLibraryParamsAtom)

const list = (type: ListStatus, ...ids: number[]) => ({
    type,
    entries: ids.map((id) => ({
        mediaId: id,
        media: {
            id,
            title: { userPreferred: `Manga ${id}`, romaji: `Manga ${id}` },
            bannerImage: `${id}.png`,
            genres: [id % 2 ? "Odd" : "Even"],
        },
        listData: { status: type, progress: 40 + id },
    })),
})

beforeEach(() => {
    server.replies = {
        [COLLECTION]: { lists: [list("CURRENT", 1, 2), list("PLANNING", 3)] },
        "GET /manga/latest-chapter-numbers": {},
        "GET /manga/source-refresh": undefined,
        "GET /extensions/list/manga-provider": [],
    }
    appStore.set(serverStatusAtom, { themeSettings: { id: 7, hideTopNavbar: true } })
})

afterEach(() => {
    appStore.set(mangaLibraryParamsAtom, initialParams)
    appStore.set(mangaLibraryParamsInputAtom, initialParams)
    appStore.set(mangaLibraryBannerImageAtom, null)
    appStore.set(mangaLibraryBannerMediaAtom, null)
    appStore.set(mangaPreferencesSyncedAtom, false)
    appStore.set(serverStatusAtom, undefined)
})

const headings = () => Array.from(document.querySelectorAll("h2"), ({ textContent }) => textContent)

async function choose(item: string) {
    fireEvent.keyDown(await screen.findByRole("button", { name: "Manga list actions" }), { key: "Enter" })
    fireEvent.click(await screen.findByRole("menuitem", { name: item }))
}

test("merges the lists if a genre is selected on the manga page, and ignores genres on the home screen", async () => {
    appStore.set(serverStatusAtom, { themeSettings: { mangaLibraryCollectionDefaultSorting: "TITLE_DESC" } })
    server.replies[COLLECTION] = { lists: [list("CURRENT", 1, 2, 5), list("PLANNING", 3)] }
    const page = await renderOnTestPage(<MangaLibraryPage />)
    await waitFor(() => expect(headings()).toEqual(["Continue reading", "Planning"]))
    screen.getByText("41")
    fireEvent.click(screen.getByRole("button", { name: "Odd" }))
    await waitFor(() => expect(headings()).toEqual([]))
    const shown = screen.getAllByText(/^Manga \d$/).map(({ textContent }) => textContent)
    expect(shown).toEqual(["Manga 5", "Manga 1", "Manga 3"])
    page.unmount()

    await renderOnTestPage(
        <HomeMangaLibrary item={{ options: { statuses: ["CURRENT"], layout: "carousel" } }} index={0} />,
    )
    await waitFor(() => expect(headings()).toEqual(["Continue reading"]))
    expect(screen.getByText("Manga 2").closest("[aria-roledescription=slide]")).toBeTruthy()
})

test.each([
    ["no manga", [list("CURRENT")], ["No manga found"]],
    ["only completed manga", [list("COMPLETED", 1)], []],
])("shows no lists for a library with %s", async (_, lists, shown) => {
    server.replies[COLLECTION] = { lists }
    await renderOnTestPage(<MangaLibraryPage />)
    await waitFor(() => expect(document.querySelector("[aria-busy]")).toBeNull())
    expect(headings()).toEqual(shown)
})

test("hides unread counts without reverting other theme settings, and stores the filter for unread chapters", async () => {
    server.replies["GET /status"] = { themeSettings: { id: 7, hideTopNavbar: true, accentColor: "#c17e21" } }
    await renderOnTestPage(<MangaLibraryPage />)
    await choose("Hide unread counts")
    await waitFor(() => expect(server.events.some((event) => event.startsWith("PATCH /theme"))).toBe(true))
    const saved = server.events.find((event) => event.startsWith("PATCH /theme"))?.slice("PATCH /theme ".length)
    expect(JSON.parse(saved ?? "").theme).toMatchObject({
        id: 7,
        hideTopNavbar: true,
        accentColor: "#c17e21",
        showMangaUnreadCount: false,
    })
    await choose("Show unread counts")
    await waitFor(() =>
        expect(server.events).toContainEqual(expect.stringMatching(/^PATCH \/theme.*"showMangaUnreadCount":true/)),
    )

    await choose("Unread chapters only")
    expect(appStore.get(mangaLibraryParamsAtom)).toEqual({ ...initialParams, unreadOnly: true })
    expect(localStorage.getItem("tov-manga-library-unread-only")).toBe("true")
    fireEvent.click(await screen.findByRole("button", { name: "Show all" }))
    expect(localStorage.getItem("tov-manga-library-unread-only")).toBe("false")
    await choose("Unread chapters only")
    await choose("Show all")
    expect(localStorage.getItem("tov-manga-library-unread-only")).toBe("false")
})

test("sources can be refreshed once the source choices have been synced, and a dot marks a running refresh", async () => {
    server.replies["GET /extensions/list/manga-provider"] = [{ id: "dex", name: "Dex" }]
    await renderOnTestPage(<MangaLibraryPage />)
    fireEvent.click(await screen.findByRole("button", { name: "Refresh" }))
    const start = await screen.findByRole<HTMLButtonElement>("button", { name: "Start refresh" })
    await screen.findByText("1 installed provider")
    expect(start.disabled).toBe(true)
    act(() => appStore.set(mangaPreferencesSyncedAtom, true))
    expect(start.disabled).toBe(false)
    const findDot = () => document.querySelector("[aria-label='Source refresh running']")
    expect(findDot()).toBeNull()
    server.replies["POST /manga/source-refresh"] = { id: "a", status: "running" }
    fireEvent.click(start)
    await waitFor(() => expect(findDot()).toBeTruthy())
})

test("shows the user's own banner if it's selected in the settings", async () => {
    const themeSettings = { libraryScreenBannerType: "custom", libraryScreenCustomBannerImage: "own.png" }
    appStore.set(serverStatusAtom, { themeSettings })
    await renderOnTestPage(<MangaLibraryPage />)
    expect(document.querySelector("[data-custom-library-banner-image]")).toBeTruthy()
})

test.each([
    ["on the manga page", <MangaLibraryPage key="page" />],
    [
        "on the home screen",
        <Fragment key="home">
            <HomeMangaLibraryHeader />
            <HomeMangaLibrary item={{}} index={0} />
        </Fragment>,
    ],
])("%s, shows the first manga's banner, then the banner of the manga last pointed at", async (_, library) => {
    await renderOnTestPage(library)
    const named = () =>
        document.querySelector("[data-manga-library-view-collection-list-item-header-media-title]")?.textContent?.trim()
    await waitFor(() => expect(named()).toBe("Manga 1"))
    await act(async () => void fireEvent.pointerEnter(screen.getByText("Manga 2")))
    await waitFor(() => expect(named()).toBe("Manga 2"))
})

test("lists current manga in the command palette while the library is open", async () => {
    const page = await renderOnTestPage(<MangaLibraryPage />)
    const group = () => appStore.get(tovCommandInjectablesAtom).get("currently-reading-manga")
    const names = () => group()?.items.map(({ value }) => value)
    await waitFor(() => expect(names()).toEqual(["Manga 1", "Manga 2"]))
    server.replies[COLLECTION] = { lists: [list("CURRENT", 1, 2, 4)] }
    await act(() => queryClient.invalidateQueries())
    await waitFor(() => expect(names()).toEqual(["Manga 1", "Manga 2", "Manga 4"]))
    const found = group()?.items.filter((item) => group()?.filter?.({ item, input: "manga 2" }))
    await act(async () => found?.[0]?.onSelect({ ctx: {} as TovCommandContextValue }))
    expect(page.history.location.href).toBe("/manga/entry?id=2")
    page.unmount()
    expect(group()).toBeUndefined()
})

test.each([
    ["on the manga page", <MangaLibraryPage key="page" />],
    ["on the home screen", <HomeMangaLibrary key="home" item={{}} index={0} />],
])("%s, a failed request can be retried", async (_, library) => {
    server.refused.add(COLLECTION)
    const { history } = await renderOnTestPage(library, "/manga")
    await screen.findByText("Your manga could not be loaded")
    server.refused.clear()
    fireEvent.click(screen.getByRole("button", { name: "Retry" }))
    await screen.findByText("Manga 1")
    expect(history.location.pathname).toBe("/manga")
})
