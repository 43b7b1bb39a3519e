import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider } from "jotai"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { EntryType } from "@/core/records/list-entry"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { torrentSearchDrawerTypeAtom } from "@/torrents/torrent-search-state"
import { MediaPreviewModal } from "./media-preview-modal"
import { mediaPreviewModalAtom } from "./media-preview-modal-state"

const server = createFakeServer()
const BACK = "Back to the last preview"
const FACTS = { bannerImage: "banner.png", meanScore: 84 }
const RECOMMENDATIONS = { recommendations: { edges: [{ node: { mediaRecommendation: { id: 12 } } }] } }

beforeEach(() => {
    const trailer = { id: "abc", site: "youtube" }
    for (const [mediaId, title] of [
        [21, "Night Bus North"],
        [34, "Hollow Court"],
    ] as const) {
        const media = { id: mediaId, title: { userPreferred: title }, trailer, episodes: 12, chapters: 80, ...FACTS }
        const entry = { mediaId, media, listData: { progress: 3 } }
        server.replies[`GET /library/anime-entry/${mediaId}`] = entry
        server.replies[`GET /anilist/media-details/${mediaId}`] = {}
        server.replies[`GET /manga/entry/${mediaId}`] = entry
        server.replies[`GET /manga/entry/${mediaId}/details`] = {}
    }
})

afterEach(() => {
    appStore.set(mediaPreviewModalAtom, undefined)
    appStore.set(serverStatusAtom, undefined)
})

const preview = (mediaId: number, type: EntryType = "anime") =>
    act(async () => appStore.set(mediaPreviewModalAtom, { mediaId, type }))

/** Mounts the dialog after a preview was requested, because the application loads the dialog's code only then. */
async function openFirst(mediaId: number, { type, address }: { type?: EntryType; address?: string } = {}) {
    await preview(mediaId, type)
    return renderOnTestPage(
        <Provider store={appStore}>
            <MediaPreviewModal />
        </Provider>,
        address,
    )
}

const title = (name: string) => screen.findByRole("heading", { name, level: 2 })
const isOpen = () => !!screen.queryByRole("dialog")

test("the Back button switches between the last two previews, and is hidden after the dialog was closed and reopened", async () => {
    await openFirst(21)
    await title("Night Bus North")
    await preview(21)
    expect(screen.queryByRole("button", { name: BACK })).toBeNull()

    await preview(34)
    await title("Hollow Court")
    fireEvent.click(screen.getByRole("button", { name: BACK }))
    await title("Night Bus North")
    fireEvent.click(screen.getByRole("button", { name: BACK }))
    await title("Hollow Court")

    fireEvent.click(screen.getByRole("button", { name: "Close" }))
    await waitFor(() => expect(isOpen()).toBe(false))
    await preview(21)
    await title("Night Bus North")
    expect(screen.queryByRole("button", { name: BACK })).toBeNull()
})

test.each(["/", "/entry?id=34", "/entry?id=21"])('"Open page" on %s closes the preview', async (address) => {
    const { history } = await openFirst(21, { address })
    await title("Night Bus North")
    fireEvent.click(screen.getByRole("link", { name: "Open page" }))
    await waitFor(() => expect(isOpen()).toBe(false))
    expect(history.location.href).toBe("/entry?id=21")
})

test("a link to a search closes the preview, even if the page below is already a search", async () => {
    server.replies["GET /anilist/media-details/21"] = { genres: ["Drama"] }
    await openFirst(21, { address: "/search?genre=Comedy" })
    fireEvent.click(await screen.findByRole("link", { name: "Drama" }))
    await waitFor(() => expect(isOpen()).toBe(false))
})

test("shows a manga's number of chapters, genres and recommendations, but no trailer, and edits its list entry", async () => {
    appStore.set(serverStatusAtom, { user: {} })
    server.replies["GET /manga/entry/21/details"] = { ...RECOMMENDATIONS, genres: ["Drama"] }
    await openFirst(21, { type: "manga" })
    await title("Night Bus North")
    expect(screen.getByRole("dialog").textContent).toContain("3/80")
    expect(screen.queryByRole("button", { name: "Trailer" })).toBeNull()
    expect(screen.getByRole("link", { name: "Open page" }).getAttribute("href")).toBe("/manga/entry?id=21")
    await waitFor(() => expect(document.querySelector('a[href="/manga/entry?id=12"]')).toBeTruthy())
    expect(screen.getByRole("link", { name: "Drama" }).getAttribute("href")).toContain("format=MANGA")
    const opened = vi.spyOn(window, "open").mockReturnValue(null)
    fireEvent.click(screen.getByRole("button", { name: "Open on AniList" }))
    expect(opened.mock.lastCall?.[0]).toBe("https://anilist.co/manga/21")
    fireEvent.click(screen.getByRole("button", { name: "Edit list entry" }))
    expect(await screen.findByText("Total rereads")).toBeTruthy()
})

test("can be closed if the entry fails to load", async () => {
    server.refused.add("GET /library/anime-entry/21")
    await openFirst(21)
    await waitFor(() => expect(server.events).toContain("error: Error: refused"))
    fireEvent.click(screen.getByRole("button", { name: "Close" }))
    await waitFor(() => expect(isOpen()).toBe(false))
})

test("shows an anime's details, episodes, related anime and trailer, and links to AniList and its own torrent search", async () => {
    const opened = vi.spyOn(window, "open").mockReturnValue(null)
    vi.stubGlobal("desktopBridge", { localServer: { getPort: async () => 4100 } })
    appStore.set(serverStatusAtom, { settings: { library: { torrentProvider: "nyaa" } } })
    const ENTRY = "GET /library/anime-entry/21"
    const episodes = [{ type: "main", displayTitle: "Episode 4", progressNumber: 4 }]
    server.replies[ENTRY] = { ...(server.replies[ENTRY] as object), libraryData: {}, episodes }
    server.replies["GET /anilist/media-details/21"] = {
        ...RECOMMENDATIONS,
        studios: { nodes: [{ id: 5, name: "Kino Kite" }] },
        rankings: [{ rank: 12, type: "RATED", allTime: true }],
    }
    await openFirst(21)
    await screen.findByRole("button", { name: "Episode 4" })
    for (const text of ["3/12", "8.4", "Kino Kite", "#12 Highest Rated"])
        expect(screen.getByRole("dialog").textContent).toContain(text)
    expect(document.querySelector('img[src="banner.png"]')).toBeTruthy()
    expect(document.querySelector('a[href="/entry?id=12"]')).toBeTruthy()
    fireEvent.click(screen.getByRole("button", { name: "Open on AniList" }))
    expect(opened.mock.lastCall?.[0]).toBe("https://anilist.co/anime/21")
    fireEvent.click(screen.getByRole("button", { name: "Trailer" }))
    await waitFor(() => expect(document.querySelector("webview")?.getAttribute("src")).toMatch(/abc$/))
    await userEvent.keyboard("{Escape}")
    fireEvent.click(await screen.findByRole("button", { name: "Download" }))
    expect(await screen.findByRole("dialog", { name: "Torrent search" })).toBeTruthy()
    // The page below has its own torrent search, which stays closed.
    expect(appStore.get(torrentSearchDrawerTypeAtom)).toBeUndefined()
})
