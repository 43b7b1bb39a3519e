import { act, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { usePlayNext } from "@/playback/start/use-play-next"
import { torrentSearchDrawerTypeAtom } from "@/torrents/torrent-search-state"
import { autoPlayTorrentAtom, autoplayInfoAtom } from "../autoplay-info"
import { debridstreamAutoSelectFileAtom, torrentstreamAutoSelectFileAtom } from "../stream-kinds"
import { DebridStreamPage, TorrentStreamPage } from "./stream-page"

vi.mock("@/core/navigation/router", () => ({ usePathname: () => "/entry", useRouter: () => ({}) }))

const server = createFakeServer()
const EPISODES = "GET /anime/episode-collection/21"
const HISTORY = "POST /torrentstream/batch-history"

const media = { id: 21, episodes: 12, title: { userPreferred: "Lamp" } }
const entry = { mediaId: 21, media }
const toEpisode = (number: number): AnimeEntryEpisode => ({
    type: "main",
    episodeNumber: number,
    progressNumber: number,
    aniDBEpisode: String(number),
    displayTitle: `Episode ${number}`,
    baseAnime: media,
})
const torrent = { name: "Lamp 01-07", isBatch: true }
/** A batch of 7 files that lacks episode 2. The first file is playing. */
const batchEpisodeFiles = {
    current: 0,
    currentEpisodeNumber: 1,
    currentAniDBEpisode: "1",
    files: [0, 1, 2, 3, 4, 5, 6].map((index) => ({ index, episodeNumber: index === 0 ? 1 : index + 2 })),
}

beforeEach(() => {
    server.replies[EPISODES] = { episodes: [1, 2, 3, 4].map(toEpisode) }
    server.replies[HISTORY] = null
    appStore.set(torrentstreamAutoSelectFileAtom, false)
    appStore.set(debridstreamAutoSelectFileAtom, false)
})

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(torrentSearchDrawerTypeAtom, undefined)
    appStore.set(autoplayInfoAtom, null)
    appStore.set(autoPlayTorrentAtom, null)
})

async function open(
    Page: typeof TorrentStreamPage,
    status: { autoSelect?: boolean; provider?: string; progress?: number } = {},
) {
    const { autoSelect, provider = "realdebrid", progress } = status
    appStore.set(serverStatusAtom, {
        torrentstreamSettings: { enabled: true, autoSelect },
        debridSettings: { enabled: true, provider, streamAutoSelect: autoSelect },
    })
    const { push } = renderWithServerEvents(<Page entry={{ ...entry, listData: { progress } }} />)
    await screen.findByRole("switch", { name: "Auto-select" })
    await waitFor(() => expect(server.events.some((event) => event.startsWith(HISTORY))).toBe(true))
    await act(async () => {})
    return push
}

async function play(number: number) {
    const picture = document.querySelector(`[data-episode-grid-item][data-episode-number="${number}"] [role=button]`)
    if (picture) await userEvent.click(picture)
}

const getStarts = () =>
    server.events
        .filter((event) => event.includes("/start "))
        .map((event) => JSON.parse(event.slice(event.indexOf("{"))))

test.each([
    ["torrent", TorrentStreamPage],
    ["debrid", DebridStreamPage],
])("starts an auto-selected %s stream and stores the next episode", async (_, Page) => {
    await open(Page, { autoSelect: true })
    await play(2)
    const start = { autoSelect: true, episodeNumber: 2, mediaId: 21, playbackType: "nativeplayer" }
    await waitFor(() => expect(getStarts()).toMatchObject([start]))
    expect(appStore.get(autoplayInfoAtom)?.episodeNumber).toBe(3)
})

test.each([
    ["torrent", TorrentStreamPage, { fileIndex: 1 }],
    ["debrid", DebridStreamPage, { fileId: "2" }],
])("selects the file from the previous batch for a %s stream", async (_, Page, file) => {
    server.replies[HISTORY] = { torrent, batchEpisodeFiles }
    await open(Page)
    await screen.findByText("Auto-selecting from previous torrent")
    await play(3)
    await waitFor(() => expect(getStarts()).toMatchObject([{ torrent, autoSelect: false, ...file }]))
})

test("plays the first unwatched episode if the page was opened to continue the anime", async () => {
    const playNext = server.render(() => usePlayNext())
    act(() => playNext.current.setPlayNext(21, () => {}))
    await open(TorrentStreamPage, { autoSelect: true, progress: 2 })
    await waitFor(() => expect(getStarts()).toMatchObject([{ episodeNumber: 3 }]))
})

test("offers a batch torrent for further episodes as soon as it starts playing", async () => {
    const push = await open(TorrentStreamPage)
    server.replies[HISTORY] = { torrent, batchEpisodeFiles }
    await push("torrentstream-state", { state: "started-playing" })
    await screen.findByText("Auto-selecting from previous torrent")
})

test.each([
    ["no torrent was streamed before", TorrentStreamPage, null, {}, "torrentstream-select-file"],
    [
        "the torrent lacks the episode",
        TorrentStreamPage,
        { torrent, batchEpisodeFiles },
        {},
        "torrentstream-select-file",
    ],
    [
        "the debrid service numbers the files differently",
        DebridStreamPage,
        { torrent, batchEpisodeFiles },
        { provider: "torbox" },
        "debridstream-select-file",
    ],
])("opens the torrent search if %s", async (_, Page, history, status, drawer) => {
    server.replies[HISTORY] = history
    await open(Page, status)
    if (history) await screen.findByText("Auto-selecting from previous torrent")
    await play(2)
    await waitFor(() => expect(appStore.get(torrentSearchDrawerTypeAtom)).toBe(drawer))
    expect(getStarts()).toEqual([])
})

test.each([
    ["auto-select is turned off for torrents", TorrentStreamPage, "false"],
    ["auto-select stays on for debrid streams", DebridStreamPage, "true"],
])("after a failed start, %s", async (_, Page, isOn) => {
    const requests = ["POST /torrentstream/start", "POST /debrid/stream/start"]
    for (const request of requests) server.refused.add(request)
    await open(Page, { autoSelect: true })
    await play(1)
    await waitFor(() => expect(server.events.some((event) => event.startsWith("error"))).toBe(true))
    const autoSelect = screen.getByRole("switch", { name: "Auto-select" })
    await waitFor(() => expect(autoSelect.getAttribute("aria-checked")).toBe(isOn))
})

test("reloads the episodes when the user retries after an error", async () => {
    server.refused.add(EPISODES)
    renderWithServerEvents(<TorrentStreamPage entry={entry} />)
    const retry = await screen.findByRole("button", { name: "Retry" })
    server.refused.clear()
    await userEvent.click(retry)
    expect(await screen.findByRole("switch", { name: "Auto-select" })).toBeDefined()
})
