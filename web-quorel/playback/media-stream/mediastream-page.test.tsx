import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { beforeEach, expect, test, vi } from "vitest"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { WebsocketContext, websocketConnectedAtom } from "@/core/socket/socket-state"
import { createPlayerServer, loadVideo } from "@/player/interface/open-test-player"
import { MediastreamPage } from "./mediastream-page"

const REQUEST = "POST /mediastream/request"
const SETTINGS = "GET /mediastream/settings"

// Selects the file to play. This must happen before the imports, because a module reads the selection when it loads.
vi.hoisted(() => localStorage.setItem("tov-mediastream-filepaths", '{"7":"/1.mkv"}'))

const server = createPlayerServer()
beforeEach(() => {
    // The duration must be known before `loadVideo`, because happy-dom reports a video as playable once it has a URL.
    vi.spyOn(HTMLMediaElement.prototype, "duration", "get").mockReturnValue(1000)
    vi.spyOn(HTMLMediaElement.prototype, "canPlayType").mockImplementation((type) =>
        type === "video/mp4; codecs=avc1" ? "probably" : "",
    )
    vi.spyOn(navigator, "userAgent", "get").mockReturnValue("Chrome")
    const episodes = [1, 2, 3].map((number) => ({
        type: "main",
        episodeNumber: number,
        episodeTitle: `Part ${number}`,
        progressNumber: number,
        localFile: { path: `/${number}.mkv` },
    }))
    server.replies = {
        "GET /library/anime-entry/7": {
            mediaId: 7,
            media: { id: 7, episodes: 12 },
            listData: { progress: 1 },
            episodes,
        },
        "GET /anime/episode-collection/7": { episodes },
        [SETTINGS]: {},
        [REQUEST]: {
            streamType: "direct",
            streamUrl: "/film",
            mediaInfo: {
                mimeCodec: "video/x-matroska; codecs=avc1",
                subtitles: [{ index: 0, title: "Signs", link: "/0.vtt", extension: "vtt" }],
            },
        },
    }
})

async function openPage(address = "/mediastream?id=7") {
    const socket = new FakeWebSocket("ws://server")
    const store = createStore()
    store.set(websocketConnectedAtom, true)
    const { history } = await renderOnTestPage(
        <Provider store={store}>
            <WebsocketContext value={socket.asSocket()}>
                <MediastreamPage />
            </WebsocketContext>
        </Provider>,
        address,
    )
    return { socket, store, history }
}

const click = async (name: string | RegExp) => fireEvent.click(await screen.findByRole("button", { name }))

/** Waits until the page requests and opens a file, then simulates that the file has loaded. */
async function playFile(request: object) {
    await waitFor(() => {
        const sent = server.events.findLast((event) => event.startsWith(REQUEST))?.slice(REQUEST.length)
        expect(JSON.parse(sent ?? "null")).toMatchObject(request)
    })
    await waitFor(() => expect(document.querySelector("video")?.src).toContain("/film"))
    return loadVideo()
}

test("plays the episode that the user selects in the list or the grid", async () => {
    await openPage()
    const first = await playFile({ path: "/1.mkv" })
    first.goTo(321)
    await screen.findByRole("button", { name: "Next episode" })
    await click("Subtitles")
    await screen.findByRole("button", { name: /^Signs/ })
    screen.getByText("Part 2")
    const watched = [...document.querySelectorAll<HTMLElement>("[data-is-watched=true]")]
    expect(watched.map(({ dataset }) => dataset.episodeNumber)).toEqual(["1"])
    await click("Episode 2")
    const second = await playFile({ path: "/2.mkv" })
    expect(second.video.currentTime).toBeLessThan(300)
    await click("Switch to grid view")
    await screen.findByRole("button", { name: "2", current: true })
    await click("3")
    const third = await playFile({ path: "/3.mkv" })
    third.goTo(900)
    await click("Update progress")
    const progress = { episodeNumber: 3, mediaId: 7, totalEpisodes: 12 }
    await waitFor(() =>
        expect(server.events).toContain(`POST /library/anime-entry/update-progress ${JSON.stringify(progress)}`),
    )
})

test.each([
    ["main", true],
    ["special", false],
])("near the end of a %s episode, offers to update the progress: %s", async (type, isOffered) => {
    const episode = { type, episodeNumber: 1, progressNumber: 1, localFile: { path: "/1.mkv" } }
    server.replies["GET /library/anime-entry/7"] = { mediaId: 7, media: { id: 7 }, episodes: [episode] }
    vi.useFakeTimers({ shouldAdvanceTime: true })
    await openPage()
    const { goTo } = await playFile({ path: "/1.mkv" })
    goTo(900)
    await act(() => vi.advanceTimersByTimeAsync(1000))
    expect(screen.queryByRole("button", { name: "Update progress" }) !== null).toBe(isOffered)
})

test("shows why the server ended the stream, and continues at the same position when the user retries", async () => {
    const { socket } = await openPage()
    const { goTo } = await playFile({ path: "/1.mkv" })
    goTo(321)
    act(() => socket.push({ type: "mediastream-shutdown-stream", payload: "The disk is full" }))
    await screen.findByText("The disk is full")
    await click("Retry")
    expect((await playFile({ path: "/1.mkv" })).video.currentTime).toBeGreaterThan(300)
})

test("loads a failed video again when the page has reconnected to the server", async () => {
    const { store } = await openPage()
    const { video } = await playFile({ path: "/1.mkv" })
    await act(async () => fireEvent.error(video))
    await screen.findByText(/^Playback error triggered/)
    for (const isConnected of [false, true]) act(() => store.set(websocketConnectedAtom, isConnected))
    await playFile({ path: "/1.mkv" })
})

test("returns to the previous page when the server ends the video", async () => {
    const { socket, history } = await openPage()
    await act(async () => history.push("/mediastream?id=7&again"))
    await playFile({ path: "/1.mkv" })
    act(() => socket.push({ type: "videocore", payload: { type: "terminate" } }))
    await waitFor(() => expect(history.location.href).toBe("/mediastream?id=7"))
})

test("returns to the home page if no file was selected for the anime", async () => {
    server.replies["GET /library/anime-entry/8"] = { mediaId: 8, media: { id: 8 } }
    const { history } = await openPage("/mediastream?id=8")
    await waitFor(() => expect(history.location.href).toBe("/"))
})

test("switches between transcoding and direct play", async () => {
    server.replies[SETTINGS] = { disableAutoSwitchToDirectPlay: true }
    await openPage()
    await playFile({ streamType: "transcode" })
    await click("Playback info")
    await click("Switch to direct play")
    await playFile({ streamType: "direct" })
    await click("Playback info")
    await click("Switch to transcoding")
    await playFile({ streamType: "transcode" })
})
