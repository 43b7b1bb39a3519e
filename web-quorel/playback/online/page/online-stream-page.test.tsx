import { act, fireEvent, renderHook, screen, waitFor } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import type { PropsWithChildren } from "react"
import { beforeEach, expect, test, vi } from "vitest"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { clientIdAtom, WebsocketContext } from "@/core/socket/socket-state"
import { onlinestreamSubtitlePreferenceByMediaAtom } from "@/core/state/onlinestream-preferences"
import { serverStatusAtom } from "@/core/state/server-status"
import { createPlayerServer, loadVideo } from "@/player/interface/open-test-player"
import { NATIVE_PLAYER_INITIAL_STATE, nativePlayerStateAtom } from "@/player/state/native-player-state"
import { createFakeHlsPlayer } from "@/player/stream/fake-hls-player"
import { createHlsPlayer } from "@/player/stream/hls-player"
import { chooseOption } from "@/ui/fields/choose-option"
import { usePlayNext } from "../../start/use-play-next"
import { OnlineStreamPage } from "./online-stream-page"

const PROVIDERS = "GET /extensions/list/onlinestream-provider"
const EPISODES = "POST /onlinestream/episode-list"
const SOURCE = "POST /onlinestream/episode-source"
const ENTRY = { mediaId: 7, media: { id: 7, episodes: 12 }, listData: { progress: 1 } }

const createSource = (name: string) => ({
    videoSources: ["a", "b"].map((host) => ({ server: host, url: `https://${host}/${name}.mp4`, type: "mp4" })),
})

vi.mock("@/player/engine/use-skip-data", () => ({
    useSkipData: (malId?: number, episodeNumber?: number) => ({
        data: malId === 70 && episodeNumber === 1 ? { op: { interval: { startTime: 290, endTime: 380 } } } : undefined,
    }),
}))

vi.mock("@/player/stream/hls-player")

const server = createPlayerServer()
beforeEach(() => {
    // The duration must be known before `loadVideo`, because happy-dom reports a video as playable once it has a URL.
    vi.spyOn(HTMLMediaElement.prototype, "duration", "get").mockReturnValue(1000)
    const episodes = [1, 2, 3].map((number) => ({
        number,
        title: `Part ${number}`,
        episodeNumber: number,
        progressNumber: number,
    }))
    server.replies = {
        [PROVIDERS]: [
            { id: "night", name: "Night Signal", supportsDub: true },
            { id: "canal", name: "Canal" },
        ],
        [EPISODES]: { episodes },
        [SOURCE]: createSource("film"),
        "GET /library/anime-entry/7": ENTRY,
        "GET /anime/episode-collection/7": { episodes },
    }
})

async function openPage(address = "/entry?id=7", store = createStore()) {
    const socket = new FakeWebSocket("ws://server")
    socket.accept()
    store.set(clientIdAtom, "desk")
    const createPage = (entry: AnimeEntry) => (
        <Provider store={store}>
            <WebsocketContext value={socket.asSocket()}>
                <OnlineStreamPage animeEntry={entry} animeEntryLoading={false} hideBackButton={false} />
            </WebsocketContext>
        </Provider>
    )
    const { history, rerender } = await renderOnTestPage(createPage(ENTRY), address)
    return { socket, history, openAnime: (entry: AnimeEntry) => rerender(createPage(entry)) }
}

const click = async (name: string | RegExp) => fireEvent.click(await screen.findByRole("button", { name }))

/** Waits until the last requested source has these properties. The defaults are those of the next episode to watch. */
const expectRequest = (request: object) =>
    waitFor(() => {
        const sent = server.events.findLast((event) => event.startsWith(SOURCE))?.slice(SOURCE.length)
        const next = { mediaId: 7, provider: "night", episodeNumber: 2, dubbed: false }
        expect(JSON.parse(sent ?? "null")).toEqual({ ...next, ...request })
    })

/** Waits until the player opens the URL, then simulates that the video has loaded. */
async function playUrl(url: string) {
    await waitFor(() => expect(document.querySelector("video")?.src).toBe(url))
    return loadVideo()
}

test("plays the next episode to watch, then the server, episode, language and provider that the user selects", async () => {
    await openPage()
    await playUrl("https://a/film.mp4")
    await expectRequest({})
    const watched = [...document.querySelectorAll<HTMLElement>("[data-is-watched=true]")]
    expect(watched.map(({ dataset }) => dataset.episodeNumber)).toEqual(["1"])
    screen.getByText("Part 3")
    await chooseOption("Server", "b")
    await playUrl("https://b/film.mp4")
    await click("Episode 3")
    await expectRequest({ episodeNumber: 3 })
    screen.getByRole("button", { name: "Episode 3", current: true })
    await click("Switch to grid view")
    await click("1")
    await expectRequest({ episodeNumber: 1 })
    await screen.findByRole("button", { name: "1", current: true })
    await playUrl("https://b/film.mp4")
    await click("Switch to dub")
    await expectRequest({ episodeNumber: 1, dubbed: true })
    await chooseOption("Provider", "Canal")
    await expectRequest({ episodeNumber: 1, provider: "canal" })
})

test("a completed anime starts with its first episode, and uses the provider and server of the previous anime, but not its language", async () => {
    const { history, openAnime } = await openPage()
    await playUrl("https://a/film.mp4")
    await chooseOption("Server", "b")
    await chooseOption("Provider", "Canal")
    await expectRequest({ provider: "canal" })
    await click("Episode 3")
    await expectRequest({ provider: "canal", episodeNumber: 3 })
    await click("Switch to dub")
    openAnime({ ...ENTRY, mediaId: 8, listData: { progress: 3 } })
    await expectRequest({ provider: "canal", mediaId: 8, episodeNumber: 1 })
    await playUrl("https://b/film.mp4")
    await click("Switch to dub")
    openAnime(ENTRY)
    await click("Switch to subs")
    await screen.findByRole("button", { name: "Switch to dub" })
    await chooseOption("Provider", "Find other providers")
    expect(history.location.href).toBe("/extensions?tab=marketplace&type=onlinestream-provider")
})

test("the player's next episode keeps the quality that the user has selected", async () => {
    const offerEpisode = (number: number) => {
        const qualities = ["1080p", "480p"].map((quality) => ({ quality, url: `https://a/${number}/${quality}.mp4` }))
        const videoSources = qualities.map((video) => ({ ...video, server: "a", type: "mp4" }))
        server.replies[SOURCE] = { videoSources }
    }
    offerEpisode(1)
    const { history } = await openPage("/entry?id=7&episode=1")
    await playUrl("https://a/1/1080p.mp4")
    await expectRequest({ episodeNumber: 1 })
    expect(history.location.href).toBe("/entry?id=7")
    await click("Quality")
    await click("480p")
    await playUrl("https://a/1/480p.mp4")
    offerEpisode(2)
    await click("Next episode")
    await expectRequest({ episodeNumber: 2 })
    await playUrl("https://a/2/480p.mp4")
})

test("restores the subtitles that the user has selected for the anime", async () => {
    const subtitles = ["English", "French"].map((language) => ({ url: `https://a/${language}.vtt`, language }))
    server.replies[SOURCE] = { videoSources: [{ server: "a", url: "https://a/film.mp4", type: "mp4", subtitles }] }
    const store = createStore()
    store.set(onlinestreamSubtitlePreferenceByMediaAtom, { 7: { language: "French", label: "French" } })
    await openPage("/entry?id=7", store)
    await playUrl("https://a/film.mp4")
    await click("Subtitles")
    await screen.findByRole("button", { name: "French", pressed: true })
})

test.each([
    ["Quality", /^480p/, { currentLevel: 1 }],
    ["Audio", /^German/, { audioTrack: 1 }],
])("in the next episode, an HLS stream keeps the selected option of the menu %j", async (menu, option, selected) => {
    const levels = [1080, 480].map((height) => ({ height, bitrate: height * 1000 }))
    const audioTracks = ["Japanese", "German"].map((name, id) => ({ id, name, lang: name, default: id === 0 }))
    const playStream = async (number: number, open: () => Promise<unknown>) => {
        const hls = createFakeHlsPlayer()
        vi.mocked(createHlsPlayer).mockResolvedValue(hls.player)
        const source = { server: "a", url: `https://a/${number}.m3u8`, type: "m3u8" }
        server.replies[SOURCE] = { videoSources: [source] }
        await open()
        await waitFor(() => expect(hls.requests).toEqual(["attach"]))
        act(() => hls.report("hlsManifestParsed", { levels, audioTracks }))
        await loadVideo()
        return hls.player
    }
    await playStream(2, openPage)
    await click(menu)
    await click(option)
    const next = await playStream(3, () => click("Episode 3"))
    await waitFor(() => expect(next).toMatchObject(selected))
})

test("reports the stream for guests of a watch party, and stops it when the server ends it, until the user retries", async () => {
    const { socket } = await openPage()
    await playUrl("https://a/film.mp4")
    const stream = { mediaId: 7, episodeNumber: 2, provider: "night", dubbed: false, server: "a", quality: "" }
    const reports = socket.sent.map(({ payload }) => payload as { type: string })
    expect(reports.find(({ type }) => type === "video-loaded")).toMatchObject({
        payload: { state: { playbackInfo: { onlinestreamParams: stream } } },
    })
    act(() => socket.push({ type: "videocore", payload: { type: "terminate" } }))
    await screen.findByText("Stream terminated")
    expect(document.querySelector("video")?.src).toBeFalsy()
    await click("Retry")
    await playUrl("https://a/film.mp4")
})

test("continues where the user left off, skips the opening, and offers to update the progress near the end, also if the provider counts from 0", async () => {
    const episodes = [0, 1].map((number) => ({ number, metadata: { progressNumber: number + 1 } }))
    server.replies[EPISODES] = { episodes }
    const item = { mediaId: 7, episodeNumber: 2, currentTime: 300, duration: 1000 }
    server.replies["GET /continuity/item/7"] = { found: true, item }
    const store = createStore()
    store.set(serverStatusAtom, { settings: { library: { enableWatchContinuity: true } } })
    const { openAnime } = await openPage("/entry?id=7", store)
    openAnime({ ...ENTRY, media: { ...ENTRY.media, idMal: 70 } })
    await expectRequest({ episodeNumber: 1 })
    const { video, goTo } = await playUrl("https://a/film.mp4")
    await waitFor(() => expect(video.currentTime).toBe(300))
    fireEvent.timeUpdate(video)
    // While the video plays, the next button is only visible for a moment.
    await click("Pause")
    await click("Skip Opening")
    expect(video.currentTime).toBe(380)
    goTo(900)
    await click("Update progress")
    const progress = { episodeNumber: 2, mediaId: 7, totalEpisodes: 12, malId: 70 }
    await waitFor(() =>
        expect(server.events).toContain(`POST /library/anime-entry/update-progress ${JSON.stringify(progress)}`),
    )
})

test("continues a failed video at its position, then lets the user retry or try all sources", async () => {
    await openPage()
    const fail = async ({ video }: { video: HTMLVideoElement }) => {
        server.events = []
        server.replies[SOURCE] = createSource("fresh")
        await act(async () => fireEvent.error(video))
    }
    const film = await playUrl("https://a/film.mp4")
    film.goTo(321)
    await fail(film)
    await expectRequest({ refresh: true })
    const refreshed = await playUrl("https://a/fresh.mp4")
    expect(refreshed.video.currentTime).toBeGreaterThan(300)

    await fail(refreshed)
    await screen.findByText("Playback Error")
    expect(server.events.join()).not.toContain(SOURCE)
    await click("Episode 2")
    await expectRequest({ refresh: true })
    await fail(await playUrl("https://a/fresh.mp4"))
    await click("Try all available providers")
    await playUrl("https://b/fresh.mp4")
    await click("Cancel trying")
    await waitFor(() => expect(screen.queryByRole("button", { name: "Cancel trying" })).toBeNull())
})

test.each([
    ["the list of providers", PROVIDERS, 1, "Could not fetch the list of providers."],
    ["a provider's episodes", EPISODES, 1, "Could not fetch episode list from provider."],
    // The page requests a source again before it shows the error.
    ["an episode's source", SOURCE, 2, "refused"],
])("after a failure to load %s, shows the reason and lets the user retry", async (_, request, attempts, reason) => {
    server.refused.add(request)
    await openPage()
    await waitFor(() => expect(server.events.filter((event) => event.startsWith(request))).toHaveLength(attempts))
    await screen.findByText(reason)
    // The user can select another episode, too.
    expect(document.querySelector("[data-episode-grid-item][inert]")).toBeNull()
    server.refused.clear()
    await click("Retry")
    await playUrl("https://a/film.mp4")
})

test("shows a message if the provider doesn't have the anime", async () => {
    server.replies[EPISODES] = { episodes: [] }
    await openPage()
    await waitFor(() => expect(server.events.join()).toContain(EPISODES))
    await screen.findByText("No episodes found")
})

test("lets the user choose an episode while the built-in player is open", async () => {
    const store = createStore()
    store.set(nativePlayerStateAtom, { ...NATIVE_PLAYER_INITIAL_STATE, active: true })
    await openPage("/entry?id=7", store)
    await screen.findByText("Choose an episode to play it here")
    await click("Episode 3")
    await playUrl("https://a/film.mp4")
})

test("plays the next episode over an open player if the user has requested it elsewhere", async () => {
    const store = createStore()
    store.set(nativePlayerStateAtom, { ...NATIVE_PLAYER_INITIAL_STATE, active: true })
    const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>
    const { result } = renderHook(usePlayNext, { wrapper })
    act(() => result.current.setPlayNext(7, () => {}))
    await openPage("/entry?id=7", store)
    await expectRequest({})
})

test("plays a failed video again once the user has emptied the cache", async () => {
    await openPage()
    const failVideo = async () => {
        const { video } = await playUrl("https://a/film.mp4")
        await act(async () => fireEvent.error(video))
    }
    await failVideo()
    await expectRequest({ refresh: true })
    await failVideo()
    await screen.findByText("Playback Error")
    await click("Cache")
    await click("Empty stream cache")
    await waitFor(() => expect(screen.queryByText("Playback Error")).toBeNull())
    expect(server.events).toContain('DELETE /onlinestream/cache {"mediaId":7}')
    await playUrl("https://a/film.mp4")
})
