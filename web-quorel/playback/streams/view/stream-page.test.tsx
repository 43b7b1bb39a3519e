import { act, cleanup, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from "vitest"
import { API_ENDPOINTS } from "@/core/api/endpoints"
import { createFakeServer } from "@/core/api/fake-server"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { clientIdAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { serverStatusAtom } from "@/core/state/server-status"
import { type TovCommandContextValue, tovCommandInjectablesAtom } from "@/core/state/tov-command-injectables"
import { useDevicePlaybackSettings } from "@/playback/start/device-playback-settings"
import { useForcePlaybackMethod } from "@/playback/start/force-playback-method"
import { useExternalPlayerLink } from "@/playback/start/use-external-player-link"
import { usePlayNext } from "@/playback/start/use-play-next"
import {
    torrentSearchDrawerTypeAtom,
    torrentSearchEpisodeNumberAtom,
    torrentSearchStreamEpisodeAtom,
} from "@/torrents/torrent-search-state"
import { autoPlayTorrentAtom, autoplayInfoAtom } from "../autoplay-info"
import { debridstreamAutoSelectFileAtom, torrentstreamAutoSelectFileAtom } from "../stream-kinds"
import { streamRecordsAtom } from "../stream-state"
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
    appStore.set(clientIdAtom, "client")
    appStore.set(torrentstreamAutoSelectFileAtom, false)
    appStore.set(debridstreamAutoSelectFileAtom, false)
})

function endPendingVideo() {
    const { pending } = appStore.get(streamRecordsAtom)
    if (pending) appStore.set(streamRecordsAtom, { type: "over", identity: pending.identity })
}

afterEach(() => {
    endPendingVideo()
    appStore.set(serverStatusAtom, undefined)
    appStore.set(torrentSearchDrawerTypeAtom, undefined)
    appStore.set(torrentSearchStreamEpisodeAtom, null)
    appStore.set(autoplayInfoAtom, null)
    appStore.set(autoPlayTorrentAtom, null)
})

async function open(
    Page: typeof TorrentStreamPage,
    status: { autoSelect?: boolean; provider?: string; progress?: number } = {},
) {
    const { autoSelect = false, provider = "realdebrid", progress } = status
    const isTorrentPage = Page === TorrentStreamPage
    appStore.set(serverStatusAtom, {
        settings: { library: { enableWatchContinuity: true } },
        // Each page must read only its own setting.
        torrentstreamSettings: { enabled: true, autoSelect: isTorrentPage === autoSelect },
        debridSettings: { enabled: true, provider, streamAutoSelect: isTorrentPage !== autoSelect },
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
    const start = { autoSelect: true, episodeNumber: 2, mediaId: 21, playbackType: "nativeplayer", clientId: "client" }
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

test("doesn't stream further episodes from a torrent that isn't a batch", async () => {
    server.replies[HISTORY] = { torrent: { name: "Lamp 01" } }
    appStore.set(torrentstreamAutoSelectFileAtom, true)
    await open(TorrentStreamPage)
    await play(2)
    expect(appStore.get(torrentSearchDrawerTypeAtom)).toBe("torrentstream-select")
})

const getNumbers = (selector: string) =>
    [...document.querySelectorAll<HTMLElement>(selector)].map(({ dataset }) => dataset.episodeNumber)

test("marks watched episodes, and starts the carousel with the next one, which shows the time left and plays after a click", async () => {
    server.replies["GET /continuity/history"] = { 21: { episodeNumber: 3, currentTime: 600, duration: 1440 } }
    await open(TorrentStreamPage, { autoSelect: true, progress: 2 })
    const timeLeft = await screen.findByText("14m left")
    expect(getNumbers("[data-is-watched=true]")).toEqual(["1", "2"])
    expect(getNumbers("[data-episode-card]")).toEqual(["3", "4"])
    const rows = [...document.querySelectorAll<HTMLElement>("[data-episode-grid-item]")]
    expect(rows.map(({ dataset }) => dataset.title)).toEqual([1, 2, 3, 4].map((number) => `Episode ${number}`))
    await userEvent.click(timeLeft)
    await waitFor(() => expect(getStarts()).toMatchObject([{ episodeNumber: 3 }]))
})

test.each([
    ["a long series that is being watched", 1, 60, 30, { carousel: "31", list: "25" }],
    ["a completed anime", 1, 12, 12, { carousel: "12", list: "1" }],
    ["an unwatched anime that starts with episode 0", 0, 12, undefined, { carousel: "0", list: "0" }],
])("for %s, shows the right episodes first", async (_, first, last, progress, expected) => {
    const episodes = Array.from({ length: last - first + 1 }, (_, index) => toEpisode(first + index))
    server.replies[EPISODES] = { episodes }
    await open(TorrentStreamPage, { progress })
    const [carousel] = getNumbers("[data-episode-card]")
    const [list] = getNumbers("[data-episode-grid-item]")
    expect({ carousel, list }).toEqual(expected)
})

test("adds the episodes to the command palette while the page is open", async () => {
    await open(TorrentStreamPage, { autoSelect: true })
    const getPalette = () => appStore.get(tovCommandInjectablesAtom).get("torrent-stream-episodes")
    const palette = getPalette()
    const found = palette?.items.filter((item) => palette.filter?.({ item, input: "3" }))
    found?.[0]?.onSelect({ ctx: {} as TovCommandContextValue })
    await waitFor(() => expect(getStarts()).toMatchObject([{ episodeNumber: 3 }]))
    cleanup()
    expect(getPalette()).toBeUndefined()
})

test.each([
    ["the built-in player", "nativePlayer", "nativeplayer"],
    ["an external player", "default", "externalPlayerLink"],
] as const)("streams open in %s if this device's settings say so", async (_, method, playbackType) => {
    const device = server.render(() => ({ ...useDevicePlaybackSettings(), ...useExternalPlayerLink() }))
    onTestFinished(() => device.current.setElectronPlaybackMethod("nativePlayer"))
    act(() => {
        device.current.setElectronPlaybackMethod(method)
        device.current.setTorrentStreamingPlayback("externalPlayerLink")
        device.current.setDownloadedMediaPlayback("default")
        device.current.setExternalPlayerLink("player://{url}")
    })
    await open(DebridStreamPage, { autoSelect: true })
    await play(1)
    await waitFor(() => expect(getStarts()).toMatchObject([{ playbackType }]))
})

test("ignores clicks on other episodes while a torrent starts, until the user stops it", async () => {
    server.replies["POST /torrentstream/start"] = new Response(new ReadableStream())
    await open(TorrentStreamPage, { autoSelect: true })
    await play(1)
    await waitFor(() => expect(getStarts()).toHaveLength(1))
    await play(2)
    act(() => endPendingVideo())
    await play(3)
    await waitFor(() => expect(getStarts()).toMatchObject([{ episodeNumber: 1 }, { episodeNumber: 3 }]))
})

test("can play an episode in the media player on the server's machine, also after a search for a torrent", async () => {
    await open(TorrentStreamPage, { autoSelect: true })
    const playExternally = async () => {
        const [menu] = screen.getAllByRole("button", { name: "Episode actions" })
        if (menu) await userEvent.click(menu)
        await userEvent.click(await screen.findByText("Play externally"))
    }
    await playExternally()
    await waitFor(() => expect(getStarts()).toMatchObject([{ episodeNumber: 1, playbackType: "default" }]))
    act(() => endPendingVideo())
    await userEvent.click(screen.getByRole("switch", { name: "Auto-select" }))
    await playExternally()
    await waitFor(() => expect(appStore.get(torrentSearchDrawerTypeAtom)).toBeDefined())
    const { getForcePlaybackMethod, resetForcePlaybackMethod } = useForcePlaybackMethod()
    expect(getForcePlaybackMethod()).toBe("playbackmanager")
    resetForcePlaybackMethod()
})

test.each([
    ["Disable only", TorrentStreamPage, "torrentstream-select", []],
    ["Delete history", DebridStreamPage, "debridstream-select", [`${HISTORY}/delete {"mediaId":21}`]],
])(
    "after %j, opens the torrent search, without a file selection if the server selects the file",
    async (answer, Page, drawer, requests) => {
        server.replies[HISTORY] = { torrent, batchEpisodeFiles }
        await open(Page, { autoSelect: true })
        await userEvent.click(screen.getByRole("switch", { name: "Auto-select" }))
        await userEvent.click(await screen.findByRole("button", { name: "Disable previous torrent" }))
        await userEvent.click(await screen.findByRole("button", { name: answer }))
        await userEvent.click(await screen.findByRole("switch", { name: "Auto-select file" }))
        await play(3)
        expect(appStore.get(torrentSearchDrawerTypeAtom)).toBe(drawer)
        expect(appStore.get(torrentSearchEpisodeNumberAtom)).toBe(3)
        expect(appStore.get(torrentSearchStreamEpisodeAtom)).toMatchObject({ aniDBEpisode: "3" })
        expect(server.events.filter((event) => event.includes("delete"))).toEqual(requests)
    },
)

test("doesn't let the server select torrents for an anime without metadata", async () => {
    server.replies[EPISODES] = { hasMappingError: true, episodes: [toEpisode(1)] }
    await open(TorrentStreamPage, { autoSelect: true })
    screen.getByText(/No metadata info available/)
    await play(1)
    expect(appStore.get(torrentSearchDrawerTypeAtom)).toBe("torrentstream-select-file")
})

test("keeps the user's choice of auto-select when the episodes are refetched", async () => {
    await open(TorrentStreamPage)
    const autoSelect = screen.getByRole("switch", { name: "Auto-select" })
    await userEvent.click(autoSelect)
    server.replies[EPISODES] = { episodes: [toEpisode(1)] }
    await act(() => queryClient.invalidateQueries({ queryKey: [API_ENDPOINTS.ANIME.GetAnimeEpisodeCollection.key] }))
    await waitFor(() => expect(document.querySelector("[data-episode-number='2']")).toBeNull())
    expect(autoSelect.getAttribute("aria-checked")).toBe("true")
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
    renderWithServerEvents(<TorrentStreamPage entry={entry} bottomSection="Recommendations" />)
    const retry = await screen.findByRole("button", { name: "Retry" })
    screen.getByText("Recommendations")
    server.refused.clear()
    await userEvent.click(retry)
    expect(await screen.findByRole("switch", { name: "Auto-select" })).toBeDefined()
    screen.getByText("Recommendations")
})
