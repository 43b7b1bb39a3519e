import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import { Provider } from "jotai"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { serverStatusAtom } from "@/core/state/server-status"
import { tovCommandInjectablesAtom } from "@/core/state/tov-command-injectables"
import {
    pluginEpisodeTabRenderedIdsAtom,
    pluginEpisodeTabsAtom,
} from "@/extensions/plugins/episode-tabs/plugin-episode-tab-state"
import { AnimeEntryPage } from "./anime-entry-page"
import { animeEntryPageViewAtom } from "./entry-page-view"

vi.mock("@/entry/places", async (importOriginal) => {
    const { place } = await import("@/ui/layout/place")
    const view = (name: string) => place(async () => () => <p>{name} episodes</p>)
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

const settings = { library: { enableOnlinestream: true } }
const clubTab = { name: "Film club", icon: "", extensionId: "club", viewId: "episodeTab:club" } as const

beforeEach(() => {
    appStore.set(serverStatusAtom, {
        settings,
        torrentstreamSettings: { enabled: true },
        debridSettings: { enabled: true },
    })
    serve(21, { libraryData: {}, listData: {} })
    serve(34, {})
    server.replies[EXTENSIONS] = [{ id: "club" }]
})

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(pluginEpisodeTabsAtom, [])
    appStore.set(pluginEpisodeTabRenderedIdsAtom, [])
})

function serve(mediaId: number, entry: AnimeEntry) {
    const media = { id: mediaId, title: { userPreferred: `Anime ${mediaId}` }, status: "FINISHED", ...entry.media }
    server.replies[`GET /library/anime-entry/${mediaId}`] = { mediaId, ...entry, media }
    server.replies[`GET /anilist/media-details/${mediaId}`] = null
}

const openPage = (search: string) =>
    renderOnTestPage(
        <Provider store={appStore}>
            <AnimeEntryPage />
        </Provider>,
        `/entry?${search}`,
    )

const tab = (name: string) => screen.findByRole("button", { name })
const currentView = () => appStore.get(animeEntryPageViewAtom)

/** Waits for the library view, which requests the watch history. */
const libraryView = () => waitFor(() => expect(server.events).toContain("GET /continuity/history"))

function paletteRows() {
    const group = appStore.get(tovCommandInjectablesAtom).get("anime-entry-navigation")
    return group?.items.map(({ id }) => id)
}

test("doesn't offer the online streaming view if `OnlineStreamPage` has no loader", async () => {
    await openPage("id=21")
    await libraryView()
    expect(screen.getByText("Local library")).toBeTruthy()
    expect(screen.queryByText("Online streaming")).toBeNull()
    expect(paletteRows()).toEqual(["torrentstream", "debridstream", "download"])
})

test("keeps the chosen view after a refetch, but resets it for another anime and on unmount", async () => {
    const { history, unmount } = await openPage("id=21")
    fireEvent.click(await tab("Torrent streaming"))
    await screen.findByText("Torrent episodes")
    expect(paletteRows()).toEqual(["library", "debridstream"])

    await act(async () => queryClient.refetchQueries())
    expect(screen.getByText("Torrent episodes")).toBeTruthy()

    await act(async () => history.push("/entry?id=34"))
    await screen.findByText("Debrid episodes")
    expect(screen.queryByText("Torrent episodes")).toBeNull()

    unmount()
    expect(currentView()).toBe("library")
})

test("opens a plugin's view from the URL once the extensions have loaded, but returns to the library if the plugin has no tab", async () => {
    let answer = (_extensions: Response) => {}
    const { fetch } = globalThis
    vi.stubGlobal("fetch", (url: string, init: RequestInit) =>
        url.endsWith("anime-entry-episode-tabs")
            ? new Promise<Response>((resolve) => {
                  answer = resolve
              })
            : fetch(url, init),
    )
    await openPage("id=21&tab=ext:club")
    await tab("Local library")
    expect(document.querySelector("[data-anime-entry-page-episode-list-view]")).toBeNull()

    await act(async () => answer(Response.json({ data: [{ id: "club" }] })))
    await waitFor(() => expect(currentView()).toBe("episodeTab:club"))
    act(() => appStore.set(pluginEpisodeTabsAtom, [clubTab]))
    await screen.findByText("Club episodes")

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
    fireEvent.click(await tab("Film club"))
    await screen.findByText("Club episodes")

    server.replies[EXTENSIONS] = null
    await act(async () => {
        await queryClient.refetchQueries()
        // Wait for the next task, in which the page receives the responses.
        await new Promise((resolve) => setTimeout(resolve))
    })
    expect(currentView()).toBe("episodeTab:club")
})

test("shows the library view for unreleased anime, even if another view is requested", async () => {
    serve(34, { media: { status: "NOT_YET_RELEASED" } })
    await openPage("id=34&tab=torrentstream")
    await screen.findByText("Not yet released")
    act(() => appStore.set(animeEntryPageViewAtom, "torrentstream"))
    expect(currentView()).toBe("library")
    expect(screen.queryByText("Local library")).toBeNull()
})

test.each(["id=99", "x=1"])(
    "without an anime (%s), redirects to the home page and replaces the history entry",
    async (search) => {
        server.replies["GET /library/anime-entry/99"] = null
        const { history } = await openPage(search)
        await waitFor(() => expect(history.location.pathname).toBe("/"))
        expect(history.length).toBe(1)
    },
)

test("keeps showing the anime, and doesn't redirect, while another page opens", async () => {
    const { history } = await openPage("id=21")
    const findPage = () => document.querySelector("[data-anime-entry-page]")
    await waitFor(() => expect(findPage()).not.toBeNull())
    await act(async () => history.push("/settings"))
    expect(findPage()).not.toBeNull()
    expect(history.location.href).toBe("/settings")
})

test("keeps the URL if the anime fails to load, and can retry", async () => {
    server.refused.add("GET /library/anime-entry/21")
    const { history } = await openPage("id=21")
    await screen.findByText("This anime could not be loaded")
    server.refused.clear()
    fireEvent.click(await tab("Retry"))
    await tab("Local library")
    expect(history.location.pathname).toBe("/entry")
})
