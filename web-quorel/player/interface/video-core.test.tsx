import { act, cleanup, fireEvent, screen, waitFor, within } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import type { ComponentProps } from "react"
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { NativePlayerEvent, NativePlayerPlaybackInfo, VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { WebsocketContext } from "@/core/socket/socket-state"
import { MEDIA_CORE_PREFERENCES_DEFAULTS, mediaCorePreferencesAtom } from "@/core/state/media-core-preferences"
import { serverStatusAtom } from "@/core/state/server-status"
import { videoCoreFullscreenAtom } from "@/core/state/video-core-ui"
import { covenaStatusAtom } from "@/playback/covena/covena-state"
import { watchPartyChatUnreadCountAtom } from "@/playback/covena/watch-party-chat-state"
import { currentPlaylistAtom, currentPlaylistEpisodeAtom } from "@/playback/playlists/playlist-state"
import { EventQueue } from "../host/event-queue"
import { NativePlayer } from "../host/native-player"
import { Anime4KManager } from "../picture/anime4k-manager"
import { PreviewManager } from "../picture/preview-manager"
import { BUILT_IN_PLAYER_ID } from "../state/native-player-state"
import { videoCoreScreenshotFolderModalOpenAtom } from "../state/player-dialogs"
import { createFakeHlsPlayer } from "../stream/fake-hls-player"
import { createHlsPlayer } from "../stream/hls-player"
import { SubtitleManager } from "../subtitles/subtitle-manager"
import { VideoCore } from "./video-core"
import { VideoCoreScope } from "./video-core-scope"

vi.mock("../stream/hls-player")

const server = createFakeServer()
beforeEach(() => {
    localStorage.clear()
    for (const method of ["info", "log", "warn"] as const) vi.spyOn(console, method).mockReturnValue()
})
afterEach(async () => {
    cleanup()
    // Let the closed player send its last requests to the fake server.
    await act(async () => {})
})

const opening = { active: true, loadingState: "Opening the file", playbackError: null, playbackInfo: null }
const STREAM = { id: "a", playbackType: "onlinestream", streamType: "native", streamUrl: "https://host/a" }

/** Returns a player that is part of a page. */
const createPagePlayer = (playbackInfo: VideoCorePlaybackInfo, props?: Partial<ComponentProps<typeof VideoCore>>) => (
    <VideoCoreScope id="onlinestream">
        <VideoCore id="onlinestream" inline state={{ ...opening, loadingState: null, playbackInfo }} {...props} />
    </VideoCoreScope>
)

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
    const state = { ...opening, loadingState: null, playbackError: "The disk is gone", playbackInfo: STREAM }
    const onTerminateStream = vi.fn()
    await renderOnTestPage(
        <VideoCoreScope id="native-player">
            <VideoCore id="native-player" state={state} onTerminateStream={onTerminateStream} />
        </VideoCoreScope>,
    )
    const player = document.querySelector("[data-vc-element=container]") as HTMLElement
    expect(within(player).getByRole("alert").textContent).toContain("The disk is gone")
    const reached = [...player.querySelectorAll("button, a, [tabindex='0']")].map(({ textContent }) => textContent)
    expect(reached).toEqual(["Close Player"])
    expect(player.querySelector("video")).not.toBeNull()
    click("Close Player")
    expect(onTerminateStream).toHaveBeenCalledOnce()
})

test("starts playback if requested, and again after reloading a failed stream as an HLS playlist", async () => {
    const hls = createFakeHlsPlayer()
    vi.mocked(createHlsPlayer).mockResolvedValue(hls.player)
    const play = vi.spyOn(HTMLMediaElement.prototype, "play").mockResolvedValue()
    vi.stubGlobal("fetch", async () => new Response("\n#EXTM3U\n"))
    const initialState = { currentTime: 0, paused: false }
    await renderOnTestPage(createPagePlayer({ ...STREAM, streamType: "unknown", initialState }))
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

test("the menus tell the page which quality, source and subtitles the user has selected", async () => {
    const hls = createFakeHlsPlayer()
    vi.mocked(createHlsPlayer).mockResolvedValue(hls.player)
    const told = { onHlsQualityChange: vi.fn(), onVideoSourceChange: vi.fn(), onSubtitlePreferenceChange: vi.fn() }
    const { rerender } = await renderOnTestPage(createPagePlayer({ ...STREAM, streamType: "hls" }, told))
    await waitFor(() => expect(hls.requests).toEqual(["attach"]))
    const levels = [1080, 480].map((height) => ({ height, bitrate: height * 1000 }))
    act(() => hls.report("hlsManifestParsed", { levels, audioTracks: [] }))
    click("Quality")
    click(/^480p/)
    expect(hls.player.currentLevel).toBe(1)
    expect(told.onHlsQualityChange).toHaveBeenCalledExactlyOnceWith("480p")

    const videoSources = ["1080p", "720p"].map((resolution, index) => ({ index, resolution }))
    const { subtitleTracks } = FILM
    rerender(createPagePlayer({ ...STREAM, id: "b", videoSources, subtitleTracks }, told))
    click("720p")
    expect(told.onVideoSourceChange).toHaveBeenCalledExactlyOnceWith(videoSources[1])
    await loadVideo()
    click("Subtitles")
    click("French")
    click("Off")
    expect(told.onSubtitlePreferenceChange.mock.calls).toEqual([[{ label: "French" }], [null]])
})

test.each([
    ["the player of a page requests the next one", "onlinestream", true, ["play-episode"]],
    ["nothing follows if the user has turned that off", "onlinestream", false, []],
    ["the player that the server opened leaves the next one to the server", BUILT_IN_PLAYER_ID, true, []],
])("when a playlist's episode ends, %s", async (_, id, autoNext, requests) => {
    const socket = new FakeWebSocket("ws://server")
    socket.accept()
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
    const told = { onPause: vi.fn(), onTimeUpdate: vi.fn(), onError: vi.fn() }
    await renderOnTestPage(createPagePlayer(STREAM, told))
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
    const vendor = vi.spyOn(navigator, "vendor", "get").mockReturnValue("Apple Computer, Inc.")
    onTestFinished(() => vendor.mockRestore())
    const onError = vi.fn()
    await renderOnTestPage(createPagePlayer(STREAM, { onError }))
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

const FILM: NativePlayerPlaybackInfo = {
    id: "a",
    streamType: "localfile",
    streamUrl: "https://host/a",
    mkvMetadata: {
        audioTracks: ["Japanese", "Commentary"].map((name, index) => ({ number: index + 1, name })),
        chapters: [
            { start: 0, end: 90, text: "Opening" },
            { start: 90, end: 900, text: "Part A" },
            { start: 900, end: 1000, text: "Ending" },
        ],
    },
    subtitleTracks: ["English", "French"].map((label) => ({
        type: "vtt",
        label,
        content: `WEBVTT\n\n00:00.000 --> 00:20.000\n${label} line\n`,
    })),
}

/** Simulates that a video of 1000 seconds with two audio tracks has loaded. */
async function loadVideo() {
    const video = document.querySelector("video") as HTMLVideoElement
    const audioTracks = ["Japanese", "Commentary"].map((label, index) => ({ label, enabled: index === 0 }))
    Object.assign(video, {
        requestVideoFrameCallback: () => 0,
        cancelVideoFrameCallback: () => {},
        audioTracks: Object.assign(audioTracks, { addEventListener: () => {}, removeEventListener: () => {} }),
    })
    for (const [name, value] of Object.entries({ duration: 1000, videoWidth: 1920, videoHeight: 1080 })) {
        Object.defineProperty(video, name, { value })
    }
    await act(async () => fireEvent.loadedMetadata(video))
    const goTo = (time: number) => {
        video.currentTime = time
        fireEvent.timeUpdate(video)
    }
    return { video, audioTracks, goTo }
}

/** Opens the built-in player with an event from the server. */
async function openPlayer(event: NativePlayerEvent) {
    const store = createStore()
    const inbox = new EventQueue<NativePlayerEvent>()
    const { history } = await renderOnTestPage(
        <Provider store={store}>
            <NativePlayer inbox={inbox} />
        </Provider>,
    )
    await act(async () => inbox.put(event))
    return { store, history }
}

/** happy-dom doesn't support full screen. */
function supportFullscreen() {
    const show = (fullscreenElement: Element | null) => {
        Object.assign(document, { fullscreenElement })
        fireEvent(document, new Event("fullscreenchange"))
    }
    const container = document.querySelector("[data-vc-element=container]") as HTMLElement
    container.requestFullscreen = async () => show(container)
    document.exitFullscreen = async () => show(null)
    onTestFinished(() => {
        for (const name of ["fullscreenElement", "exitFullscreen"]) Reflect.deleteProperty(document, name)
    })
}

async function watch(changes: Partial<NativePlayerPlaybackInfo> = {}) {
    const page = await openPlayer({ type: "watch", payload: { ...FILM, ...changes } })
    supportFullscreen()
    return { ...page, ...(await loadVideo()) }
}

const message = () => screen.queryByRole("status")?.textContent
const press = (code: string, options = {}) => fireEvent.keyDown(document.body, { code, ...options })
const click = (name: string | RegExp) => fireEvent.click(screen.getByRole("button", { name }))
const isFullscreen = () => screen.queryByRole("button", { name: "Exit full screen" }) !== null
const isSmall = () => screen.getByRole("dialog").dataset.vcMiniplayerState === "true"

/** Selects options in a section of the open settings menu, and returns to the menu's top level. */
function choose(section: string, ...options: (string | RegExp)[]) {
    click(new RegExp(`^${section}`))
    for (const option of options) click(option)
    click(section)
}

test("each key for seeking jumps to its position, shows it and continues playback", async () => {
    const { video, goTo } = await watch()
    const expected = {
        KeyA: [70, "1:10 / 16:40"],
        ArrowLeft: [98, "1:38 / 16:40"],
        KeyE: [900, "Chapter: Ending"],
        KeyQ: [0, "Chapter: Opening"],
        Home: [0, "Beginning"],
        End: [1000, "End"],
        Digit3: [300, "5:00 / 16:40"],
        Comma: [100 - 1 / 24, "Previous Frame"],
    }
    const jumps = Object.keys(expected).map((code) => {
        goTo(100)
        press(code)
        fireEvent.timeUpdate(video)
        return [code, [video.currentTime, message()]]
    })
    expect(Object.fromEntries(jumps)).toEqual(expected)
    expect(video.paused).toBe(false)
})

test("keys change the volume, the speed and the tracks", async () => {
    const { video, audioTracks } = await watch()
    const after = (code: string, options = {}) => {
        press(code, options)
        return message() ?? (video.muted ? "muted" : video.volume)
    }
    expect(["ArrowDown", "KeyM", "ArrowUp"].map((code) => after(code))).toEqual([0.95, "muted", 1])
    expect(after("BracketLeft")).toBe("Speed: 0.90x")
    expect(after("ArrowUp", { shiftKey: true })).toBe("Volume Boost: 125%")
    expect(after("ArrowUp", { shiftKey: true })).toBe("Volume Boost: 150%")
    await screen.findByText("English line")
    expect(after("KeyJ")).toBe("Subtitles: French")
    await screen.findByText("French line")
    expect(after("KeyK")).toBe("Audio: Commentary")
    expect(audioTracks[1]?.enabled).toBe(true)
})

test("keys show statistics and the episode's characters", async () => {
    await watch()
    press("KeyZ")
    await screen.findByText("Stats for Nerds")
    press("KeyH")
    screen.getByText("Characters")
})

test.each([1280, 390])(
    "in a window %d pixels wide, the control bar's buttons have their effects",
    async (innerWidth) => {
        vi.stubGlobal("innerWidth", innerWidth)
        const { video, audioTracks, goTo } = await watch()
        goTo(100)
        click("Pause")
        click("Mute")
        click("Full screen")
        expect([video.paused, video.muted, isFullscreen()]).toEqual([true, true, true])
        click("Play")
        expect(video.paused).toBe(false)
        click(/^1:40/)
        screen.getByRole("button", { name: /^-15:00/ })
        click("Audio")
        click("Commentary")
        expect([audioTracks[1]?.enabled, video.currentTime]).toEqual([true, 99])
    },
)

test("a click on the video pauses it unless a menu is open, and a double click enters full screen", async () => {
    // Otherwise, the clicks could be too far apart on a busy machine.
    vi.useFakeTimers({ toFake: ["performance"] })
    const { video } = await watch()
    const clickVideo = () => {
        fireEvent.click(video)
        return [video.paused, isFullscreen()]
    }
    click("Settings")
    expect(clickVideo()).toEqual([false, false])
    click("Settings")
    vi.advanceTimersByTime(1000)
    expect([clickVideo(), clickVideo()]).toEqual([
        [true, false],
        [false, true],
    ])
})

test("the control bar is visible while the video is paused, a menu is open or the pointer is over the bar", async () => {
    await watch()
    const bar = document.querySelector("[data-vc-element=control-bar]") as HTMLElement
    const isVisibleAfter = (change: () => unknown) => {
        act(() => void change())
        return bar.dataset.vcStateVisible === "true"
    }
    const changes = [
        () => press("Space"),
        () => press("Space"),
        () => click("Settings"),
        () => click("Settings"),
        () => bar.dispatchEvent(new PointerEvent("pointerenter")),
        () => bar.dispatchEvent(new PointerEvent("pointerleave")),
    ]
    expect(changes.map(isVisibleAfter)).toEqual([true, false, true, false, true, false])
})

test("keys enter and leave full screen", async () => {
    await watch()
    press("KeyF")
    expect(isFullscreen()).toBe(true)
    press("Escape")
    expect([isFullscreen(), isSmall()]).toEqual([false, false])
})

test("a button and a key move the video into its own window, and another button moves it back", async () => {
    const { video } = await watch({ subtitleTracks: null })
    const showInWindow = (shown: Element | null) => {
        Object.defineProperty(document, "pictureInPictureElement", { value: shown, configurable: true })
        fireEvent(video, new Event(`${shown ? "enter" : "leave"}pictureinpicture`, { bubbles: true }))
    }
    Object.assign(video, { requestPictureInPicture: async () => showInWindow(video) })
    Object.assign(document, { exitPictureInPicture: async () => showInWindow(null) })
    for (const enter of [() => click("Picture-in-picture"), () => press("KeyP")]) {
        enter()
        fireEvent.click(await screen.findByText("Exit PiP"))
        await waitFor(() => expect(screen.queryByText("Exit PiP")).toBeNull())
    }
})

test("the settings menu changes the speed, upscaling, the volume boost and what happens automatically", async () => {
    const upscale = vi.spyOn(Anime4KManager.prototype, "setOption")
    const { store, video, goTo } = await watch()
    press("BracketRight")
    goTo(100)
    // The current speed is a button that opens its section of the menu.
    click("1.10x")
    click("1.5")
    expect(video.playbackRate).toBe(1.5)
    click("Playback Speed")
    choose("Anime4K", "Mode B")
    expect(upscale.mock.lastCall?.[0]).toBe("mode-b")
    choose("Volume Boost", "150%")
    choose("Auto Play", "Off")
    choose("Auto Next", "Off")
    const changes = { playbackRate: 1.5, volumeBoost: 1.5, autoPlay: false, autoNext: false }
    expect(store.get(mediaCorePreferencesAtom)).toEqual({ ...MEDIA_CORE_PREFERENCES_DEFAULTS, ...changes })
})

test("a button skips openings and the user's own patterns, and a setting skips them automatically", async () => {
    const { store, video, goTo } = await watch()
    // While the video plays, the button is only visible for a moment.
    click("Pause")
    goTo(10)
    click("Skip Opening")
    expect(video.currentTime).toBe(90)
    act(() => store.set(mediaCorePreferencesAtom, { ...MEDIA_CORE_PREFERENCES_DEFAULTS, skipPatterns: "^part" }))
    click("Skip Part A")
    expect(video.currentTime).toBe(900)
    click("Settings")
    choose("Skip OP/ED", "On")
    expect([video.currentTime, message()]).toEqual([1000, "Skipped Ending"])
})

test("without chapters, a key and a button skip the opening at the times that the page provides", async () => {
    const aniSkipData = { op: { interval: { startTime: 60, endTime: 150 } } }
    await renderOnTestPage(createPagePlayer(STREAM, { aniSkipData }))
    const { video, goTo } = await loadVideo()
    click("Pause")
    goTo(70)
    press("KeyD")
    expect(video.currentTime).toBe(150)
    goTo(80)
    click("Skip Opening")
    expect(video.currentTime).toBe(150)
})

test("the timeline shows the position and what is under the pointer, and its markers seek to the ends of chapters", async () => {
    const loadThumbnail = vi.spyOn(PreviewManager.prototype, "retrievePreviewForSegment").mockResolvedValue("/125.webp")
    const { video, goTo } = await watch()
    const timeline = screen.getByRole("slider", { name: "Video playback time" })
    goTo(250)
    expect(timeline.getAttribute("aria-valuetext")).toBe("25%")
    timeline.getBoundingClientRect = () => new DOMRect(0, 0, 100, 32)
    fireEvent.pointerMove(timeline, { clientX: 50 })
    expect(document.querySelector("[data-vc-element=preview-tooltip]")?.textContent).toBe("Part A8:20")
    expect((await screen.findByAltText("Preview")).getAttribute("src")).toBe("/125.webp")
    expect(loadThumbnail.mock.lastCall?.[0]).toBe(125)
    click("Seek to end of chapter 1")
    expect(video.currentTime).toBe(90)
})

test("guests in a watch party can't seek on the timeline or skip the opening", async () => {
    const { store, video, goTo } = await watch()
    click("Pause")
    const guest = { hostConnectionStatus: { peerId: "ren" }, currentWatchPartySession: { participants: { ren: {} } } }
    act(() => store.set(covenaStatusAtom, guest))
    goTo(10)
    const timeline = screen.getByRole("slider", { name: "Video playback time" })
    Object.assign(timeline, { setPointerCapture: () => {}, getBoundingClientRect: () => new DOMRect(0, 0, 100, 32) })
    fireEvent.pointerDown(timeline, { clientX: 50 })
    fireEvent.pointerMove(timeline, { clientX: 60 })
    fireEvent.lostPointerCapture(timeline)
    click("Seek to end of chapter 1")
    expect(video.currentTime).toBe(10)
    expect(screen.queryByRole("button", { name: "Skip Opening" })).toBeNull()
})

test("captions follow the selected track, delay and styles", async () => {
    const { goTo } = await watch()
    const captions = () => document.getElementById("video-core-captions-overlay")
    click("Subtitles")
    click("French")
    await waitFor(() => expect(captions()?.textContent).toBe("French line"))
    click("Caption Styles")
    choose("Text Color", "Yellow")
    choose("Font Size", "Large")
    expect(captions()?.style.cssText).toMatch(/--cue-color: #FFD700.*--cue-font-size: .* 5.7\)/)

    click("Caption Styles")
    goTo(20.4)
    const delay = (option: string) => {
        choose("Subtitle Delay", option)
        return captions()?.textContent
    }
    expect([delay("+0.5"), delay("0s"), delay("1.0s")]).toEqual(["French line", "", "French line"])
    click("Subtitles")
    click("Off")
    expect(captions()?.textContent).toBe("")
})

test("passes changed subtitle styles to the renderer", async () => {
    const update = vi.spyOn(SubtitleManager.prototype, "updateSettings")
    await watch({ subtitleTracks: null })
    click("Settings")
    click(/^Subtitle Styles/)
    click("On")
    choose("Text Color", "Yellow")
    click(/^Font ?Default/)
    fireEvent.change(screen.getByLabelText("File Name"), { target: { value: "Noto.woff2" } })
    click("Save")
    const styles = { enabled: true, primaryColor: "#FFD700", fontName: "Noto.woff2" }
    expect(update.mock.lastCall?.[0].subtitleCustomization).toEqual(styles)
})

test("in a watch party, a button shows the number of unread messages and opens the chat", async () => {
    const { store } = await watch()
    act(() => {
        store.set(covenaStatusAtom, { isHost: true, currentWatchPartySession: { participants: {} } })
        store.set(watchPartyChatUnreadCountAtom, 2)
    })
    const button = screen.getByRole("button", { name: "Watch party chat" })
    expect([button.textContent, message()]).toEqual(["2", "New chat message (2)"])
    fireEvent.click(button)
    await screen.findByPlaceholderText("Type a message...")
    expect(button.textContent).toBe("")
})

test("the settings menu changes the timeline and the colors", async () => {
    await watch()
    const look = () => ({
        markers: screen.queryAllByRole("button", { name: /^Seek to end/ }).length,
        highlights: document.querySelectorAll("[data-vc-highlighted-state=true]").length,
        filter: document.querySelector<HTMLElement>("[style*='--picture-filter']")?.style.cssText,
    })
    expect(look()).toEqual({ markers: 2, highlights: 2, filter: "--picture-filter: none;" })
    click("Settings")
    click("Player Appearance")
    for (const name of ["Show Chapter Markers", "Highlight Skipped Chapters", "Increase Saturation"]) {
        fireEvent.click(screen.getByRole("switch", { name }))
    }
    expect(look()).toEqual({ markers: 0, highlights: 0, filter: expect.stringContaining("saturate(1.1)") })
})

test("buttons and the browser's history shrink and enlarge the player, and a button closes it", async () => {
    await watch()
    click("Mini-player")
    expect(isSmall()).toBe(true)
    click("Expand the player")
    expect(isSmall()).toBe(false)
    await act(async () => history.back())
    expect(isSmall()).toBe(true)
    await act(async () => history.forward())
    expect(isSmall()).toBe(false)
    click("Mini-player")
    click("Full screen")
    expect(isSmall()).toBe(false)
    await act(async () => history.back())
    click("Close the player")
    screen.getByText("Ending stream...")
})

test.each([
    ["a button", () => click("Close the player")],
    [
        "the question that Escape asks",
        () => {
            for (const answer of ["Keep playing", "Terminate stream"]) {
                press("Escape", { key: "Escape" })
                click(answer)
            }
        },
    ],
])("%s closes a player that still waits for its video", async (_, close) => {
    await openPlayer({ type: "open-and-await", payload: "Loading the film" })
    screen.getByText("Loading the film")
    click("Mini-player")
    close()
    screen.getByText("Ending stream...")
})

test("plays the episodes before and after, and opens the anime's page below the mini-player", async () => {
    const episodes = [1, 2, 3].map((progressNumber) => ({
        type: "main",
        progressNumber,
        localFile: { path: `/${progressNumber}.mkv` },
    }))
    server.replies["GET /library/anime-entry/7"] = { mediaId: 7, episodes }
    server.replies["GET /anime/episode-collection/7"] = {}
    const baseAnime = { id: 7, title: { userPreferred: "Night Signal" } }
    const { history } = await watch({ media: { id: 7 }, episode: { progressNumber: 2, baseAnime } })
    const expectRequest = (path: string) =>
        waitFor(() => expect(server.events.join()).toContain(`POST /directstream/play/localfile {"path":"${path}"`))
    await screen.findByRole("button", { name: "Next episode" })
    press("KeyB")
    await expectRequest("/1.mkv")
    click("Next episode")
    await expectRequest("/3.mkv")

    click("Night Signal")
    expect([history.location.href, isSmall()]).toEqual(["/entry?id=7", true])
})

test("hides the episode's title if the user has hidden spoilers", async () => {
    const { store } = await watch({ episode: { displayTitle: "Episode 2", episodeTitle: "The Light Goes Out" } })
    screen.getByText("The Light Goes Out")
    const themeSettings = { hideAnimeSpoilers: true, hideAnimeSpoilerTitles: true }
    act(() => store.set(serverStatusAtom, { themeSettings }))
    expect(screen.queryByText("The Light Goes Out")).toBeNull()
})

test("saves screenshots in the folder from the settings, and asks for one if none is set", async () => {
    class DrawingCanvas {
        getContext = () => ({ drawImage: () => {} })
        convertToBlob = async (options: BlobPropertyBag) => new Blob(["picture"], options)
    }
    vi.stubGlobal("OffscreenCanvas", DrawingCanvas)
    server.replies["GET /status"] = { settings: { mediaPlayer: {} } }
    const { store } = await watch()
    const expectSaved = (dir: string) =>
        waitFor(() => expect(server.events.join()).toContain(`POST /videocore/screenshot {"dir":"${dir}"`))
    press("KeyI")
    const folder = await screen.findByRole("textbox", { name: "Screenshot Folder" })
    fireEvent.change(folder, { target: { value: "/shots" } })
    click("Save")
    await expectSaved("/shots")
    expect(server.events).toContain('PATCH /settings/media-player {"mediaPlayer":{"screenshotDir":"/shots"}}')

    act(() => store.set(serverStatusAtom, { settings: { mediaPlayer: { screenshotDir: "/stills" } } }))
    press("KeyI")
    await expectSaved("/stills")
})
