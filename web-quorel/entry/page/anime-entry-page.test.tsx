import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider } from "jotai"
import type { ReactNode } from "react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { AnilistAnimeDetails } from "@/core/records/anilist-details"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { WebsocketContext } from "@/core/socket/socket-state"
import { anilistAnimeMediaListAtom } from "@/core/state/anilist-anime-collection"
import { appStore } from "@/core/state/app-store"
import { libraryCollectionAtom } from "@/core/state/library-collection"
import { queryClient } from "@/core/state/query-client"
import { serverStatusAtom } from "@/core/state/server-status"
import { type TovCommandContextValue, tovCommandInjectablesAtom } from "@/core/state/tov-command-injectables"
import {
    pluginEpisodeTabRenderedIdsAtom,
    pluginEpisodeTabsAtom,
} from "@/extensions/plugins/episode-tabs/plugin-episode-tab-state"
import { libraryExplorerOpenAtom, libraryExplorerRevealPathAtom } from "@/local-files/library-explorer-state"
import { covenaStatusAtom } from "@/playback/covena/covena-state"
import { torrentSearchDrawerTypeAtom } from "@/torrents/torrent-search-state"
import { AnimeEntryPage } from "./anime-entry-page"
import { animeEntryPageViewAtom } from "./entry-page-view"

// Vitest moves this call above the imports, so the factory imports what it needs itself instead of
// relying on the names at the top.
vi.mock("@/entry/places", async (importOriginal) => {
    const { place } = await import("@/ui/layout/place")
    // Makes a view that shows a line such as "Torrent episodes", by which the tests recognize it.
    // It also renders the `bottomSection` it receives, because a test looks for the characters
    // there.
    const view = (name: string) =>
        place<{ bottomSection: ReactNode }>(async () => ({ bottomSection }) => (
            <>
                <p>{name} episodes</p>
                {bottomSection}
            </>
        ))
    // The original exports come first, so that the entries after them replace the ones with the
    // same name. `place()` has no loader, which is the case that the first test is about.
    return {
        ...(await importOriginal<object>()),
        TorrentStreamPage: view("Torrent"),
        DebridStreamPage: view("Debrid"),
        OnlineStreamPage: place(),
        PluginEpisodeTabView: view("Club"),
    }
})

const server = createFakeServer()
const EXTENSIONS = "GET /extensions/list/anime-entry-episode-tabs"

/**
 * Online streaming is enabled here, so the first test shows that a view without a loader stays
 * hidden in spite of the setting.
 */
const settings = { library: { enableOnlinestream: true } }
/**
 * The same view is written `ext:club` in the URL and `episodeTab:club` in the atom that holds the
 * current view.
 */
const clubTab = { name: "Film club", icon: "", extensionId: "club", viewId: "episodeTab:club" } as const

beforeEach(() => {
    appStore.set(serverStatusAtom, {
        settings,
        torrentstreamSettings: { enabled: true },
        debridSettings: { enabled: true },
    })
    // With library data, anime 21 opens in the library view. Anime 34 has neither files nor a list
    // entry, and opens in the debrid view.
    serve(21, { libraryData: {}, listData: {} })
    serve(34, {})
    server.replies[EXTENSIONS] = [{ id: "club" }]
    server.replies["GET /extensions/list/anime-torrent-provider"] = []
    server.replies["GET /auto-downloader/profiles"] = []
    server.replies["POST /directory-selector"] = { exists: true }
})

// The tests share one store, so a value left behind here would change how the next test's page
// starts.
afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(pluginEpisodeTabsAtom, [])
    appStore.set(pluginEpisodeTabRenderedIdsAtom, [])
    appStore.set(anilistAnimeMediaListAtom, undefined)
    appStore.set(libraryExplorerOpenAtom, false)
    appStore.set(covenaStatusAtom, undefined)
    appStore.set(libraryCollectionAtom, undefined)
})

/**
 * Fields in `entry.media` override the default title and status. The merged media is spread last
 * in the reply, or the partial one from `entry` would replace it. The details are reset to `null`,
 * so a test that needs them must set them after this call.
 */
function serve(mediaId: number, entry: AnimeEntry) {
    const media = { id: mediaId, title: { userPreferred: `Anime ${mediaId}` }, status: "FINISHED", ...entry.media }
    server.replies[`GET /library/anime-entry/${mediaId}`] = { mediaId, ...entry, media }
    server.replies[`GET /anilist/media-details/${mediaId}`] = null
}

/**
 * The page uses the same store as the tests, so they can read and set its atoms from outside.
 * Without a socket, the context provides `null`.
 */
const openPage = (search: string, socket: WebSocket | null = null) =>
    renderOnTestPage(
        <Provider store={appStore}>
            <WebsocketContext value={socket}>
                <AnimeEntryPage />
            </WebsocketContext>
        </Provider>,
        `/entry?${search}`,
    )

const button = (name: string) => screen.findByRole("button", { name })
const currentView = () => appStore.get(animeEntryPageViewAtom)

/** Waits for the library view, which requests the watch history. */
const libraryView = () => waitFor(() => expect(server.events).toContain("GET /continuity/history"))

/**
 * Undefined while the page has no group of its own in the command palette, for example after it
 * was unmounted.
 */
const paletteItems = () => appStore.get(tovCommandInjectablesAtom).get("anime-entry-navigation")?.items
const paletteRows = () => paletteItems()?.map(({ id }) => id)

test("doesn't offer the online streaming view if `OnlineStreamPage` has no loader", async () => {
    await openPage("id=21")
    await libraryView()
    expect(screen.getByText("Local library")).toBeTruthy()
    expect(screen.queryByText("Online streaming")).toBeNull()
    // The palette leaves out the library, which is the current view.
    expect(paletteRows()).toEqual(["torrentstream", "debridstream", "download"])
})

test("opens the view of the user's default source, which also shows the characters", async () => {
    // Anime 21 has library data and would open in the library view, so the torrent view can be
    // traced to this setting.
    appStore.set(serverStatusAtom, {
        settings: { library: { defaultPlaybackSource: "torrentstream" } },
        torrentstreamSettings: { enabled: true },
        debridSettings: { enabled: true },
    })
    server.replies["GET /anilist/media-details/21"] = BUS_DETAILS
    await openPage("id=21")
    expect(await screen.findByText("Torrent episodes")).toBeTruthy()
    expect(await screen.findByText("Ines")).toBeTruthy()
})

test("keeps the chosen view after a refetch, but resets it for another anime and on unmount", async () => {
    const { history, unmount } = await openPage("id=21")
    fireEvent.click(await button("Torrent streaming"))
    await screen.findByText("Torrent episodes")
    // The current view is left out here too, and the row for downloads is gone, as it belongs to
    // the library view.
    expect(paletteRows()).toEqual(["library", "debridstream"])

    // Delivers the same anime again, which must not count as opening its page anew.
    await act(async () => queryClient.refetchQueries())
    expect(screen.getByText("Torrent episodes")).toBeTruthy()

    // Anime 34 starts in the debrid view. If the choice made for 21 carried over, the torrent view
    // would appear instead.
    await act(async () => history.push("/entry?id=34"))
    await screen.findByText("Debrid episodes")
    expect(screen.queryByText("Torrent episodes")).toBeNull()
    expect(document.title).toBe("Anime 34 | Tovarin")

    unmount()
    // The view is kept in the store, not in the page, so it has to be reset explicitly when the
    // page goes away.
    expect(currentView()).toBe("library")
    expect(paletteRows()).toBeUndefined()
})

test("an open page shows new files and progress, and reveals the next episode", async () => {
    // Titles of unwatched episodes are blurred, except that of the next episode.
    const themeSettings = { hideAnimeSpoilers: true, hideAnimeSpoilerSkipNextEpisode: true }
    appStore.set(serverStatusAtom, { settings, themeSettings })
    // The two titles differ, so the test can tell an episode's heading, "Episode 2", from the
    // title that gets blurred, "Night 2".
    const episodes = [1, 2, 3].map((number) => ({
        type: "main" as const,
        displayTitle: `Episode ${number}`,
        episodeTitle: `Night ${number}`,
        episodeNumber: number,
        progressNumber: number,
        localFile: { path: `/${number}.mkv` },
    }))
    const titles = (selector: string) => [...document.querySelectorAll(selector)].map((title) => title.textContent)
    // Reads what is visible at the moment of the call, so `waitFor` can repeat it. The set removes
    // duplicates, since an episode's title can be blurred in more than one place on the page.
    const shown = () => ({
        next: titles("[data-episode-card-subtitle]"),
        all: titles("[data-episode-grid-item-title]"),
        hidden: [...new Set(titles(".blur-sm"))],
        palette: appStore
            .get(tovCommandInjectablesAtom)
            .get("library-episodes")
            ?.items.map(({ value }) => value),
    })
    serve(21, { libraryData: {}, listData: {}, episodes: episodes.slice(0, 2), nextEpisode: episodes[0] })
    await openPage("id=21")
    await libraryView()
    const [first, second, third] = ["Episode 1", "Episode 2", "Episode 3"]
    // Nothing has been watched, so the next episode is 1 and just "Night 2" is blurred. The
    // palette lists the next episode first and then all of them, which is why "Episode 1" occurs
    // twice.
    expect(shown()).toEqual({
        next: [first, second],
        all: [first, second],
        hidden: ["Night 2"],
        palette: [first, first, second],
    })

    // One episode has been watched and a third file has arrived. Episode 2 is now the next one and
    // becomes readable, so "Night 3" is the only blurred title left.
    serve(21, { libraryData: {}, listData: { progress: 1 }, episodes, nextEpisode: episodes[1] })
    await act(() => queryClient.invalidateQueries())
    await waitFor(() =>
        expect(shown()).toEqual({
            next: [second, third],
            all: [first, second, third],
            hidden: ["Night 3"],
            palette: [second, first, second, third],
        }),
    )
})

test("opens a plugin's view from the URL once the extensions have loaded, but returns to the library if the plugin has no tab", async () => {
    // Receives the resolver of the request that is held back below, so that the test decides when
    // the list of extensions arrives.
    let answer = (_extensions: Response) => {}
    // Keeps the function that was in place before the stub. The stub passes other requests on to
    // it; calling the global there would call the stub again.
    const { fetch } = globalThis
    vi.stubGlobal("fetch", (url: string, init: RequestInit) =>
        url.endsWith("anime-entry-episode-tabs")
            ? new Promise<Response>((resolve) => {
                  answer = resolve
              })
            : fetch(url, init),
    )
    await openPage("id=21&tab=ext:club")
    await button("Local library")
    // The tabs are visible, but not the library's episodes: until the extensions are known, the
    // plugin from the URL may still turn out to exist.
    expect(document.querySelector("[data-anime-entry-page-episode-list-view]")).toBeNull()

    // The answer includes the plugin, so its view is chosen even though its tab isn't registered
    // yet.
    await act(async () => answer(Response.json({ data: [{ id: "club" }] })))
    await waitFor(() => expect(currentView()).toBe("episodeTab:club"))
    act(() => appStore.set(pluginEpisodeTabsAtom, [clubTab]))
    await screen.findByText("Club episodes")

    // The plugin now counts as rendered but has no tab, so there is nothing left to wait for. Both
    // atoms change in one `act`, so the page doesn't render a state in between.
    act(() => {
        appStore.set(pluginEpisodeTabsAtom, [])
        appStore.set(pluginEpisodeTabRenderedIdsAtom, ["club"])
    })
    await libraryView()
    expect(currentView()).toBe("library")
})

test("keeps a plugin's view while the server's list of extensions doesn't include the plugin", async () => {
    appStore.set(pluginEpisodeTabsAtom, [clubTab])
    await openPage("id=21")
    fireEvent.click(await button("Film club"))
    await screen.findByText("Club episodes")

    // The plugin's tab is still registered in the store, and that must be enough to keep its view
    // open.
    server.replies[EXTENSIONS] = null
    await act(async () => {
        await queryClient.refetchQueries()
        // Wait for the next task, in which the page receives the responses.
        await new Promise((resolve) => setTimeout(resolve))
    })
    expect(currentView()).toBe("episodeTab:club")
})

test("the torrent search opens from the command palette, from the URL, and with a button that returns to the library view", async () => {
    const { history } = await openPage("id=21")
    await libraryView()
    // Runs an item of the palette without opening the palette itself. The items are looked up in
    // each call, because they change with the current view. The empty context is enough for the
    // items used here.
    const select = (id: string) =>
        act(async () =>
            paletteItems()
                ?.find((item) => item.id === id)
                ?.onSelect({ ctx: {} as TovCommandContextValue }),
        )
    await select("torrentstream")
    await screen.findByText("Torrent episodes")
    expect((await button("Torrent streaming")).getAttribute("aria-current")).toBe("page")
    // The click happens in the torrent view, so the check of `currentView` below proves that the
    // button switches views as well as opening the search.
    fireEvent.click(await button("Download"))
    expect(await screen.findByRole("dialog", { name: "Torrent search" })).toBeTruthy()
    expect(currentView()).toBe("library")

    // Closes the search first, as the next check would otherwise pass with the value from the
    // previous step.
    act(() => appStore.set(torrentSearchDrawerTypeAtom, undefined))
    await select("download")
    expect(appStore.get(torrentSearchDrawerTypeAtom)).toBe("download")

    act(() => appStore.set(torrentSearchDrawerTypeAtom, undefined))
    // The ID stays the same and the page stays open, so the search must react to the new query
    // parameter and not just to the page being opened.
    await act(async () => history.push("/entry?id=21&download=3"))
    expect(appStore.get(torrentSearchDrawerTypeAtom)).toBe("download")
})

test("shows the library view for unreleased anime, even if another view is requested", async () => {
    serve(34, { media: { status: "NOT_YET_RELEASED" } })
    await openPage("id=34&tab=torrentstream")
    await screen.findByText("Not yet released")
    // Sets the view in the store, past the tabs and the URL. Reading the atom must still give the
    // library view, so the rule has to hold for the stored state too.
    act(() => appStore.set(animeEntryPageViewAtom, "torrentstream"))
    expect(currentView()).toBe("library")
    expect(screen.queryByText("Local library")).toBeNull()
})

// The two ways to have no anime: an ID for which the server answers `null`, and a URL without any
// ID.
test.each(["id=99", "x=1"])(
    "without an anime (%s), redirects to the home page and replaces the history entry",
    async (search) => {
        server.replies["GET /library/anime-entry/99"] = null
        const { history } = await openPage(search)
        await waitFor(() => expect(history.location.pathname).toBe("/"))
        // A single entry means that the redirect replaced the URL. With a second entry, going back
        // would lead to the same redirect again.
        expect(history.length).toBe(1)
    },
)

test("keeps showing the anime, and doesn't redirect, while another page opens", async () => {
    const { history } = await openPage("id=21")
    const findPage = () => document.querySelector("[data-anime-entry-page]")
    await waitFor(() => expect(findPage()).not.toBeNull())
    // The test keeps the page mounted while the URL already belongs to another route and has no
    // `id`. That must not be taken for a page without an anime, which would redirect to the home
    // page.
    await act(async () => history.push("/settings"))
    expect(findPage()).not.toBeNull()
    expect(history.location.href).toBe("/settings")
})

test("keeps the URL if the anime fails to load, and can retry", async () => {
    // A refused request, unlike an answer of `null`, doesn't prove that the anime is absent, so
    // the page stays and offers to try again.
    server.refused.add("GET /library/anime-entry/21")
    const { history } = await openPage("id=21")
    await screen.findByText("This anime could not be loaded")
    server.refused.clear()
    fireEvent.click(await button("Retry"))
    await button("Local library")
    expect(history.location.pathname).toBe("/entry")
})

/**
 * Details shared by several tests, including ones further up, which is possible because test
 * bodies run after the module has been evaluated. The relations contain a manga and an anime,
 * which link to different pages, and anime 34 is the sequel.
 */
const BUS_DETAILS: AnilistAnimeDetails = {
    studios: { nodes: [{ id: 5, name: "Kino Kite" }] },
    genres: ["Mystery"],
    rankings: [{ rank: 12, type: "RATED", allTime: true }],
    characters: { edges: [{ role: "MAIN", node: { id: 1, name: { full: "Ines" }, image: { large: "ines.png" } } }] },
    relations: {
        edges: [
            { relationType: "SOURCE", node: { id: 11, format: "MANGA" } },
            { relationType: "SEQUEL", node: { id: 34, format: "TV", title: { userPreferred: "Day Tram South" } } },
        ],
    },
    recommendations: { edges: [{ node: { mediaRecommendation: { id: 12 } } }] },
}

test("shows an anime's details, and opens its description, trailer and studio", async () => {
    // Simulates the desktop app. The trailer is expected in a `webview` element below.
    vi.stubGlobal("desktopBridge", { localServer: { getPort: async () => 4100 } })
    appStore.set(serverStatusAtom, { settings: { library: { enableManga: true } }, user: {} })
    // Puts the sequel, anime 34, in the library, so exactly one of the related cards may carry the
    // library icon that is counted below.
    appStore.set(libraryCollectionAtom, { lists: [{ entries: [{ mediaId: 34, libraryData: {} }] }] })
    serve(21, {
        media: {
            title: { userPreferred: "Night Bus North", english: "The Bus", romaji: "Yoru no Basu" },
            bannerImage: "banner.png",
            coverImage: { extraLarge: "cover.png" },
            description: "A <i>quiet</i> town.",
            episodes: 12,
            meanScore: 84,
            nextAiringEpisode: { episode: 10, airingAt: Date.now() / 1000 + 3 * 24 * 3600 },
            trailer: { id: "film", site: "youtube" },
        },
        listData: { status: "CURRENT", progress: 3, score: 75 },
    })
    server.replies["GET /anilist/media-details/21"] = BUS_DETAILS
    server.replies["GET /anilist/studio-details/5"] = { Studio: { media: { nodes: [{ id: 77 }] } } }
    await openPage("id=21")
    await screen.findByText("Ines")
    expect(document.title).toBe("Night Bus North | Tovarin")
    expect(screen.getAllByRole("img", { name: "In your library" })).toHaveLength(1)

    // Scores are stored out of 100 and shown out of 10: 75 becomes "7.5" and 84 becomes "8.4". The
    // airing time is in seconds, and 3 * 24 * 3600 = 259,200 seconds from now gives "in 3 days".
    const facts = ["The Bus", "Yoru no Basu", "Watching", "3/12", "7.5", "8.4", "Mystery", "Episode 10 in 3 days"]
    const details = [...facts, "#12 Highest Rated", "Relations", "Sequel", "Recommendations"]
    // Collects the details that the page lacks, so a failure names all of them at once.
    expect(details.filter((detail) => !document.body.textContent.includes(detail))).toEqual([])
    const links = () => [...document.querySelectorAll("a")].map((link) => link.getAttribute("href"))
    // Relation 11 is a manga and must lead to the manga page, while 34 and 12 lead to anime pages.
    expect(links()).toEqual(expect.arrayContaining(["/manga/entry?id=11", "/entry?id=34", "/entry?id=12"]))
    const pictures = [...document.querySelectorAll("[data-media-page-header] img")]
    expect(pictures.map((picture) => picture.getAttribute("src"))).toEqual(["banner.png", "cover.png"])
    expect(document.querySelector('img[src="ines.png"]')).toBeTruthy()

    const user = userEvent.setup()
    await user.click(screen.getByRole("button", { name: "A quiet town." }))
    expect((await screen.findByRole("dialog", { name: "Description" })).textContent).toBe("A quiet town.")
    await user.keyboard("{Escape}")
    await user.click(screen.getByRole("button", { name: "Trailer" }))
    const trailer = await screen.findByRole("dialog", { name: "Trailer" })
    // Checks just the end of the address, which is the ID of the video.
    expect(trailer.querySelector("webview")?.getAttribute("src")).toMatch(/film$/)
    await user.keyboard("{Escape}")
    await user.click(screen.getByRole("button", { name: "Kino Kite" }))
    // Anime 77 occurs solely in the studio's details, so its link proves that these were requested
    // and shown.
    await waitFor(() => expect(links()).toContain("/entry?id=77"))
})

/**
 * Opens the menu in each call, so a test can choose several items one after another.
 */
async function choose(name: string) {
    await userEvent.click(await button("More actions"))
    await userEvent.click(await screen.findByRole("menuitem", { name }))
}

test("the menu opens the anime's folder and its pages on other websites", async () => {
    // Records the addresses without opening windows.
    const opened = vi.spyOn(window, "open").mockReturnValue(null)
    serve(21, { anidbId: 5, media: { idMal: 9 }, libraryData: { sharedPath: "/anime/Bus" } })
    await openPage("id=21")
    await choose("Open on AniDB")
    await choose("Open on MAL")
    await userEvent.click(await button("Open on AniList"))
    expect(opened.mock.calls.map(([url]) => url)).toEqual([
        "https://anidb.net/anime/5",
        "https://myanimelist.net/anime/9",
        "https://anilist.co/anime/21",
    ])

    await choose("Open directory")
    // The server opens the folder, so the request is what the test can observe.
    await waitFor(() => expect(server.events).toContain('POST /library/anime-entry/open-in-explorer {"mediaId":21}'))
    await choose("Open in Library Explorer")
    // The Library Explorer belongs to the app itself and is controlled by atoms: one opens it, and
    // the other names the path to reveal.
    await waitFor(() => expect(appStore.get(libraryExplorerOpenAtom)).toBe(true))
    expect(appStore.get(libraryExplorerRevealPathAtom)).toBe("/anime/Bus")
})

test.each([
    ["Metadata", "Metadata"],
    ["Download some files", "Select files to download"],
    ["Unmatch some files", "Select files to unmatch"],
    ["Delete some files", "Select files to delete"],
])('the menu item "%s" opens the dialog "%s"', async (item, title) => {
    await openPage("id=21")
    await choose(item)
    expect(await screen.findByRole("dialog", { name: title })).toBeTruthy()
})

test("an anime that isn't in the user's lists can be added to them", async () => {
    // Adds a `user` to the status, which the one from `beforeEach` doesn't have.
    appStore.set(serverStatusAtom, { settings, user: {} })
    await openPage("id=34")
    await userEvent.click(await button("Add to list"))
    await waitFor(() => expect(screen.queryByRole("button", { name: "Add to list" })).toBeNull())
    // The pattern leaves the other fields of the list entry open, so their defaults can change
    // without affecting this test.
    expect(server.events).toContainEqual(expect.stringMatching(/^POST \/anilist\/list-entry .*"mediaId":34/))
})

test("an anime from a custom source links to that source and its website, and its ID can be copied", async () => {
    // The ID is 2,147,483,653. IDs this large mark media from a custom source, as the page decides
    // this by the ID alone.
    const id = 2 ** 31 + 5
    // Browsers offer the clipboard in secure contexts, so the test has to declare its page as one.
    vi.stubGlobal("isSecureContext", true)
    const opened = vi.spyOn(window, "open").mockReturnValue(null)
    const copied = vi.spyOn(navigator.clipboard, "writeText").mockResolvedValue()
    // `siteUrl` holds two values here: the source's ID, `shelf`, before the `|END|` mark, and the
    // website's address after it. The checks at the end expect each one in its own link.
    serve(id, { media: { siteUrl: "ext_custom_source_shelf|END|https://shelf.example/7" } })
    server.replies[`GET /anilist/media-details/${id}`] = BUS_DETAILS
    const { history } = await openPage(`id=${id}`)
    expect(await screen.findByText("Kino Kite")).toBeTruthy()
    // The studio is shown as plain text for such an anime, not as a button that opens its details.
    expect(screen.queryByRole("button", { name: "Kino Kite" })).toBeNull()
    await choose("Copy ID")
    expect(copied).toHaveBeenCalledWith(String(id))
    await userEvent.click(await button("Open in website"))
    expect(opened.mock.lastCall?.[0]).toBe("https://shelf.example/7")
    await userEvent.click(await button("Custom source"))
    expect(history.location.href).toBe("/custom-sources?provider=shelf")
})

test("saves an anime for offline use, unlocks its files, and turns its notifications off and on", async () => {
    const SILENCE = "GET /library/anime-entry/silence/21"
    const toggles = () => server.events.filter((event) => event.startsWith("POST /library/anime-entry/silence"))
    // `null` means that the notifications are on. An object, even an empty one, means that they
    // are silenced.
    server.replies[SILENCE] = null
    server.replies["GET /local/track/21/anime"] = false
    serve(21, { libraryData: { allFilesLocked: true }, localFiles: [{ path: "/1.mkv", locked: true }] })
    await openPage("id=21")
    await userEvent.click(await button("Unlock all files"))
    await waitFor(() =>
        expect(server.events).toContain('PATCH /library/local-files {"paths":["/1.mkv"],"action":"unlock"}'),
    )
    // The button is disabled at first, and a click in that state would be lost, so the test waits.
    // The button for notifications needs the same care.
    await waitFor(async () => expect(await button("Save locally")).toHaveProperty("disabled", false))
    await userEvent.click(await button("Save locally"))
    await waitFor(() => expect(server.events).toContain('POST /local/track {"media":[{"mediaId":21,"type":"anime"}]}'))
    await waitFor(async () => expect(await button("Silence notifications")).toHaveProperty("disabled", false))
    await userEvent.click(await button("Silence notifications"))
    await waitFor(() => expect(toggles()).toEqual(['POST /library/anime-entry/silence {"mediaId":21}']))
    // The fake server's reply doesn't follow from the POST, so the test sets the new state itself
    // and has the page request it again.
    server.replies[SILENCE] = {}
    await act(() => queryClient.invalidateQueries())
    await userEvent.click(await button("Un-silence notifications"))
    // Turning the notifications back on sends another POST to the same address, so the test counts
    // the requests instead of comparing them.
    await waitFor(() => expect(toggles()).toHaveLength(2))
    server.replies[SILENCE] = null
    await act(() => queryClient.invalidateQueries())
    await button("Silence notifications")
})

test("lists the anime's auto-downloader rules, and selects the anime in the form for a new rule", async () => {
    appStore.set(serverStatusAtom, {
        settings: { autoDownloader: { enabled: true }, library: { libraryPath: "/anime" } },
    })
    // Anime 21 is second in the list on purpose: a form that simply selected the first one would
    // suggest "Hiru" and fail the check.
    appStore.set(anilistAnimeMediaListAtom, [
        { id: 34, status: "RELEASING", title: { romaji: "Hiru" } },
        { id: 21, status: "RELEASING", title: { romaji: "Yoru" } },
    ])
    const RULES = "GET /auto-downloader/rule/anime/21"
    const stored = { dbId: 3, mediaId: 21, comparisonTitle: "Bus" }
    server.replies[RULES] = [stored]
    await openPage("id=21")
    await userEvent.click(await button("Auto Downloader"))
    await button("Edit the rule for Bus")
    await userEvent.click(await button("New Rule"))
    const title = await screen.findByRole<HTMLInputElement>("textbox", { name: "Comparison title" })
    expect(title.value).toBe("Yoru")
    // The new reply must be in place before the click, because the page requests the rules again
    // once the rule is created.
    server.replies[RULES] = [stored, { ...stored, dbId: 4, comparisonTitle: "Yoru" }]
    await userEvent.click(await button("Create"))
    await waitFor(() => expect(screen.queryByRole("dialog", { name: "Create a new rule" })).toBeNull())
    await button("Edit the rule for Yoru")
})

// In the first row, the next episode has a local file, so the page plays it. In the second, there
// is library data but no next episode with a file, so the page switches to streaming instead of
// staying in the library.
test.each<[string, AnimeEntry, () => unknown]>([
    [
        "plays the next episode in the library",
        { libraryData: {}, listData: {}, nextEpisode: { localFile: { path: "/2.mkv" } } },
        () => expect(server.events).toContain('POST /directstream/play/localfile {"path":"/2.mkv","clientId":""}'),
    ],
    [
        "offers to stream the next episode if it isn't in the library",
        { libraryData: {}, listData: {}, media: { episodes: 12 } },
        () => expect(screen.getByText("Debrid episodes")).toBeTruthy(),
    ],
])('"Watch" on the card of a related anime opens its page and %s', async (_, entry, expectEffect) => {
    // Prepares the page that the click leads to. The test itself starts on the page of anime 21,
    // which has 34 as its sequel.
    serve(34, entry)
    server.replies["GET /anilist/media-details/21"] = BUS_DETAILS
    const { history } = await openPage("id=21")
    // The "Watch" button is looked for after the pointer has entered the card, so the hover must
    // come first.
    await userEvent.hover((await screen.findByText("Day Tram South")).closest("[data-media-id]") as Element)
    await userEvent.click(await button("Watch"))
    expect(history.location.href).toBe("/entry?id=34")
    await waitFor(expectEffect)
})

test("names the Covena host that shares the anime, reports missing metadata and suggests a parent for it", async () => {
    appStore.set(covenaStatusAtom, { hostConnectionStatus: { username: "Mira" } })
    // The entry has no `anidbId`, which is why the page reports missing metadata and why the
    // dialog opened below contains the form for a parent anime.
    serve(21, { _isCovenaEntry: true, libraryData: {}, downloadInfo: { hasInaccurateSchedule: true } })
    server.replies["GET /anilist/media-details/21"] = {
        relations: { edges: [{ relationType: "PARENT", node: { id: 7 } }] },
    }
    await openPage("id=21")
    // The name has an element of its own, so the complete sentence is read from its parent.
    expect((await screen.findByText("Mira")).parentElement?.textContent).toBe("Shared by Mira")
    expect(screen.getByText("Episode metadata retrieval not available for this entry.")).toBeTruthy()
    expect(screen.getByText("Could not retrieve accurate scheduling information for this show.")).toBeTruthy()
    await choose("Metadata")
    expect(await button("Select parent")).toBeTruthy()
})

test("requests the buttons and menu items that plugins add to the page, its episodes and its cards", async () => {
    const socket = new FakeWebSocket("ws://server")
    // Opens the connection before the page is rendered, so the page can send its requests right
    // away.
    socket.accept()
    const episodes = [{ type: "main" as const, displayTitle: "Episode 1", baseAnime: { id: 21 } }]
    serve(21, { libraryData: {}, listData: {}, episodes })
    server.replies["GET /anilist/media-details/21"] = BUS_DETAILS
    await openPage("id=21", socket.asSocket())
    // Searches all sent messages as text, so the check depends on the name of the event and not on
    // how a message is structured.
    const expectRequest = (place: string) =>
        waitFor(() => expect(JSON.stringify(socket.sent)).toContain(`action:${place}:render`))
    await expectRequest("anime-page-buttons")
    // These places are requested when their menu opens, so each menu has to be opened first.
    for (const [name, place] of [
        ["More actions", "anime-page-dropdown-items"],
        ["Episode actions", "episode-grid-item-menu-items"],
    ] as const) {
        await userEvent.click(await button(name))
        await expectRequest(place)
        // Closes the menu, so that it doesn't cover the button needed in the next round.
        await userEvent.keyboard("{Escape}")
    }
    for (const [card, place] of [
        ["[data-episode-card]", "episode-card-context-menu-items"],
        ["[data-media-entry-card-container]", "media-card-context-menu-items"],
    ] as const) {
        // Context menus open with a right-click, so the event is fired on the first matching card
        // instead of clicking a button.
        fireEvent.contextMenu(document.querySelector(card) as Element)
        await expectRequest(place)
    }
})
