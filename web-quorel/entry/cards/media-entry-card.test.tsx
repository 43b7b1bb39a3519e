import { act, fireEvent, renderHook, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import type { ServerStatus } from "@/core/records/server-status"
import { anilistListDataByMediaIdAtom } from "@/core/state/anilist-anime-collection"
import { appStore } from "@/core/state/app-store"
import { libraryCollectionAtom } from "@/core/state/library-collection"
import { mangaCollectionAtom } from "@/core/state/manga-collection"
import { missingEpisodesAtom } from "@/core/state/missing-episodes"
import { serverStatusAtom } from "@/core/state/server-status"
import { mediaPreviewModalAtom } from "@/entry/preview/media-preview-modal-state"
import { libraryExplorerOpenAtom, libraryExplorerRevealPathAtom } from "@/local-files/library-explorer-state"
import { mangaLibraryChapterInfoAtom } from "@/manga/preferences/manga-library-chapter-info"
import { playlistsModalOpenAtom, usePlaylistEditorManager } from "@/playback/playlists/use-playlist-editor-manager"
import { MediaEntryCard, type MediaEntryCardProps } from "./media-entry-card"
import "./media-entry-card-menu"
import "./media-entry-card-popup"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"

const server = createFakeServer()

const status: ServerStatus = {
    user: { isSimulated: true },
    settings: { anilist: { blurAdultContent: true } },
    themeSettings: { showAnimeUnwatchedCount: true },
}

beforeEach(() => appStore.set(serverStatusAtom, status))

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(libraryCollectionAtom, undefined)
    appStore.set(anilistListDataByMediaIdAtom, undefined)
    appStore.set(mangaCollectionAtom, undefined)
    appStore.set(missingEpisodesAtom, [])
    appStore.set(mediaPreviewModalAtom, undefined)
    appStore.set(libraryExplorerOpenAtom, false)
    appStore.set(playlistsModalOpenAtom, false)
})

const media = { id: 21, title: { userPreferred: "Night Bus North" }, status: "FINISHED", episodes: 12 } as const

async function showCard(props: Partial<MediaEntryCardProps> = {}) {
    const view = await renderOnTestPage(<MediaEntryCard media={media} type="anime" {...props} />)
    return { ...view, user: userEvent.setup(), card: part("container") }
}

function part(name: string): HTMLElement {
    return document.querySelector(`[data-media-entry-card-${name}]`) as HTMLElement
}

function openPopups(): string[] {
    return [...document.querySelectorAll("[data-media-entry-card-hover-popup][data-state=open]")].map(
        (popup) => popup.querySelector("[data-media-entry-card-hover-popup-title]")?.textContent ?? "",
    )
}

test.each([
    ["anime", { status: "PAUSED", progress: 3 }, "Continue", "Paused"],
    ["anime", { status: "CURRENT", progress: 3 }, "Continue", null],
    ["anime", { status: "COMPLETED", progress: 12 }, "Watch", "Completed"],
    ["manga", { status: "CURRENT", progress: 3 }, "Continue", null],
    ["manga", undefined, "Start Reading", null],
] as const)(
    'for the type %s and the list data %o, the popup has the button "%s", which opens the page',
    async (type, listData, action, statusLine) => {
        const { user, card, history } = await showCard({ type, listData })
        await user.hover(card)
        const button = await screen.findByRole("button", { name: action })
        expect(screen.queryByText(/^(Paused|Completed|Current)$/)?.textContent ?? null).toBe(statusLine)
        await user.click(button)
        expect(history.location.href).toBe(type === "manga" ? "/manga/entry?id=21" : "/entry?id=21")
    },
)

const airing = {
    ...media,
    status: "RELEASING",
    coverImage: { extraLarge: "cover.png" },
    nextAiringEpisode: { episode: 6, timeUntilAiring: 3600 },
} as const

test.each<[string, Partial<MediaEntryCardProps>, string]>([
    ["unwatched episodes that have aired", { media: airing, listData: { status: "CURRENT", progress: 3 } }, "23/12"],
    ["nothing for planned anime", { media: airing, listData: { status: "PLANNING", progress: 3 } }, "3/12"],
    [
        "unwatched episodes in the library",
        {
            media: airing,
            listData: { status: "CURRENT", progress: 3 },
            libraryData: { mainFileCount: 12, unwatchedCount: 0 },
        },
        "3/12",
    ],
    [
        "unwatched episodes in the Covena host's library",
        {
            media: airing,
            listData: { status: "REPEATING", progress: 3 },
            libraryData: { mainFileCount: 12, unwatchedCount: 0 },
            covenaLibraryData: { mainFileCount: 4, unwatchedCount: 1 },
        },
        "13/12",
    ],
    ["unread chapters", { type: "manga", listData: { status: "CURRENT", progress: 3 } }, "63/-"],
    [
        "nothing if `hideUnseenCountBadge` is set",
        { type: "manga", listData: { progress: 3 }, hideUnseenCountBadge: true },
        "3/-",
    ],
])("a cover's badge counts %s, unless the user has turned that off", async (_, props, text) => {
    appStore.set(mangaLibraryChapterInfoAtom, {
        latestChapterNumbers: { 21: [{ provider: "shelf", number: 9 }] },
        storedProviders: { 21: "shelf" },
        storedFilters: {},
    })
    await showCard(props)
    expect(part("body-progress-badge-container").textContent).toBe(text)
    const themeSettings = { showAnimeUnwatchedCount: false, showMangaUnreadCount: false }
    act(() => appStore.set(serverStatusAtom, { ...status, themeSettings }))
    expect(part("body-progress-badge-container").textContent).toMatch(/^3\//)
})

test("a card shows the library's current data, but prefers the list data from its props", async () => {
    const { rerender, card } = await showCard({ showLibraryBadge: true })
    expect(card.dataset.listData).toBeUndefined()
    expect(part("body-library-badge")).toBeNull()

    const listData = { status: "CURRENT", progress: 4 } as const
    const entry = { mediaId: 21, listData, libraryData: { mainFileCount: 1 } }
    act(() => appStore.set(libraryCollectionAtom, { lists: [{ entries: [entry] }] }))
    expect(card.dataset.listData).toBe(JSON.stringify(listData))
    expect(part("body-library-badge")).toBeTruthy()

    await rerender(<MediaEntryCard media={media} type="anime" listData={{ progress: 9 }} />)
    expect(part("body-progress-badge-container").textContent).toBe("9/12")
})

test.each([
    {
        type: "anime" as const,
        entry: "GET /library/anime-entry/21",
        showLists: () => appStore.set(anilistListDataByMediaIdAtom, {}),
    },
    {
        type: "manga" as const,
        entry: "GET /manga/entry/21",
        showLists: () => appStore.set(mangaCollectionAtom, null),
    },
])(
    'offers "Add to list" for $type once the lists have loaded, but doesn\'t overwrite an entry from another device',
    async (subject) => {
        server.replies[subject.entry] = { listData: { status: "COMPLETED", progress: 12, score: 85 } }
        const { user, card } = await showCard({ type: subject.type })
        await user.hover(card)
        await screen.findByRole("button", { name: /^(Watch|Start Reading)$/ })
        expect(screen.queryByRole("button", { name: "Add to list" })).toBeNull()

        act(subject.showLists)
        await user.click(screen.getByRole("button", { name: "Add to list" }))
        await waitFor(() => expect(screen.queryByRole("button", { name: "Add to list" })).toBeNull())
        expect(server.events.filter((event) => !event.startsWith("GET"))).toEqual([])
    },
)

test("while offline, links to the offline page and has no menu items", async () => {
    appStore.set(serverStatusAtom, { ...status, isOffline: true })
    const { user, card } = await showCard({ libraryData: { sharedPath: "/anime/bus" } })
    expect(part("body-link").getAttribute("href")).toBe("/offline/entry/anime?id=21")
    await user.hover(card)
    await user.pointer({ keys: "[MouseRight]", target: await screen.findByRole("button", { name: "Watch" }) })
    expect(await screen.findByRole("menu")).toBeTruthy()
    expect(screen.queryAllByRole("menuitem")).toEqual([])
    await user.keyboard("{Escape}")
})

test("the popup also opens when the card gets the keyboard focus, and closes when the card shows another anime", async () => {
    const { user, rerender } = await showCard({ listData: {} })
    await user.tab()
    expect(await screen.findByRole("button", { name: "Edit list entry" })).toBeTruthy()
    await rerender(<MediaEntryCard media={{ id: 34 }} type="anime" />)
    expect(openPopups()).toEqual([])
})

test("with `onClick`, has no link but can be clicked by keyboard and, in the popup, by mouse", async () => {
    const onClick = vi.fn()
    const { user } = await showCard({ type: "manga", onClick })
    await user.tab()
    expect(document.activeElement).toBe(part("body-link"))
    await user.keyboard("{Enter}")
    expect(onClick).toHaveBeenCalledOnce()
    await screen.findByText("Start Reading")
    await user.click(part("hover-popup-banner-link"))
    expect(onClick).toHaveBeenCalledTimes(2)
    expect(document.querySelector("a[href]")).toBeNull()
})

test("hides the cover of adult media, and doesn't play the trailer", async () => {
    const trailer = { id: "film" }
    const { user, card } = await showCard({ media: { ...media, isAdult: true, trailer }, showTrailer: true })
    expect(part("body-blur-adult-content-overlay")).toBeTruthy()
    await user.hover(card)
    await screen.findByRole("button", { name: "Watch" })
    expect(part("hover-popup-banner-trailer-container")).toBeNull()
    expect(part("hover-popup-banner-blur-adult-content-overlay")).toBeTruthy()
})

test("when the pointer moves across several cards, only the last card's popup stays open", async () => {
    const titles = ["Signal", "Rain", "Orbital Laundry"]
    await renderOnTestPage(
        titles.map((title, id) => (
            <MediaEntryCard key={title} type="anime" media={{ id: id + 1, title: { userPreferred: title } }} />
        )),
    )
    const user = userEvent.setup()
    for (const card of document.querySelectorAll("[data-media-entry-card-container]")) await user.hover(card)
    await waitFor(() => expect(openPopups()).toEqual(["Orbital Laundry"]))
})

test.each<[string, (link: HTMLElement) => void]>([
    ["the menu key", (link) => fireEvent.contextMenu(link)],
    ["a long press", (link) => fireEvent.pointerDown(link, { pointerType: "touch" })],
])("%s opens a card's menu, even a second time", async (_, ask) => {
    const { user } = await showCard()
    const link = screen.getByRole("link", { name: "Night Bus North" })
    for (let time = 0; time < 2; time++) {
        ask(link)
        expect(await screen.findByRole("menuitem", { name: "Preview" })).toBeTruthy()
        await user.keyboard("{Escape}")
        await waitFor(() => expect(screen.queryByRole("menu")).toBeNull())
    }
})

test("a touch that moves or ends early doesn't open the menu", async () => {
    await showCard()
    const link = screen.getByRole("link", { name: "Night Bus North" })
    vi.useFakeTimers()
    for (const end of [fireEvent.pointerMove, fireEvent.pointerUp, fireEvent.pointerCancel]) {
        fireEvent.pointerDown(link, { pointerType: "touch" })
        end(link, { pointerType: "touch" })
        act(() => vi.runAllTimers())
    }
    vi.useRealTimers()
    expect(part("menu-trigger")).toBeNull()
})

test("shows the cover, the user's progress and score, and whether the anime is releasing or has missing episodes", async () => {
    appStore.set(missingEpisodesAtom, [{ baseAnime: { id: 21 } }])
    const listData = { status: "CURRENT", progress: 6, score: 85 } as const
    const { user, card, rerender } = await showCard({ media: airing, listData, libraryData: {} })
    expect(part("body-image").getAttribute("src")).toBe("cover.png")
    fireEvent.load(part("body-image"))
    expect(part("body-image").classList.contains("opacity-0")).toBe(false)
    expect(part("body-progress-bar").style.width).toBe("50%")
    expect(part("body-progress-bar").closest(".hidden")).toBeNull()
    expect(part("body-score-badge-container").textContent).toBe("8.5")
    const badges = () => screen.getAllByRole("img").map((badge) => badge.getAttribute("aria-label"))
    expect(badges()).toEqual(expect.arrayContaining(["Releasing", "Episodes are missing"]))
    await user.hover(card)
    expect(await screen.findByRole("button", { name: "Edit list entry" })).toBeTruthy()

    await rerender(<MediaEntryCard media={airing} type="anime" hideReleasingBadge hideAnilistEntryEditButton />)
    expect(card.querySelector("[data-media-entry-card-body] [aria-label=Releasing]")).toBeNull()
    expect(screen.queryByRole("button", { name: "Edit list entry" })).toBeNull()
})

test("the popup shows the banner, the progress, the release, the other title, the next episode, the audience score and whether files are locked", async () => {
    const { user, card } = await showCard({
        libraryData: { allFilesLocked: true },
        listData: { progress: 3 },
        media: {
            ...media,
            bannerImage: "banner.png",
            title: { userPreferred: "Night Bus North", english: "Night Bus North", romaji: "Yoru no Basu" },
            season: "WINTER",
            seasonYear: 2024,
            format: "ONA",
            meanScore: 84,
            nextAiringEpisode: { episode: 10, airingAt: Date.now() / 1000 + 3 * 24 * 3600 },
        },
    })
    expect(part("title-section").textContent).toBe("Night Bus NorthWinter 2024")
    await user.hover(card)
    for (const text of ["Winter 2024 - ONA", "Yoru no Basu", "8.4"]) expect(await screen.findByText(text)).toBeTruthy()
    expect(part("hover-popup").textContent).toContain("Episode 10 in 3 days")
    expect(part("hover-popup-banner-progress-badge-container").textContent).toBe("3/12")
    expect(part("hover-popup-banner-image").getAttribute("src")).toBe("banner.png")
    await user.click(screen.getByRole("button", { name: "Unlock all files" }))
    await waitFor(() => expect(server.events).toContain("GET /library/anime-entry/21"))
})

async function chooseInMenu(name: string) {
    fireEvent.contextMenu(part("body-link"))
    await userEvent.click(await screen.findByRole("menuitem", { name }))
}

test.each(["anime", "manga"] as const)('"Preview" in the menu opens the preview of the %s', async (type) => {
    await showCard({ type })
    await chooseInMenu("Preview")
    expect(appStore.get(mediaPreviewModalAtom)).toEqual({ mediaId: 21, type })
})

test("the menu opens the playlist editor and the Library Explorer for the card's anime", async () => {
    await showCard({ libraryData: { sharedPath: "/anime/Bus" } })
    await chooseInMenu("Add to Playlist")
    expect(renderHook(usePlaylistEditorManager).result.current.selectedMedia).toBe(21)
    await chooseInMenu("Open in Library Explorer")
    await waitFor(() => expect(appStore.get(libraryExplorerOpenAtom)).toBe(true))
    expect(appStore.get(libraryExplorerRevealPathAtom)).toBe("/anime/Bus")
})

test.each([
    { kind: "an anime without files", isOffered: false },
    { kind: "an anime that can be streamed", torrentstreamSettings: { enabled: true }, isOffered: true },
    { kind: "an anime on the Covena host", covenaLibraryData: {}, isOffered: true },
])("the menu offers to add $kind to a playlist: $isOffered", async ({ torrentstreamSettings, isOffered, ...row }) => {
    appStore.set(serverStatusAtom, { torrentstreamSettings })
    await showCard({ listData: {}, covenaLibraryData: row.covenaLibraryData })
    fireEvent.contextMenu(part("body-link"))
    await screen.findByRole("menuitem", { name: "Preview" })
    expect(!!screen.queryByRole("menuitem", { name: "Add to Playlist" })).toBe(isOffered)
})

test("the popup plays the trailer after it has loaded, unless the user has turned trailers off", async () => {
    vi.stubGlobal("desktopBridge", { localServer: { getPort: async () => 4100 } })
    const { user, card } = await showCard({ media: { ...media, trailer: { id: "film" } }, showTrailer: true })
    await user.hover(card)
    await screen.findByRole("button", { name: "Watch" })
    await user.hover(part("hover-popup"))
    const video = await waitFor(() => {
        const found = card.querySelector("webview")
        if (!found) throw new Error("The trailer is missing")
        return found
    })
    const isVisible = () => !part("hover-popup-banner-trailer-container").classList.contains("opacity-0")
    vi.useFakeTimers()
    fireEvent(video, new Event("did-finish-load"))
    expect(isVisible()).toBe(false)
    act(() => vi.runAllTimers())
    expect(isVisible()).toBe(true)
    vi.useRealTimers()

    act(() => appStore.set(serverStatusAtom, { settings: { library: { disableAnimeCardTrailers: true } } }))
    expect(card.querySelector("webview")).toBeNull()
})
