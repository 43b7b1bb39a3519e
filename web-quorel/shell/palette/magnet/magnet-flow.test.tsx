import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { ServerStatus } from "@/core/records/server-status"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { tovCommandOpenAtom } from "@/core/state/tov-command"
import { videoCoreActivePlayerIdAtom } from "@/core/state/video-core-ui"
import { autoPlayTorrentAtom, autoplayInfoAtom } from "@/playback/streams/autoplay-info"
import { torrentstreamAutoSelectFileAtom } from "@/playback/streams/stream-kinds"
import { BUILT_IN_PLAYER_ID } from "@/player/state/native-player-state"
import {
    torrentForFileSelectionAtom,
    torrentSearchDrawerTypeAtom,
    torrentSearchStreamEpisodeAtom,
} from "@/torrents/torrent-search-state"
import { TovCommand } from "../tov-command"
import "../tov-command-dialog"
import "./tov-command-magnet-flow"

const server = createFakeServer()
const LINK = "magnet:?xt=urn:btih:aB1&dn=Lamp"
const COLLECTION = "GET /anilist/collection"
const ENTRY = "GET /library/anime-entry/21"
const EPISODES = "GET /anime/episode-collection/21"
const DOWNLOAD = "POST /torrent-client/download"
const STREAM = "POST /torrentstream/start"

const lamp = { id: 21, title: { english: "Lamp", romaji: "Akari", userPreferred: "Lamp" } }
const kite = { id: 34, title: { english: "Kite", userPreferred: "Kite" } }
const episode = (episodeNumber: number, aniDBEpisode = String(episodeNumber)) => ({
    episodeNumber,
    aniDBEpisode,
    displayTitle: `Episode ${episodeNumber}`,
})
const STATUS: ServerStatus = {
    settings: { library: { libraryPath: "/media" }, torrent: { defaultTorrentClient: "tovarin" } },
    torrentstreamSettings: { enabled: true },
    debridSettings: { enabled: true, provider: "torbox" },
}

beforeEach(() => {
    // Give lists a height, because they render only the rows that fit.
    vi.spyOn(HTMLElement.prototype, "clientHeight", "get").mockReturnValue(300)
    appStore.set(serverStatusAtom, STATUS)
    server.replies[COLLECTION] = {
        MediaListCollection: { lists: [{ entries: [{ media: kite }, null] }, { entries: [{ media: lamp }] }] },
    }
    server.replies[ENTRY] = { mediaId: 21, media: lamp }
    server.replies[EPISODES] = { episodes: [episode(3, ""), episode(2), episode(1)] }
})

afterEach(() => {
    act(() => appStore.set(tovCommandOpenAtom, false))
    appStore.set(serverStatusAtom, undefined)
    appStore.set(torrentstreamAutoSelectFileAtom, true)
    appStore.set(torrentSearchDrawerTypeAtom, undefined)
    appStore.set(videoCoreActivePlayerIdAtom, null)
})

const paste = (text: string, target: Element = document.body) =>
    act(async () => fireEvent.paste(target, { clipboardData: { getData: () => text } }))
const choose = async (name: string | RegExp) => fireEvent.click(await screen.findByRole("option", { name }))
const type = async (text: string) =>
    fireEvent.change(await screen.findByRole("combobox"), { target: { value: `/magnet ${text}` } })
const isOff = (name: string) => screen.getByRole("option", { name }).getAttribute("aria-disabled") === "true"

test("streams a pasted magnet link as the selected episode in the built-in player", async () => {
    appStore.set(videoCoreActivePlayerIdAtom, "onlinestream")
    const { history } = await renderOnTestPage(<TovCommand />)
    await paste(` ${LINK}\n`)
    await screen.findByRole("option", { name: /Kite/ })
    await type("akari")
    expect(screen.queryByRole("option", { name: /Kite/ })).toBeNull()
    await choose(/Lamp/)
    await choose("Episode 1")
    await choose("Back")
    await choose("Episode 2")
    await choose("Stream")

    const torrent = { infoHash: "aB1", name: "Lamp", magnetLink: LINK }
    await waitFor(() =>
        expect(server.getBodies(STREAM)).toMatchObject([{ torrent, mediaId: 21, episodeNumber: 2, aniDBEpisode: "2" }]),
    )
    expect(history.location.href).toBe("/entry?id=21&tab=torrentstream")
    expect(appStore.get(videoCoreActivePlayerIdAtom)).toBe(BUILT_IN_PLAYER_ID)
    expect(appStore.get(tovCommandOpenAtom)).toBe(false)
    expect(appStore.get(autoPlayTorrentAtom)).toMatchObject({ torrent, entry: { mediaId: 21 } })
    // There's no next episode to play, because episode 3 has no AniDB number.
    expect(appStore.get(autoplayInfoAtom)).toBeNull()
})

test.each([
    ["Stream and pick a file", "torrentstream"],
    ["Stream with Debrid and pick a file", "debridstream"],
])("on an anime's page, asks only for the episode, and '%s' opens the file selection", async (action, view) => {
    appStore.set(torrentstreamAutoSelectFileAtom, false)
    const { history } = await renderOnTestPage(<TovCommand />, "/entry?id=21")
    await paste(LINK)
    await choose("Episode 1")
    await choose(action)

    await waitFor(() => expect(history.location.href).toBe(`/entry?id=21&tab=${view}`))
    expect(appStore.get(torrentSearchDrawerTypeAtom)).toBe(`${view}-select-file`)
    expect(appStore.get(torrentForFileSelectionAtom)).toMatchObject({ infoHash: "aB1" })
    expect(appStore.get(torrentSearchStreamEpisodeAtom)).toMatchObject({ episodeNumber: 1 })
    expect(appStore.get(autoplayInfoAtom)).toMatchObject({ episodeNumber: 2, type: view })
})

test.each([
    [false, "/torrent-list"],
    [true, "/entry"],
])("opens the torrent list unless the server refuses the download (refused: %s)", async (isRefused, page) => {
    if (isRefused) server.refused.add(DOWNLOAD)
    const { history } = await renderOnTestPage(<TovCommand />, "/entry?id=21")
    await paste(LINK)
    await choose("Episode 1")
    await choose("Download")

    await waitFor(() => expect(server.getBodies(DOWNLOAD)).toHaveLength(1))
    await waitFor(() => expect(server.events.at(-1)).toMatch(isRefused ? /^error: / : "success: Download started"))
    expect(server.getBodies(DOWNLOAD)).toMatchObject([
        { torrents: [{ magnetLink: LINK }], destination: "/media/Akari", smartSelect: { enabled: false }, media: lamp },
    ])
    expect(history.location.pathname).toBe(page)
})

test("explains why an episode can't be streamed or downloaded", async () => {
    appStore.set(serverStatusAtom, { ...STATUS, settings: { torrent: { defaultTorrentClient: "tovarin" } } })
    await renderOnTestPage(<TovCommand />, "/entry?id=21")
    await paste(LINK)
    await choose("Episode 3")
    await screen.findByText(/AniDB mapping is missing/)
    expect(screen.getByText(/no default destination/)).toBeDefined()
    expect(["Stream", "Stream with Debrid and pick a file", "Download"].map(isOff)).toEqual([true, true, true])

    await act(async () => appStore.set(serverStatusAtom, { settings: { torrent: { defaultTorrentClient: "none" } } }))
    expect(screen.getAllByRole("option").map(({ textContent }) => textContent)).toEqual([
        "Back",
        "Go back",
        "Go forward",
    ])
    expect(screen.queryByText(/no default destination/)).toBeNull()
})

test("loads the episodes again after a failure", async () => {
    server.refused.add(EPISODES)
    await renderOnTestPage(<TovCommand />, "/entry?id=21")
    await paste(LINK)
    await screen.findByText("The episodes could not be loaded.")
    server.refused.clear()
    await choose("Retry")
    await type("nothing")
    await screen.findByText("No episodes found.")
    await type("3")
    await screen.findByRole("option", { name: "Episode 3" })
})

test("accepts only a valid magnet link, keeps it when the user goes back, and clears it when the palette closes", async () => {
    await renderOnTestPage(<TovCommand />)
    act(() => appStore.set(tovCommandOpenAtom, true))
    await type("lamp")
    await screen.findByText("Paste a valid magnet link to continue.")
    expect(screen.queryByRole("option", { name: /Continue/ })).toBeNull()
    await choose("Cancel")
    await screen.findByDisplayValue("/magnet")
    await type(`${LINK} `)
    await choose(/Continue/)
    await choose("Back")
    await screen.findByDisplayValue(`/magnet ${LINK}`)
    await choose(/Continue/)
    await screen.findByText("Select an anime")

    act(() => appStore.set(tovCommandOpenAtom, false))
    act(() => appStore.set(tovCommandOpenAtom, true))
    await type("")
    await screen.findByText("/magnet [magnet link]")
})

test("ignores pasted text that isn't a magnet link, and magnet links pasted into a field", async () => {
    await renderOnTestPage(
        <>
            <TovCommand />
            <input aria-label="Title" />
        </>,
    )
    await paste("Lamp")
    await paste(LINK, screen.getByLabelText("Title"))
    expect(appStore.get(tovCommandOpenAtom)).toBe(false)
})
