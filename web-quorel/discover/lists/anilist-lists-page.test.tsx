import { fireEvent, screen, waitFor } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { AnilistAnimeCollection } from "@/core/records/anilist-collection"
import type { ServerStatus } from "@/core/records/server-status"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { AnilistListsPage } from "./anilist-lists-page"
import { anilistListsMediaTypeAtom, anilistListsSelectedListAtom, resetAnilistListsAtom } from "./anilist-lists-state"

const server = createFakeServer()

beforeEach(() => {
    Element.prototype.animate ??= vi.fn()
})

afterEach(() => {
    appStore.set(anilistListsMediaTypeAtom, "anime")
    appStore.set(anilistListsSelectedListAtom, "-")
    appStore.set(resetAnilistListsAtom)
    appStore.set(serverStatusAtom, undefined)
})

const entry = (id: number, title: string, genres: string[] = []) => ({
    media: { id, title: { userPreferred: title }, genres },
})

const ANIME: AnilistAnimeCollection = {
    MediaListCollection: {
        lists: [
            {
                name: "Completed",
                status: "COMPLETED",
                entries: [entry(1, "Saltlamp"), entry(2, "Tidethread", ["Drama"])],
            },
            { name: "Watching", status: "CURRENT", entries: [entry(3, "Soraakari", ["Drama"]), null] },
            { name: "Rainy evenings", isCustomList: true, entries: [entry(2, "Tidethread", ["Drama"])] },
            { name: "Rainy evenings", isCustomList: true, entries: [entry(1, "Saltlamp")] },
        ],
    },
}
const MANGA: AnilistAnimeCollection = {
    MediaListCollection: { lists: [{ name: "Reading", status: "CURRENT", entries: [entry(9, "Quartz Compass")] }] },
}

const WITH_MANGA: ServerStatus = { user: {}, settings: { library: { enableManga: true } } }

async function showLists(status = WITH_MANGA, anime: AnilistAnimeCollection | null = ANIME) {
    server.replies = {
        "GET /anilist/collection/raw": anime,
        "GET /anilist/collection/raw/tags": {},
        "GET /manga/anilist/collection/raw": MANGA,
        "GET /manga/anilist/collection/raw/tags": {},
        "GET /anilist/stats": {},
    }
    appStore.set(serverStatusAtom, status)
    return renderOnTestPage(<AnilistListsPage />, "/lists")
}

const expectHeadings = (...headings: string[]) =>
    waitFor(() =>
        expect(screen.queryAllByRole("heading", { level: 2 }).map(({ textContent }) => textContent)).toEqual(headings),
    )

test("shows a section for each list in the order of the statuses, and only lists with matches during a search", async () => {
    await showLists()
    await expectHeadings("Current1", "Completed2", "Rainy evenings", "Rainy evenings")

    fireEvent.change(screen.getByRole("searchbox"), { target: { value: "salt" } })
    await expectHeadings("Completed1", "Rainy evenings")
    fireEvent.click(screen.getByRole("button", { name: "Reset filters" }))
    await expectHeadings("Current1", "Completed2", "Rainy evenings", "Rainy evenings")
})

test("when the user switches to manga, shows all lists if the selected list exists only for anime", async () => {
    appStore.set(anilistListsSelectedListAtom, "Rainy evenings")
    await showLists()
    await expectHeadings("Rainy evenings", "Rainy evenings")
    fireEvent.click(screen.getByRole("button", { name: "Manga" }))
    await expectHeadings("Current1")
})

test.each([
    ["empty", { MediaListCollection: { lists: [] } }],
    ["missing", null],
])("suggests browsing anime if the lists are %s, but not if a search has no matches", async (_, anime) => {
    await showLists(WITH_MANGA, anime)
    expect((await screen.findByRole("link", { name: "Browse anime" })).getAttribute("href")).toBe(
        "/discover?type=anime",
    )

    fireEvent.change(screen.getByRole("searchbox"), { target: { value: "salt" } })
    await screen.findByText("No anime here. Try other filters or another list.")
    expect(screen.queryByRole("link", { name: "Browse anime" })).toBeNull()
})

test("neither shows nor requests statistics without an AniList account", async () => {
    await showLists({ user: { isSimulated: true } })
    await expectHeadings("Current1", "Completed2", "Rainy evenings", "Rainy evenings")
    expect(screen.queryByRole("button", { name: "Stats" })).toBeNull()
    expect(screen.queryByRole("button", { name: "Manga" })).toBeNull()
    expect(server.events.some((event) => event.includes("/anilist/stats"))).toBe(false)
})
