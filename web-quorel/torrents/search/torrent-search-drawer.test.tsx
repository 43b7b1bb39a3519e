import { act, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { getDefaultStore } from "jotai"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { serverStatusAtom } from "@/core/state/server-status"
import { currentPlaylistEpisodeAtom } from "@/playback/playlists/playlist-state"
import { useForcePlaybackMethod } from "@/playback/start/force-playback-method"
import {
    selectedTorrentsAtom,
    type TorrentSearchDrawerType,
    torrentForFileSelectionAtom,
    torrentSearchDrawerTypeAtom,
    torrentSearchStreamEpisodeAtom,
} from "../torrent-search-state"
import { TorrentSearchDrawer } from "./torrent-search-drawer"

const store = getDefaultStore()
const server = createFakeServer()
const user = userEvent.setup()

const PROVIDERS = "GET /extensions/list/anime-torrent-provider"
const SEARCH = "POST /torrent/search"
const HISTORY = "POST /torrentstream/batch-history"
const ENTRY: AnimeEntry = {
    mediaId: 7,
    media: { title: { romaji: "Night Signal" }, status: "FINISHED" },
    downloadInfo: {
        episodesToDownload: [3, 1].map((episodeNumber) => ({ episodeNumber, episode: { episodeNumber } })),
    },
}
const TORRENTS = ["one", "two", "three"].map((name) => ({ name, infoHash: name }))

beforeEach(() => {
    vi.spyOn(console, "info").mockImplementation(() => {})
    // Simulate the list's height, because the test environment has no layout.
    vi.spyOn(HTMLElement.prototype, "clientHeight", "get").mockReturnValue(900)
    server.replies = {
        [PROVIDERS]: [{ id: "smart", name: "Tidewire", settings: { canSmartSearch: true } }],
        [SEARCH]: { previews: TORRENTS.map((torrent) => ({ torrent, episode: { displayTitle: torrent.name } })) },
        [HISTORY]: {},
        "POST /torrentstream/torrent-file-previews": [],
    }
    store.set(serverStatusAtom, {})
})

afterEach(() => {
    store.set(torrentSearchDrawerTypeAtom, undefined)
    store.set(torrentSearchStreamEpisodeAtom, null)
    store.set(torrentForFileSelectionAtom, undefined)
    store.set(currentPlaylistEpisodeAtom, null)
})

const open = (type?: TorrentSearchDrawerType) => act(async () => store.set(torrentSearchDrawerTypeAtom, type))
const findTorrent = (name: string) => screen.findByRole("button", { name: new RegExp(`^${name}`) })
const namesOfSelected = () => store.get(selectedTorrentsAtom).map(({ name }) => name)

test("keeps the order of torrents selected for a download, and clears the selection when the search opens again", async () => {
    await renderOnTestPage(<TorrentSearchDrawer entry={ENTRY} />)
    expect(server.events).toEqual([])
    await open("download")
    for (const name of ["one", "two", "three", "two"]) await user.click(await findTorrent(name))
    expect(namesOfSelected()).toEqual(["one", "three"])
    expect((await findTorrent("three")).getAttribute("aria-pressed")).toBe("true")
    expect(screen.getByText(/Missing episodes/).parentElement?.textContent).toBe("Missing episodes: 1, 3")

    await user.keyboard("{Escape}")
    expect(store.get(torrentSearchDrawerTypeAtom)).toBeUndefined()
    await open("download")
    expect(namesOfSelected()).toEqual([])
})

test("searches for the typed text after the user has turned off smart search", async () => {
    await renderOnTestPage(<TorrentSearchDrawer entry={ENTRY} />)
    await open("download")
    await user.click(await screen.findByRole("switch", { name: "Smart search" }))
    const title = screen.getByLabelText("Title")
    await user.clear(title)
    await user.type(title, "tide{Enter}")
    await waitFor(() => expect(server.getBodies(SEARCH).at(-1)).toMatchObject({ type: "simple", query: "tide" }))
})

test("identifies torrents without a hash by their link, and shows no parsed data for them", async () => {
    const previews = ["one", "two", "three"].map((name) => ({
        torrent: { name, infoHash: "", link: name, isBatch: true },
    }))
    const torrentMetadata = { "": { metadata: { season_number: ["9"] } } }
    server.replies[SEARCH] = { previews, torrentMetadata, debridInstantAvailability: { "": {} } }
    await renderOnTestPage(<TorrentSearchDrawer entry={ENTRY} />)
    await open("download")
    for (const name of ["one", "two", "three", "two"]) await user.click(await screen.findByText(name))
    expect(namesOfSelected()).toEqual(["one", "three"])
    expect(screen.getAllByRole("button", { pressed: true })).toHaveLength(2)
    expect(screen.queryByText(/Season 9/)).toBeNull()
})

test("allows only one selected torrent for a stream", async () => {
    await renderOnTestPage(<TorrentSearchDrawer entry={ENTRY} />)
    await open("torrentstream-select")
    await user.click(await findTorrent("one"))
    await user.click(await findTorrent("two"))
    expect(namesOfSelected()).toEqual(["two"])
    await user.click(await findTorrent("two"))
    expect(namesOfSelected()).toEqual([])
})

test.each<[TorrentSearchDrawerType, () => unknown]>([
    ["torrentstream-select", () => server.events.some((event) => event.startsWith("POST /torrentstream/start"))],
    ["debridstream-select", () => server.events.some((event) => event.startsWith("POST /debrid/stream/start"))],
    ["torrentstream-select-file", () => store.get(torrentForFileSelectionAtom)],
])("can reuse the last streamed torrent for %s", async (type, findTaken) => {
    server.replies[HISTORY] = { torrent: { name: "last", infoHash: "last" }, metadata: { episode_number: ["05"] } }
    store.set(torrentSearchStreamEpisodeAtom, { episodeNumber: 6, aniDBEpisode: "6" })
    await renderOnTestPage(<TorrentSearchDrawer entry={ENTRY} />)
    await open(type)
    await user.click(await findTorrent("Episode 5"))
    await waitFor(() => expect(findTaken()).toBeTruthy())
})

test("shows a message that an episode without an AniDB number can't be streamed", async () => {
    store.set(torrentSearchStreamEpisodeAtom, { episodeNumber: 6 })
    await renderOnTestPage(<TorrentSearchDrawer entry={ENTRY} />)
    await open("torrentstream-select")
    await user.click(await findTorrent("one"))
    expect(screen.getByRole<HTMLButtonElement>("button", { name: "Stream" }).disabled).toBe(true)
    screen.getByText(/can't be streamed/)
})

test.each([
    ["search", SEARCH, "Retry Search"],
    ["list of providers", PROVIDERS, "Retry"],
])("can retry a failed %s", async (_, request, name) => {
    server.refused.add(request)
    await renderOnTestPage(<TorrentSearchDrawer entry={ENTRY} />)
    await open("download")
    const retry = await screen.findByRole("button", { name })
    server.refused.clear()
    await user.click(retry)
    await findTorrent("one")
})

const soughtByPlaylist = { episodeNumber: 6, aniDBEpisode: "6" }

test("opens the page's search drawer if the search isn't for the running playlist's episode", async () => {
    store.set(currentPlaylistEpisodeAtom, { episode: soughtByPlaylist })
    store.set(torrentSearchStreamEpisodeAtom, { episodeNumber: 7, aniDBEpisode: "7" })
    await renderOnTestPage(<TorrentSearchDrawer entry={ENTRY} />)
    await open("torrentstream-select")
    await screen.findByRole("dialog")
})

test.each<[string, TorrentSearchDrawerType, boolean]>([
    ["the playlist's episode", "torrentstream-select", true],
    ["a download", "download", false],
])("opens only the playlist's or only the page's search drawer for %s", async (_, type, isPlaylists) => {
    store.set(currentPlaylistEpisodeAtom, { episode: soughtByPlaylist })
    store.set(torrentSearchStreamEpisodeAtom, soughtByPlaylist)
    const { rerender } = await renderOnTestPage(<TorrentSearchDrawer entry={ENTRY} isPlaylistDrawer={!isPlaylists} />)
    await open(type)
    expect(screen.queryByRole("dialog")).toBeNull()
    rerender(<TorrentSearchDrawer entry={ENTRY} isPlaylistDrawer={isPlaylists} />)
    await screen.findByRole("dialog")
})

test("resets the forced playback method when the search is closed", async () => {
    const { forcePlaybackMethodFn, keepForcePlaybackMethod, getForcePlaybackMethod } = useForcePlaybackMethod()
    await renderOnTestPage(<TorrentSearchDrawer entry={ENTRY} />)
    forcePlaybackMethodFn("externalPlayerLink", () => {
        keepForcePlaybackMethod()
        store.set(torrentSearchDrawerTypeAtom, "torrentstream-select")
    })
    await findTorrent("one")
    expect(getForcePlaybackMethod()).toBe("externalPlayerLink")
    await open(undefined)
    expect(getForcePlaybackMethod()).toBeUndefined()
})

test("filters and sorts results, and then shows the first one", async () => {
    server.replies[SEARCH] = {
        previews: TORRENTS.map((torrent, index) => ({ torrent: { ...torrent, size: index + 1, seeders: 3 - index } })),
        torrentMetadata: { one: { metadata: { video_term: ["HEVC"], episode_number: ["1"] } }, two: { metadata: {} } },
    }
    await renderOnTestPage(<TorrentSearchDrawer entry={ENTRY} />)
    await open("download")
    const namesShown = () =>
        [...document.querySelectorAll("[data-torrent-preview-item-subtitle]")].map(({ textContent }) => textContent)
    await screen.findByText("3 results")
    expect(namesShown()).toEqual(["one", "two", "three"])
    const list = document.querySelector("[data-radix-scroll-area-viewport]") as HTMLElement
    list.scrollTop = 500
    await user.click(screen.getByRole("button", { name: "Size" }))
    expect(namesShown()).toEqual(["three", "two", "one"])
    expect(list.scrollTop).toBe(0)
    await user.click(screen.getByRole("button", { name: "Filters" }))
    await user.click(
        within(await screen.findByRole("dialog", { name: "Filters" })).getByRole("checkbox", { name: "HEVC/H.265" }),
    )
    expect(namesShown()).toEqual(["three", "one"])
})

test("opens the file selection over the search if the torrent to stream is already known", async () => {
    server.replies["POST /torrentstream/torrent-file-previews"] = []
    store.set(torrentForFileSelectionAtom, { name: "known", infoHash: "known" })
    store.set(torrentSearchDrawerTypeAtom, "torrentstream-select-file")
    await renderOnTestPage(<TorrentSearchDrawer entry={ENTRY} />)
    await screen.findByText("Select a file to stream")
    const sheets = [...document.querySelectorAll("[role=dialog]")]
    expect(sheets.map((sheet) => sheet.textContent?.includes("Select a file to stream"))).toEqual([false, true])
})
