import { act, fireEvent, screen, waitFor, within } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { expect, onTestFinished, test, vi } from "vitest"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { WebsocketContext } from "@/core/socket/socket-state"
import { videoCoreFullscreenAtom } from "@/core/state/video-core-ui"
import { currentPlaylistAtom, currentPlaylistEpisodeAtom } from "@/playback/playlists/playlist-state"
import { BUILT_IN_PLAYER_ID } from "../state/native-player-state"
import { videoCoreScreenshotFolderModalOpenAtom } from "../state/player-dialogs"
import { createFakeHlsPlayer } from "../stream/fake-hls-player"
import { createHlsPlayer } from "../stream/hls-player"
import { VideoCore } from "./video-core"
import { VideoCoreScope } from "./video-core-scope"

vi.mock("../stream/hls-player")

const opening = { active: true, loadingState: "Opening the file", playbackError: null, playbackInfo: null }

test("keeps the player mounted when it enters full screen, and then opens dialogs inside the player", async () => {
    const store = createStore()
    await renderOnTestPage(
        <Provider store={store}>
            <VideoCoreScope id="native-player">
                <VideoCore id="native-player" state={opening} />
            </VideoCoreScope>
        </Provider>,
    )
    const player = document.querySelector("[data-vc-element=container]")
    act(() => {
        store.set(videoCoreFullscreenAtom, true)
        store.set(videoCoreScreenshotFolderModalOpenAtom, true)
    })
    expect(player?.isConnected).toBe(true)
    expect(player?.contains(screen.getByText("Screenshot Folder", { selector: "h2" }))).toBe(true)
})

test('shows an error inside the player, with "Close Player" as the only control that can be focused', async () => {
    vi.spyOn(console, "info").mockReturnValue()
    const playbackInfo = { id: "a", playbackType: "localfile", streamType: "native", streamUrl: "https://host/a" }
    const state = { ...opening, loadingState: null, playbackError: "The disk is gone", playbackInfo }
    await renderOnTestPage(
        <VideoCoreScope id="native-player">
            <VideoCore id="native-player" state={state} />
        </VideoCoreScope>,
    )
    const player = document.querySelector("[data-vc-element=container]") as HTMLElement
    expect(within(player).getByRole("alert").textContent).toContain("The disk is gone")
    const reached = [...player.querySelectorAll("button, a, [tabindex='0']")].map(({ textContent }) => textContent)
    expect(reached).toEqual(["Close Player"])
    expect(player.querySelector("video")).not.toBeNull()
})

test("starts playback if requested, and again after reloading a failed stream as an HLS playlist", async () => {
    const hls = createFakeHlsPlayer()
    vi.mocked(createHlsPlayer).mockResolvedValue(hls.player)
    for (const method of ["info", "warn", "error"] as const) vi.spyOn(console, method).mockReturnValue()
    const play = vi.spyOn(HTMLMediaElement.prototype, "play").mockResolvedValue()
    vi.stubGlobal("fetch", async () => new Response("\n#EXTM3U\n"))
    onTestFinished(() => void vi.unstubAllGlobals())
    const playbackInfo = {
        id: "a",
        playbackType: "onlinestream",
        streamType: "unknown",
        streamUrl: "https://host/a",
        initialState: { currentTime: 0, paused: false },
    }
    await renderOnTestPage(
        <VideoCoreScope id="onlinestream">
            <VideoCore id="onlinestream" inline state={{ ...opening, loadingState: null, playbackInfo }} />
        </VideoCoreScope>,
    )
    const video = document.querySelector("video") as HTMLVideoElement
    fireEvent.canPlay(video)
    expect(play).toHaveBeenCalledTimes(1)

    fireEvent.error(video)
    await waitFor(() => expect(hls.requests).toEqual(["attach"]))
    hls.report("hlsManifestParsed", { levels: [], audioTracks: [] })
    expect(play).toHaveBeenCalledTimes(1)
    fireEvent.canPlay(video)
    expect(play).toHaveBeenCalledTimes(2)
})

test("the picture-in-picture button moves the video into its own window", async () => {
    vi.spyOn(console, "info").mockReturnValue()
    const playbackInfo = { id: "a", playbackType: "onlinestream", streamType: "native", streamUrl: "https://host/a" }
    await renderOnTestPage(
        <VideoCoreScope id="onlinestream">
            <VideoCore id="onlinestream" inline state={{ ...opening, loadingState: null, playbackInfo }} />
        </VideoCoreScope>,
    )
    const video = document.querySelector("video") as HTMLVideoElement
    const requestPictureInPicture = vi.fn(async () => {})
    Object.assign(video, {
        requestPictureInPicture,
        requestVideoFrameCallback: () => 0,
        cancelVideoFrameCallback: () => {},
    })
    fireEvent.loadedMetadata(video)
    fireEvent.click(screen.getByRole("button", { name: "Picture-in-picture" }))
    await waitFor(() => expect(requestPictureInPicture).toHaveBeenCalledOnce())
})

test.each([
    ["the player of a page requests the next one", "onlinestream", ["play-episode"]],
    ["the player that the server opened leaves the next one to the server", BUILT_IN_PLAYER_ID, []],
])("when a playlist's episode ends, %s", async (_, id, requests) => {
    vi.spyOn(console, "info").mockReturnValue()
    const socket = new FakeWebSocket("ws://server")
    socket.accept()
    const episodes = [7, 8].map((mediaId) => ({ episode: { episodeNumber: 1, baseAnime: { id: mediaId } } }))
    const store = createStore()
    store.set(currentPlaylistAtom, { episodes })
    store.set(currentPlaylistEpisodeAtom, episodes[0] ?? null)
    const stream = { id: "a", playbackType: "onlinestream", streamType: "native", streamUrl: "https://host/a" }
    const playbackInfo = { ...stream, episode: episodes[0]?.episode }
    await renderOnTestPage(
        <Provider store={store}>
            <WebsocketContext value={socket.asSocket()}>
                <VideoCoreScope id={id}>
                    <VideoCore id={id} inline state={{ ...opening, loadingState: null, playbackInfo }} />
                </VideoCoreScope>
            </WebsocketContext>
        </Provider>,
    )
    fireEvent.ended(document.querySelector("video") as HTMLVideoElement)
    const sent = socket.sent.filter(({ type }) => type === "playlist")
    expect(sent.map(({ payload }) => (payload as { type: string }).type)).toEqual(requests)
})

test("doesn't call the page's callbacks when the player pauses a video that can't be played", async () => {
    for (const method of ["info", "error"] as const) vi.spyOn(console, method).mockReturnValue()
    const told = { onPause: vi.fn(), onTimeUpdate: vi.fn(), onError: vi.fn() }
    const playbackInfo = { id: "a", playbackType: "onlinestream", streamType: "native", streamUrl: "https://host/a" }
    await renderOnTestPage(
        <VideoCoreScope id="onlinestream">
            <VideoCore id="onlinestream" inline state={{ ...opening, loadingState: null, playbackInfo }} {...told} />
        </VideoCoreScope>,
    )
    const video = document.querySelector("video") as HTMLVideoElement
    const pause = () => {
        fireEvent.timeUpdate(video)
        fireEvent.pause(video)
    }
    pause()
    Object.defineProperty(video, "videoWidth", { value: 0 })
    fireEvent.loadedData(video)
    await waitFor(() => expect(told.onError).toHaveBeenCalledTimes(1))
    pause()
    expect([told.onTimeUpdate, told.onPause].map(({ mock }) => mock.calls.length)).toEqual([1, 1])
})

test("in Safari, reports a stream without a picture once it has played for a while", async () => {
    for (const method of ["info", "error"] as const) vi.spyOn(console, method).mockReturnValue()
    const vendor = vi.spyOn(navigator, "vendor", "get").mockReturnValue("Apple Computer, Inc.")
    onTestFinished(() => vendor.mockRestore())
    const onError = vi.fn()
    const playbackInfo = { id: "a", playbackType: "onlinestream", streamType: "native", streamUrl: "https://host/a" }
    await renderOnTestPage(
        <VideoCoreScope id="onlinestream">
            <VideoCore
                id="onlinestream"
                inline
                state={{ ...opening, loadingState: null, playbackInfo }}
                onError={onError}
            />
        </VideoCoreScope>,
    )
    const video = document.querySelector("video") as HTMLVideoElement
    /** Simulates playback from 100 seconds, where the user continues the video. */
    const play = (seconds: number, videoWidth: number) => {
        const played = { length: 1, start: () => 100, end: () => 100 + seconds }
        Object.defineProperties(video, {
            videoWidth: { value: videoWidth, configurable: true },
            played: { value: played, configurable: true },
        })
        fireEvent.timeUpdate(video)
    }
    Object.defineProperty(video, "videoWidth", { value: 0, configurable: true })
    fireEvent.loadedData(video)
    play(0.1, 0)
    play(10, 1920)
    await act(async () => {})
    expect(onError).not.toHaveBeenCalled()
    play(10, 0)
    await waitFor(() => expect(onError).toHaveBeenCalledTimes(1))
})
