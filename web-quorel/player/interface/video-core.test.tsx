/*
 * Runs the whole player in a simulated page and checks what the user sees, what is sent to the
 * server and what the browser is asked to do. Some tests open the built-in player with server
 * messages, while others render a player as part of a page. The simulated browser doesn't play
 * media, so tests fire the video's events and define its properties by hand. A property has to be
 * set before the event that makes the player read it.
 */
import { act, fireEvent, screen, waitFor, within } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { expect, onTestFinished, test, vi } from "vitest"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { NativePlayerEvent } from "@/core/records/playback-info"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { WebsocketContext } from "@/core/socket/socket-state"
import { MEDIA_CORE_PREFERENCES_DEFAULTS, mediaCorePreferencesAtom } from "@/core/state/media-core-preferences"
import { serverStatusAtom } from "@/core/state/server-status"
import { videoCoreFullscreenAtom } from "@/core/state/video-core-ui"
import { currentPlaylistAtom, currentPlaylistEpisodeAtom } from "@/playback/playlists/playlist-state"
import { EventQueue } from "../host/event-queue"
import { NativePlayer } from "../host/native-player"
import { Anime4KManager } from "../picture/anime4k-manager"
import { BUILT_IN_PLAYER_ID } from "../state/native-player-state"
import { videoCoreScreenshotFolderModalOpenAtom } from "../state/player-dialogs"
import type { VideoCoreState } from "../state/video-core-state"
import { createFakeHlsPlayer } from "../stream/fake-hls-player"
import { createHlsPlayer } from "../stream/hls-player"
import {
    click,
    createPagePlayer,
    createPlayerServer,
    FILM,
    isFullscreen,
    isSmall,
    loadVideo,
    OPENING,
    openPlayer,
    press,
    STREAM,
    supportFullscreen,
    watch,
} from "./open-test-player"
import { VideoCore } from "./video-core"
import { VideoCoreScope } from "./video-core-scope"

// Vitest moves this above the imports, so the player gets the mocked module as well.
vi.mock("../stream/hls-player")

/**
 * Answers requests from `replies`, which are keyed by method and path, and records them in
 * `events`. A reply has to be set before the player asks for it.
 */
const server = createPlayerServer()

test("keeps the player mounted when it enters full screen, and then opens dialogs inside the player", async () => {
    const store = createStore()
    await renderOnTestPage(
        <Provider store={store}>
            <VideoCoreScope id="native-player">
                <VideoCore id="native-player" state={OPENING} />
            </VideoCoreScope>
        </Provider>,
    )
    // Taken before the change. If the player were mounted again, this element would be detached
    // and `isConnected` would be false.
    const player = document.querySelector("[data-vc-element=container]")
    act(() => {
        store.set(videoCoreFullscreenAtom, true)
        store.set(videoCoreScreenshotFolderModalOpenAtom, true)
    })
    expect(player?.isConnected).toBe(true)
    // A browser in full screen shows only the full-screen element and what is inside it, so a
    // dialog elsewhere in the page could stay out of sight.
    expect(player?.contains(screen.getByText("Screenshot Folder", { selector: "h2" }))).toBe(true)
})

test('shows an error inside the player, with "Close Player" as the only control that can be focused', async () => {
    const state = { ...OPENING, loadingState: null, playbackError: "The disk is gone", playbackInfo: STREAM }
    const onTerminateStream = vi.fn()
    await renderOnTestPage(
        <VideoCoreScope id="native-player">
            <VideoCore id="native-player" state={state} onTerminateStream={onTerminateStream} />
        </VideoCoreScope>,
    )
    const player = document.querySelector("[data-vc-element=container]") as HTMLElement
    expect(within(player).getByRole("alert").textContent).toContain("The disk is gone")
    // Collects the text of buttons, links and elements in the tab order. A playback control left
    // behind the error would add an entry to the list.
    const reached = [...player.querySelectorAll("button, a, [tabindex='0']")].map(({ textContent }) => textContent)
    expect(reached).toEqual(["Close Player"])
    // The video element stays in the page behind the error.
    expect(player.querySelector("video")).not.toBeNull()
    click("Close Player")
    expect(onTerminateStream).toHaveBeenCalledOnce()
})

test("starts playback if requested, and again after reloading a failed stream as an HLS playlist", async () => {
    // Records the calls made to the HLS player and lets the test report its events.
    const hls = createFakeHlsPlayer()
    vi.mocked(createHlsPlayer).mockResolvedValue(hls.player)
    const play = vi.spyOn(HTMLMediaElement.prototype, "play").mockResolvedValue()
    // Each request is answered with playlist text that has a line break before its `#EXTM3U`
    // header.
    vi.stubGlobal("fetch", async () => new Response("\n#EXTM3U\n"))
    // `paused: false` is the request to start playback.
    const initialState = { currentTime: 0, paused: false }
    await renderOnTestPage(createPagePlayer({ ...STREAM, streamType: "unknown", initialState }))
    const video = document.querySelector("video") as HTMLVideoElement
    fireEvent.canPlay(video)
    expect(play).toHaveBeenCalledTimes(1)

    // The failure of the plain stream leads to an HLS player being attached to the video.
    fireEvent.error(video)
    await waitFor(() => expect(hls.requests).toEqual(["attach"]))
    hls.report("hlsManifestParsed", { levels: [], audioTracks: [] })
    // A parsed playlist isn't playable yet, so the count stays at 1 until the video reports
    // `canPlay` again.
    expect(play).toHaveBeenCalledTimes(1)
    fireEvent.canPlay(video)
    expect(play).toHaveBeenCalledTimes(2)
})

test("continues at the saved position if the opening at the video's start is skipped automatically", async () => {
    // happy-dom reports a video as playable once it has a URL, so its duration must be known before.
    vi.spyOn(HTMLMediaElement.prototype, "duration", "get").mockReturnValue(1000)
    // The saved position, 300 of 1000 seconds, lies well past the opening. Skipping the opening
    // first would leave the video at 90 instead.
    const item = { mediaId: 7, episodeNumber: 2, currentTime: 300, duration: 1000 }
    server.replies["GET /continuity/item/7"] = { found: true, item }
    const { store, send } = await openPlayer({ type: "open-and-await", payload: "Opening the file" })
    // Both settings are in place before the video arrives, so automatic skipping is already on
    // when the position is restored.
    act(() => {
        store.set(serverStatusAtom, { settings: { library: { enableWatchContinuity: true } } })
        store.set(mediaCorePreferencesAtom, { ...MEDIA_CORE_PREFERENCES_DEFAULTS, autoSkip: true })
    })
    await send({ type: "watch", payload: { ...FILM, media: { id: 7 }, episode: { progressNumber: 2 } } })
    const video = document.querySelector("video") as HTMLVideoElement
    await waitFor(() => expect(video.currentTime).toBe(300))
    // Moves back into the opening. The jump from 10 to 90 proves that skipping was active, so the
    // 300 above wasn't reached merely because it was off.
    video.currentTime = 10
    fireEvent.timeUpdate(video)
    expect(video.currentTime).toBe(90)
})

// Each row holds the rest of the test's name, the player's ID, the `autoNext` preference and the
// playlist requests expected.
test.each([
    ["the player of a page requests the next one", "onlinestream", true, ["play-episode"]],
    ["nothing follows if the user has turned that off", "onlinestream", false, []],
    ["the player that the server opened leaves the next one to the server", BUILT_IN_PLAYER_ID, true, []],
])("when a playlist's episode ends, %s", async (_, id, autoNext, requests) => {
    const socket = new FakeWebSocket("ws://server")
    socket.accept()
    // Two entries with the media IDs 7 and 8, so that an episode follows the one that ends.
    const episodes = [7, 8].map((mediaId) => ({ episode: { episodeNumber: 1, baseAnime: { id: mediaId } } }))
    const store = createStore()
    store.set(mediaCorePreferencesAtom, { ...MEDIA_CORE_PREFERENCES_DEFAULTS, autoNext })
    store.set(currentPlaylistAtom, { episodes })
    store.set(currentPlaylistEpisodeAtom, episodes[0] ?? null)
    const playbackInfo = { ...STREAM, episode: episodes[0]?.episode }
    await renderOnTestPage(
        <Provider store={store}>
            <WebsocketContext value={socket.asSocket()}>
                <VideoCoreScope id={id}>
                    <VideoCore id={id} inline state={{ ...OPENING, loadingState: null, playbackInfo }} />
                </VideoCoreScope>
            </WebsocketContext>
        </Provider>,
    )
    fireEvent.ended(document.querySelector("video") as HTMLVideoElement)
    // Only playlist messages count. Anything else that the player sends over the socket is
    // ignored.
    const sent = socket.sent.filter(({ type }) => type === "playlist")
    expect(sent.map(({ payload }) => (payload as { type: string }).type)).toEqual(requests)
})

test("a page's player can leave full screen while it loads, after a failure, and by opening the anime's page", async () => {
    const playbackInfo = { ...STREAM, episode: { baseAnime: { id: 7, title: { userPreferred: "Night Signal" } } } }
    const onRetry = vi.fn()
    // Renders the same player with a changed state. The changes come last, so they can replace
    // `playbackInfo` with null.
    const show = (changes: Partial<VideoCoreState>) =>
        createPagePlayer(playbackInfo, { onRetry, state: { ...OPENING, loadingState: null, playbackInfo, ...changes } })
    const { rerender, history } = await renderOnTestPage(show({}))
    supportFullscreen()
    // Returns to a playable state first, because the steps between the calls leave the player
    // loading or showing an error.
    const enterFullscreen = async () => {
        rerender(show({}))
        await loadVideo()
        click("Full screen")
        // Full screen also locks the scrolling of the page behind the player.
        expect([isFullscreen(), document.body.hasAttribute("data-scroll-locked")]).toEqual([true, true])
    }
    await enterFullscreen()
    // With no playback info there is no video to control, but the button to leave full screen has
    // to remain.
    rerender(show({ loadingState: "Loading another source", playbackInfo: null }))
    click("Exit full screen")
    expect(document.fullscreenElement).toBeNull()

    await enterFullscreen()
    rerender(show({ playbackError: "The source is gone" }))
    // The error view has no full-screen button to rely on here, so the key is used.
    press("Escape", { key: "Escape" })
    expect(document.fullscreenElement).toBeNull()
    click("Retry")
    expect(onRetry).toHaveBeenCalledOnce()

    await enterFullscreen()
    click("Night Signal")
    // Opening the anime's page changes the address and also ends full screen.
    expect([history.location.href, isFullscreen()]).toEqual(["/entry?id=7", false])
})

test("in Safari, reports a stream without a picture once it has played for a while", async () => {
    const vendor = vi.spyOn(navigator, "vendor", "get").mockReturnValue("Apple Computer, Inc.")
    // Registered at once, so that the vendor is restored even if an assertion fails.
    onTestFinished(() => vendor.mockRestore())
    const onError = vi.fn()
    await renderOnTestPage(createPagePlayer(STREAM, { onError }))
    const video = document.querySelector("video") as HTMLVideoElement
    /** Simulates playback from 100 seconds, where the user continues the video. */
    const play = (seconds: number, videoWidth: number) => {
        // With 10 seconds, the range runs from 100 to 110. Looking at its end alone would make
        // even 0.1 seconds, which ends at 100.1, seem like a long playback.
        const played = { length: 1, start: () => 100, end: () => 100 + seconds }
        Object.defineProperties(video, {
            videoWidth: { value: videoWidth, configurable: true },
            played: { value: played, configurable: true },
        })
        fireEvent.timeUpdate(video)
    }
    // `configurable` lets `play` define the width again later.
    Object.defineProperty(video, "videoWidth", { value: 0, configurable: true })
    fireEvent.loadedData(video)
    // Too short to judge: the picture may still be on its way.
    play(0.1, 0)
    // Long enough, but with a picture 1920 pixels wide, so there is nothing to report.
    play(10, 1920)
    // Lets pending work finish. Otherwise an error reported a moment later would escape the check
    // below.
    await act(async () => {})
    expect(onError).not.toHaveBeenCalled()
    // Only the two together, 10 seconds played and a width of 0, count as a missing picture.
    play(10, 0)
    await waitFor(() => expect(onError).toHaveBeenCalledTimes(1))
})

test("indicates that a playing video is waiting for data", async () => {
    // happy-dom lacks this constant.
    Object.defineProperty(HTMLMediaElement, "HAVE_FUTURE_DATA", { value: 3, configurable: true })
    // Removed again, so that the constant doesn't leak into the tests that follow.
    onTestFinished(() => void Reflect.deleteProperty(HTMLMediaElement, "HAVE_FUTURE_DATA"))
    const { video } = await watch()
    const isWaiting = () => document.querySelector("[data-vc-element=buffering-indicator]") !== null
    expect(isWaiting()).toBe(true)
    // 4 is `HAVE_ENOUGH_DATA`, above the 3 defined earlier. Defining the property raises no event,
    // so `canPlay` has to follow for the player to notice.
    Object.defineProperty(video, "readyState", { value: 4 })
    fireEvent.canPlay(video)
    expect(isWaiting()).toBe(false)
})

test("keys enter and leave full screen, and a button leaves it while the next video loads", async () => {
    const { send } = await watch()
    press("KeyF")
    expect(isFullscreen()).toBe(true)
    press("Escape")
    // Escape only leaves full screen here. It doesn't shrink the player as well.
    expect([isFullscreen(), isSmall()]).toEqual([false, false])
    click("Mini-player")
    press("KeyF")
    // Entering full screen from the mini-player also ends the small mode.
    await waitFor(() => expect([isFullscreen(), isSmall()]).toEqual([true, false]))
    await send({ type: "open-and-await", payload: "Loading the next film" })
    click("Exit full screen")
    // The player returns at its normal size, not as the mini-player it was before full screen.
    expect([document.fullscreenElement, isSmall()]).toEqual([null, false])
})

test("a button and a key move the video into its own window, and another button moves it back", async () => {
    const { video } = await watch({ subtitleTracks: null })
    // Does what a browser does: it updates `pictureInPictureElement` first and then fires the
    // event on the video, so a listener that reads the property sees the new value.
    const showInWindow = (shown: Element | null) => {
        Object.defineProperty(document, "pictureInPictureElement", { value: shown, configurable: true })
        fireEvent(video, new Event(`${shown ? "enter" : "leave"}pictureinpicture`, { bubbles: true }))
    }
    // The fakes complete the change before their promises resolve.
    Object.assign(video, { requestPictureInPicture: async () => showInWindow(video) })
    Object.assign(document, { exitPictureInPicture: async () => showInWindow(null) })
    // Runs twice, once for the button and once for the key. Each round has to end outside the
    // window, or the next one would start by leaving it.
    for (const enter of [() => click("Picture-in-picture"), () => press("KeyP")]) {
        enter()
        fireEvent.click(await screen.findByText("Exit PiP"))
        await waitFor(() => expect(screen.queryByText("Exit PiP")).toBeNull())
    }
})

test("upscaled frames fit the video after the player's size has changed", async () => {
    // Holds one function for each observed element, so that the test decides when a size change is
    // reported.
    const observers: (() => void)[] = []
    vi.stubGlobal(
        "ResizeObserver",
        class {
            constructor(private readonly callback: ResizeObserverCallback) {}
            /**
             * Only observers of a video run their callback. It gets an empty list of entries, so
             * the new size has to be measured on the element itself.
             */
            observe = (element: Element) => observers.push(() => element.matches("video") && this.callback([], this))
            unobserve = () => {}
            disconnect = () => {}
        },
    )
    const resize = vi.spyOn(Anime4KManager.prototype, "resize").mockReturnValue()
    const { video } = await watch()
    // Set after the player has opened, so the 800 by 450 pixels are a change from the size it
    // started with.
    video.getBoundingClientRect = () => new DOMRect(0, 0, 800, 450)
    for (const report of observers) report()
    await waitFor(() => expect(resize).toHaveBeenLastCalledWith(800, 450))
})

// The two widths cover a desktop window and a phone.
test.each([1280, 390])(
    "in a window %d pixels wide, buttons and the browser's history shrink and enlarge the player, and a button closes it",
    async (innerWidth) => {
        vi.stubGlobal("innerWidth", innerWidth)
        await watch()
        click("Mini-player")
        expect(isSmall()).toBe(true)
        const area = document.querySelector("[data-vc-element=drawer-miniplayer-draggable-area]") as HTMLElement
        // Pressing and releasing without a move in between counts as a click on the area, not as a
        // drag.
        for (const press of [fireEvent.pointerDown, fireEvent.pointerUp]) press(area, { isPrimary: true })
        expect(screen.queryByRole("button", { name: "Skip Opening" })).toBeNull()
        // The click has paused the video.
        click("Play")
        click("Expand the player")
        expect(isSmall()).toBe(false)
        // Going back undoes the enlargement, and going forward repeats it. Awaiting `act` lets the
        // browser's history event and the render that follows it finish.
        await act(async () => history.back())
        expect(isSmall()).toBe(true)
        await act(async () => history.forward())
        expect(isSmall()).toBe(false)
        click("Mini-player")
        // Full screen is entered straight from the mini-player, which also ends the small mode.
        click("Full screen")
        expect(isSmall()).toBe(false)
        await act(async () => history.back())
        click("Close the player")
        // `getByText` throws if the text is missing, so this line is an assertion in itself.
        screen.getByText("Ending stream...")
    },
)

test.each([
    ["a button", () => click("Close the player")],
    [
        "Escape, after a confirmation,",
        () => {
            // The first Escape is answered with "Keep playing", which has to leave the player
            // open. Otherwise the second round would find no dialog to answer.
            for (const answer of ["Keep playing", "Terminate stream"]) {
                press("Escape", { key: "Escape" })
                click(answer)
            }
        },
    ],
])("%s closes a player that still waits for its video", async (_, close) => {
    await openPlayer({ type: "open-and-await", payload: "Loading the film" })
    screen.getByText("Loading the film")
    // No video has arrived yet, so the mini-player has to work and close without one.
    click("Mini-player")
    close()
    screen.getByText("Ending stream...")
})

test("plays the episodes before and after, and opens the anime's page below the mini-player", async () => {
    // The second of these three episodes is the one that plays, so its neighbours are `/1.mkv` and
    // `/3.mkv`.
    const episodes = [1, 2, 3].map((progressNumber) => ({
        type: "main",
        progressNumber,
        localFile: { path: `/${progressNumber}.mkv` },
    }))
    server.replies["GET /library/anime-entry/7"] = { mediaId: 7, episodes }
    server.replies["GET /anime/episode-collection/7"] = {}
    const baseAnime = { id: 7, title: { userPreferred: "Night Signal" } }
    const { history } = await watch({ media: { id: 7 }, episode: { progressNumber: 2, baseAnime } })
    // The episodes are loaded from the server, so the keys are pressed only after this button
    // shows that the next one is known.
    await screen.findByRole("button", { name: "Next episode" })
    const opened: string[] = []
    // The server sends no new video in reply, so episode 2 stays current and the requests
    // alternate between 1 and 3.
    for (const [path, open] of [
        ["/1.mkv", () => press("KeyB")],
        ["/3.mkv", () => press("KeyN")],
        ["/1.mkv", () => click("Previous episode")],
        ["/3.mkv", () => click("Next episode")],
    ] as const) {
        open()
        opened.push(path)
        await waitFor(() => {
            // Takes the path from each matching request. Other requests give an empty list, which
            // `flatMap` drops.
            const requests = server.events.flatMap(
                (event) => event.match(/^POST \/directstream\/play\/localfile {"path":"(.*?)"/)?.[1] ?? [],
            )
            // Compares the whole list so far, so a request sent twice fails as well.
            expect(requests).toEqual(opened)
        })
    }

    click("Night Signal")
    // Unlike a player that is part of a page, this one goes on in the small mode over the anime's
    // page.
    expect([history.location.href, isSmall()]).toEqual(["/entry?id=7", true])
})

test("hides the episode's title if the user has hidden spoilers", async () => {
    // The two titles differ, because equal ones would hide the episode's title regardless of the
    // settings.
    const { store } = await watch({ episode: { displayTitle: "Episode 2", episodeTitle: "The Light Goes Out" } })
    screen.getByText("The Light Goes Out")
    const themeSettings = { hideAnimeSpoilers: true, hideAnimeSpoilerTitles: true }
    act(() => store.set(serverStatusAtom, { themeSettings }))
    expect(screen.queryByText("The Light Goes Out")).toBeNull()
})

test("a page's player replaces the one over the page, which can open again after the user has left that page", async () => {
    const store = createStore()
    // Stands in for the server's messages to the built-in player. It is created outside
    // `showPage`, so rendering again keeps the same queue.
    const inbox = new EventQueue<NativePlayerEvent>()
    const showPage = (hasPlayer: boolean) => (
        <Provider store={store}>
            <NativePlayer inbox={inbox} />
            {hasPlayer && createPagePlayer(STREAM)}
        </Provider>
    )
    const { rerender } = await renderOnTestPage(showPage(false))
    const open = () => act(async () => inbox.put({ type: "watch", payload: FILM }))
    await open()
    click("Mini-player")
    // The page's player appears while the built-in one is small. Both are under the same store, so
    // they share the record of which player is active.
    rerender(showPage(true))
    // The dialog belongs to the built-in player. A single video shows that it was replaced, not
    // just covered.
    expect([screen.queryByRole("dialog"), document.querySelectorAll("video").length]).toEqual([null, 1])
    // Mini-players don't have this button.
    screen.getByRole("button", { name: "Picture-in-picture" })
    rerender(showPage(false))
    // Leaving the page doesn't bring the earlier film back, because `VideoCoreScope` resets the
    // built-in player's state when a page's player mounts.
    expect(screen.queryByRole("dialog")).toBeNull()
    // A new message is enough to open it again, since the page's player gave up its active place
    // when it unmounted.
    await open()
    screen.getByRole("dialog")
})
