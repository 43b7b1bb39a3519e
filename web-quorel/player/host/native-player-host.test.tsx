/*
 * Drives the whole player host through a fake socket, a fake HTTP server and a separate atom store
 * for each test. A test pushes server messages, waits until the video element has the expected
 * URL, and then checks the element, the page, or what was sent back. Setting a video's `src` leads
 * to `load`, which fires the events that a browser would fire. The list of sent messages is
 * emptied on each reading, so the order of those readings decides what a check covers.
 */
import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { beforeEach, expect, onTestFinished, test, vi } from "vitest"
import { useGetAnimeEntry } from "@/core/api/anime-entries"
import { useGetContinuityWatchHistory } from "@/core/api/continuity"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { NativePlayerEvent, NativePlayerPlaybackInfo } from "@/core/records/playback-info"
import type { VideoCoreCommand } from "@/core/records/video-core-messages"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { clientIdAtom, WebsocketContext } from "@/core/socket/socket-state"
import { MEDIA_CORE_PREFERENCES_DEFAULTS, mediaCorePreferencesAtom } from "@/core/state/media-core-preferences"
import { serverStatusAtom } from "@/core/state/server-status"
import { covenaStatusAtom } from "@/playback/covena/covena-state"
import { streamRecordsAtom } from "@/playback/streams/stream-state"
import { createPlayerServer } from "../interface/open-test-player"
import { videoCoreAnime4kOptionAtom } from "../state/anime4k-option"
import { LibassLayer } from "../subtitles/libass-layer"
import type { LibassEvent } from "../subtitles/libass-records"
import { NativePlayerHost } from "./native-player-host"
// Import the player's code in advance, because loading it can take long on a busy machine.
import "./native-player"

const server = createPlayerServer()
let socket: FakeWebSocket
let store: ReturnType<typeof createStore>
/** Messages that were shown over the video. On a busy machine, they can disappear before a test looks for them. */
let messages: (string | null | undefined)[]
/** The last URL that any video element has loaded. */
let lastUrl: string
/** The tracks that the browser can decode. */
let audioTracks: { label: string; enabled: boolean }[]

/** Simulates that a video has loaded, because happy-dom doesn't load videos. */
function load(video: HTMLVideoElement) {
    // Each load enables only the first track, whatever was selected before. If the second one is
    // enabled after a load, the player must have selected it.
    audioTracks = audioTracks.map(({ label }, index) => ({ label, enabled: index === 0 }))
    Object.assign(video, {
        // Calls back at once, so code that waits for a video frame doesn't hang.
        requestVideoFrameCallback: (callback: () => void) => callback(),
        cancelVideoFrameCallback: () => {},
        audioTracks: Object.assign(audioTracks, { addEventListener: () => {}, removeEventListener: () => {} }),
        playbackRate: video.defaultPlaybackRate,
        videoWidth: 1920,
        videoHeight: 1080,
    })
    // Browsers fire these two in this order, and the player prepares the stream on the first.
    fireEvent.loadedMetadata(video)
    fireEvent.canPlay(video)
}

beforeEach(() => {
    vi.spyOn(HTMLMediaElement.prototype, "duration", "get").mockReturnValue(1000)
    // Stands in for the browser's loading. The URL is recorded for any element, but only an
    // element in the document goes on to load.
    vi.spyOn(HTMLMediaElement.prototype, "src", "set").mockImplementation(function (this: HTMLVideoElement, url) {
        lastUrl = url
        this.setAttribute("src", url)
        this.currentTime = 0
        // Loading waits for a microtask, so that the code that sets `src` can finish before the
        // events fire.
        if (this.isConnected) queueMicrotask(() => load(this))
    })
    messages = []
    // Records the status text after each change of the document, so a message that has already
    // disappeared can still be found. The entry is undefined while no status element exists.
    const observer = new MutationObserver(() => messages.push(document.querySelector("[role=status]")?.textContent))
    observer.observe(document, { childList: true, characterData: true, subtree: true })
    audioTracks = ["Japanese", "Commentary"].map((label) => ({ label, enabled: false }))
    server.replies["POST /directstream/subs/convert-subs"] = captions("French line")
    socket = new FakeWebSocket("ws://server")
    socket.accept()
    store = createStore()
    store.set(clientIdAtom, "me")
    // Vitest runs the returned function after the test. Otherwise the old observer would go on
    // adding to the next test's `messages`.
    return () => observer.disconnect()
})

/**
 * The cue covers the first 20 seconds, so the line is visible at the start of a video.
 */
const captions = (line: string) => `WEBVTT\n\n00:00.000 --> 00:20.000\n${line}\n`
/**
 * Audio tracks are numbered from 1, but caption tracks are addressed by their index from 0. The
 * English captions carry their content, while the French ones have only an address and go through
 * the server's conversion.
 */
const PLAYBACK: NativePlayerPlaybackInfo = {
    streamType: "localfile",
    mkvMetadata: { audioTracks: ["Japanese", "Commentary"].map((name, index) => ({ number: index + 1, name })) },
    subtitleTracks: [
        { type: "vtt", label: "English", content: captions("English line") },
        { type: "srt", label: "French", src: "{{SERVER_URL}}/french.srt" },
    ],
}

/** Shows the user's progress, like the pages below the player. */
function EntryPage() {
    // Both values come from queries, so the text changes only when the page's data is fetched
    // again.
    const { data: entry } = useGetAnimeEntry(7)
    const { data: history } = useGetContinuityWatchHistory()
    return `Watched ${entry?.listData?.progress}, stopped at ${history?.[7]?.currentTime}`
}

const openPage = () =>
    renderOnTestPage(
        <Provider store={store}>
            <WebsocketContext value={socket.asSocket()}>
                <EntryPage />
                <NativePlayerHost />
            </WebsocketContext>
        </Provider>,
    )
/**
 * The asynchronous `act` also lets the follow-up work of a message, such as the simulated loading,
 * run before the test goes on.
 */
const push = (payload: NativePlayerEvent) => act(async () => socket.push({ type: "native-player", payload }))
const command = (type: VideoCoreCommand["type"], payload?: unknown) =>
    act(async () => socket.push({ type: "videocore", payload: { type, payload } }))
const click = (name: string) => fireEvent.click(screen.getByRole("button", { name }))
/** Closes the player with the mini-player's button. */
const close = () => ["Mini-player", "Close the player"].map(click)

/** Opens a video with an event from the server, and returns its element. */
async function watch(id: string, changes: Partial<NativePlayerPlaybackInfo> = {}) {
    // The id is also the path of the URL, which lets the wait below tell one video from another.
    await push({ type: "watch", payload: { ...PLAYBACK, id, streamUrl: `{{SERVER_URL}}/${id}`, ...changes } })
    // The element may be missing at first, or may still have the previous video's URL, so retry
    // until it has the new one.
    return waitFor(() => {
        const video = document.querySelector("video") as HTMLVideoElement
        expect(video.src).toBe(`http://127.0.0.1:43211/${id}`)
        return video
    })
}

/** Returns the player events sent to the server since the last call. */
const takeSent = () =>
    socket.sent.splice(0).map(({ payload }) => {
        const { type, payload: data } = payload as { type: string; payload: unknown }
        return [type, data] as const
    })

test("the server's commands control the video, its tracks and what is shown over it", async () => {
    await openPage()
    const video = await watch("a")
    await command("pause")
    expect(video.paused).toBe(true)
    await command("resume")
    expect(video.paused).toBe(false)

    // Track 2 is the number of the second audio track, whereas 1 below is the index of the second
    // caption track.
    await command("set-audio-track", 2)
    expect(audioTracks.map(({ enabled }) => enabled)).toEqual([false, true])
    await command("set-media-caption-track", 1)
    await screen.findByText("French line")
    // Selecting the French track makes the player ask the server to convert it, with the
    // placeholder in its address already replaced.
    expect(server.events.join()).toContain(`convert-subs {"url":"http://127.0.0.1:43211/french.srt"`)
    await command("add-external-subtitle-track", { type: "vtt", label: "Signs", content: captions("Exit") })
    await screen.findByText("Exit")
    expect(messages).toContain("Subtitle track added: Signs")
    await command("add-media-caption-track", { type: "vtt", label: "Song", content: captions("La la") })
    await screen.findByText("La la")
    await command("show-message", { message: "Ren has joined" })
    await waitFor(() => expect(messages).toContain("Ren has joined"))

    await command("pause")
    // The position is still 0, which lies within the interval, so the button is there. Clicking it
    // moves the video to the interval's end at 90.
    await command("set-skip-data", { op: { interval: { startTime: 0, endTime: 90 } } })
    click("Skip Opening")
    expect(video.currentTime).toBe(90)
    await command("terminate")
    expect(video.getAttribute("src")).toBeNull()
})

test("reports each video's start, seeks, progress and end to the server", async () => {
    await openPage()
    // The second round shows that the state kept per video starts afresh, above all the flag that
    // lets completion be reported only once.
    for (const id of ["a", "b"]) {
        const video = await watch(id)
        await waitFor(() => expect(video.paused).toBe(false))
        const opened = takeSent().filter(([type]) => /loaded|can-play/.test(type))
        // The metadata event is expected twice, first without and then with a payload.
        expect(opened).toMatchObject([
            ["video-loaded", { state: { clientId: "me", playerType: "native", playbackInfo: { id } } }],
            ["video-loaded-metadata", undefined],
            ["video-loaded-metadata", { id, duration: 1000 }],
            ["video-can-play", { duration: 1000 }],
        ])
        // Of 1000 seconds, 300 is below the completion share of 0.8, and 850 reaches it. 900 is
        // above it too, but completion has been reported by then.
        for (const time of [300, 850, 900]) {
            video.currentTime = time
            fireEvent.seeked(video)
            fireEvent.timeUpdate(video)
        }
        video.pause()
        void video.play()
        fireEvent.ended(video)
        const at = (currentTime: number) => ({ currentTime, duration: 1000, paused: false })
        // Track messages are left out, because they aren't part of this sequence.
        // `video-completed` follows the second seek, since `timeupdate` is fired after `seeked`.
        expect(takeSent().filter(([type]) => !type.endsWith("track"))).toEqual([
            ["video-seeked", at(300)],
            ["video-seeked", at(850)],
            ["video-completed", at(850)],
            ["video-seeked", at(900)],
            ["video-paused", { ...at(900), paused: true }],
            ["video-resumed", { currentTime: 900, duration: 1000 }],
            ["video-ended", { autoNext: true }],
        ])
    }
})

test("loads each video a second time, for its thumbnails", async () => {
    await openPage()
    for (const id of ["a", "b"]) {
        await watch(id)
        // The thumbnails' video sets its URL after the visible one, so its address is the last
        // that was recorded.
        expect(lastUrl).toBe(`http://127.0.0.1:43211/${id}?thumbnail=true`)
    }
})

test("reports the available and the selected tracks to the server", async () => {
    await openPage()
    await watch("a")
    await screen.findByText("English line")
    // Drops what was sent while the video opened, so that the next check sees only the answer to
    // the command.
    takeSent()
    await command("get-text-tracks")
    const textTracks = ["English", "French"].map((label, number) => ({ number, type: "captions", label, language: "" }))
    expect(takeSent()).toEqual([["video-text-tracks", { textTracks }]])
    click("Audio")
    click("Commentary")
    click("Subtitles")
    click("Off")
    click("French")
    // The three selections are expected in the order of the clicks. Turning captions off is
    // reported as index -1, and the audio track by its number 2 rather than its index.
    await waitFor(() => expect(socket.sent).toHaveLength(3))
    expect(takeSent()).toEqual([
        ["video-audio-track", { trackNumber: 2, isHLS: false }],
        ["video-media-caption-track", { trackIndex: -1 }],
        ["video-media-caption-track", { trackIndex: 1 }],
    ])
})

test("shows and translates the file's subtitles as the server sends them, and switches to other tracks", async () => {
    const lines: string[] = []
    // Replaces the subtitle renderer and keeps only the text of the events it is given, so `lines`
    // holds what would be drawn.
    const layer = {
        setScript: () => {},
        setStyleOverride: () => {},
        setTimeOffset: () => {},
        addEvents: (events: LibassEvent[]) => lines.push(...events.map(({ Text }) => Text)),
    }
    vi.spyOn(LibassLayer, "start").mockResolvedValue(layer as unknown as LibassLayer)
    // The target language is Spanish, so the English track needs translation and the Spanish one
    // doesn't.
    store.set(serverStatusAtom, { settings: { mediaPlayer: { vcTranslate: true, vcTranslateTargetLanguage: "es" } } })
    await openPage()
    const subtitleTracks = ["eng", "spa"].map((language, number) => ({ number, language }))
    // Without separate caption tracks, the player uses those from the file's metadata.
    await watch("a", { subtitleTracks: null, mkvMetadata: { subtitleTracks } })
    const events = ["Yes", "No"].map((text, trackNumber) => ({ trackNumber, text }))
    expect(takeSent()).toContainEqual(["video-subtitle-track", { trackNumber: 0, kind: "event" }])
    // One message carries lines for both tracks. Only "Yes" belongs to the selected track 0, and
    // it is held back until its translation arrives.
    await push({ type: "subtitle-event", payload: { playbackId: "a", generationId: 0, seekTime: 0, events } })
    await waitFor(() => expect(takeSent()).toContainEqual(["translate-text", { text: "Yes" }]))
    await command("translated-text", { original: "Yes", translated: "Sí" })
    expect(lines).toEqual(["Sí"])
    await command("set-subtitle-track", 1)
    // "No" isn't sent again, so it was kept from the earlier message. It appears without a
    // translation, because its track is already in the target language.
    expect(lines).toEqual(["Sí", "No"])
    expect(takeSent()).toContainEqual(["video-subtitle-track", { trackNumber: 1, kind: "event" }])
    await command("add-external-subtitle-track", { type: "ass", label: "Signs", content: "[Events]" })
    const sent = takeSent()
    // An added file is selected at once and reported with the kind "file", whereas tracks inside
    // the video have the kind "event".
    expect(sent).toContainEqual(["video-subtitle-track", { trackNumber: 1000, kind: "file" }])
    expect(sent).toContainEqual(["translate-subtitle-file-track", expect.objectContaining({ label: "Signs" })])
    // This track is selected as soon as it is added, which explains the first of the two messages
    // below. Turning subtitles off reports -1 without a kind.
    await command("add-subtitle-track", { number: 2, language: "spa" })
    await command("set-subtitle-track", -1)
    expect(takeSent()).toEqual([
        ["video-subtitle-track", { trackNumber: 2, kind: "event" }],
        ["video-subtitle-track", { trackNumber: -1 }],
    ])
})

test("the system's media controls show and control the current video", async () => {
    // Collects what the player registers, so that `press` can act as the system's media keys. A
    // handler that was removed is null.
    const handlers: Record<string, ((details: object) => void) | null> = {}
    const setPositionState = vi.fn()
    const session = {
        setPositionState,
        playbackState: "none",
        metadata: undefined as MediaMetadataInit | undefined,
        setActionHandler: (action: string, handler: () => void) => {
            handlers[action] = handler
        },
    }
    // Must be configurable, or the property couldn't be deleted after the test and would reach
    // later ones.
    Object.defineProperty(navigator, "mediaSession", { value: session, configurable: true })
    onTestFinished(() => void Reflect.deleteProperty(navigator, "mediaSession"))
    vi.stubGlobal(
        "MediaMetadata",
        class {
            constructor(data: MediaMetadataInit) {
                Object.assign(this, data)
            }
        },
    )
    // An action without a handler does nothing, so the checks after each press matter.
    const press = (action: string, details = {}) => act(async () => handlers[action]?.({ action, ...details }))

    await openPage()
    const video = await watch("a", { episode: { displayTitle: "Episode 1" } })
    expect([session.playbackState, session.metadata?.title]).toEqual(["playing", "Episode 1"])
    await press("pause")
    expect([video.paused, session.playbackState]).toEqual([true, "paused"])
    await press("play")
    expect(video.paused).toBe(false)
    // Seeking to 300 and 30 forward gives 330. The step back has no offset, so the player's own 10
    // seconds apply, which leaves 320.
    await press("seekto", { seekTime: 300 })
    await press("seekforward", { seekOffset: 30 })
    await press("seekbackward")
    expect(video.currentTime).toBe(320)
    fireEvent.timeUpdate(video)
    expect(setPositionState).toHaveBeenLastCalledWith({ duration: 1000, playbackRate: 1, position: 320 })

    await watch("b", { episode: { displayTitle: "Episode 2" } })
    expect(session.metadata?.title).toBe("Episode 2")
    close()
    // Closing also has to remove the handlers, or the system's controls would still act on a
    // closed player.
    await waitFor(() => expect([session.playbackState, handlers.play]).toEqual(["none", null]))
})

/** Simulates that the user has watched episode 2 up to this second. */
function saveWatchedPosition(currentTime: number) {
    // Resuming depends on this setting as well as on the saved item.
    store.set(serverStatusAtom, { settings: { library: { enableWatchContinuity: true } } })
    const item = { mediaId: 7, episodeNumber: 2, currentTime, duration: 1000 }
    server.replies["GET /continuity/item/7"] = { found: true, item }
}

// Each row has the episode to open, whether it plays by itself, and the positions expected in the
// two rounds. The saved item is for episode 2, so opening episode 3 starts at 0 both times.
test.each([
    ["continues where the user left off", 2, true, [300, 500]],
    ["starts at the beginning if the user left off in another episode", 3, true, [0, 0]],
    ["stays paused if the user has turned off automatic playback", 2, false, [300, 500]],
])("%s, also after reopening the player", async (_, progressNumber, autoPlay, positions) => {
    store.set(mediaCorePreferencesAtom, { ...MEDIA_CORE_PREFERENCES_DEFAULTS, autoPlay })
    await openPage()
    // The second round saves 500 instead of 300. The player would resume at 300 again if it used
    // the history cached in the first round.
    for (const [index, currentTime] of [300, 500].entries()) {
        saveWatchedPosition(currentTime)
        const video = await watch("a", { media: { id: 7 }, episode: { progressNumber } })
        // By this message the player has finished preparing the start, so position and pause state
        // can be checked.
        await waitFor(() => expect(takeSent().map(([type]) => type)).toContain("video-can-play"))
        expect([video.currentTime, video.paused]).toEqual([positions[index], !autoPlay])
        close()
    }
})

test("if the device doesn't support upscaling, turns it off and shows why", async () => {
    // The test environment has no layout, so the video is given a size here.
    vi.spyOn(HTMLVideoElement.prototype, "getBoundingClientRect").mockReturnValue(new DOMRect(0, 0, 960, 540))
    store.set(videoCoreAnime4kOptionAtom, "mode-b")
    await openPage()
    await watch("a")
    await waitFor(() => expect(messages).toContain("Anime4K: WebGPU not supported"))
    // The stored option changes too, so the next video doesn't try the unsupported mode again.
    expect(store.get(videoCoreAnime4kOptionAtom)).toBe("off")
})

test("for a guest in a watch party, doesn't resume at the guest's own position", async () => {
    // A connection to a host makes this client a guest in the session.
    store.set(covenaStatusAtom, {
        hostConnectionStatus: { peerId: "ren" },
        currentWatchPartySession: { participants: { ren: {} } },
    })
    saveWatchedPosition(300)
    await openPage()
    const video = await watch("a", { media: { id: 7 }, episode: { progressNumber: 2 } })
    // Wait until playback has started, because a position of 0 proves nothing before the player
    // had its chance to seek.
    await waitFor(() => expect(video.paused).toBe(false))
    expect(video.currentTime).toBe(0)
})

test("the next episode keeps the speed and the tracks, but not the previous one's characters and chapters", async () => {
    // The two chapters run from 0 to 500 and from 500 to 1000, which is the full duration.
    const chapters = [0, 500].map((start) => ({ start, end: start + 500, text: `Part ${start}` }))
    await openPage()
    const video = await watch("a", { media: { id: 7 }, mkvMetadata: { ...PLAYBACK.mkvMetadata, chapters } })
    screen.getByRole("button", { name: "Seek to end of chapter 1" })
    await command("set-audio-track", 2)
    await command("set-media-caption-track", 1)
    // The event is fired by hand, and its handler stores the speed. The next load resets the
    // element to its default speed, so 1.5 afterwards shows that the player carried it over.
    video.playbackRate = 1.5
    fireEvent(video, new Event("ratechange"))
    await command("in-sight-data", { characters: [{ mal_id: 1, name: "Mio" }] })
    // The characters are shown only after this key has opened their panel.
    fireEvent.keyDown(document.body, { code: "KeyH" })
    screen.getByText("Mio")

    // This video's metadata has no chapters, so a chapter button that is still there would come
    // from the previous one.
    await watch("b", { media: { id: 7 } })
    expect([video.playbackRate, audioTracks.map(({ enabled }) => enabled)]).toEqual([1.5, [false, true]])
    await screen.findByText("French line")
    expect(screen.queryByText("Mio")).toBeNull()
    expect(screen.queryByRole("button", { name: "Seek to end of chapter 1" })).toBeNull()
})

test("after the player closes, the video is unloaded and pages show the new progress", async () => {
    server.replies["GET /library/anime-entry/7"] = { listData: { progress: 1 } }
    server.replies["GET /continuity/history"] = { 7: { currentTime: 300 } }
    await openPage()
    const video = await watch("a")
    // The old values must be on the page first. Otherwise the new ones could come from a first
    // fetch instead of a refetch after playback.
    await screen.findByText("Watched 1, stopped at 300")
    video.currentTime = 850
    fireEvent.timeUpdate(video)

    // Only the server's answers change here. The page has no other way to learn of them than to
    // fetch again.
    server.replies["GET /library/anime-entry/7"] = { listData: { progress: 2 } }
    server.replies["GET /continuity/history"] = { 7: { currentTime: 850 } }
    // Emptied so that the cancelled presence found below belongs to closing the player.
    server.events = []
    close()
    expect([video.paused, video.getAttribute("src")]).toEqual([true, null])
    await screen.findByText("Watched 2, stopped at 850")
    expect(server.events).toContain("POST /discord/presence/cancel")
})

test("closing the player while it waits for a torrent stops the torrent", async () => {
    await openPage()
    // The two records put the torrent stream into the state of having been requested but not yet
    // playing.
    store.set(streamRecordsAtom, { type: "start", kind: "torrent", identity: {}, requestedBy: "page" })
    store.set(streamRecordsAtom, { type: "requested" })
    // Opens the player with a message and no video, so closing it can't rely on a stream having
    // begun.
    await push({ type: "open-and-await", payload: "Loading the torrent" })
    await screen.findByText("Loading the torrent")
    close()
    await waitFor(() => expect(server.events).toContain("POST /torrentstream/stop"))
})

/** Simulates the desktop application. */
function stubDesktop() {
    // Holds one listener for each channel, so a later registration replaces an earlier one.
    const listeners = new Map<string, () => void>()
    const setFullscreen = vi.fn()
    vi.stubGlobal("desktopBridge", {
        on: (channel: string, listener: () => void) => void listeners.set(channel, listener),
        window: { isFullscreen: async () => false, setFullscreen },
        localServer: { getSkipTimesAddress: async () => "https://skip.example" },
    })
    // Does nothing if the player hasn't registered a listener for minimizing.
    return { setFullscreen, minimizeWindow: () => act(() => listeners.get("window:minimized")?.()) }
}

test("pauses when the window is minimized, except in picture-in-picture, which ends when the player closes", async () => {
    const { minimizeWindow } = stubDesktop()
    await openPage()
    const video = await watch("a", { subtitleTracks: null })
    // The video is playing in the window at this point, so minimizing pauses it.
    minimizeWindow()
    expect(video.paused).toBe(true)

    await command("resume")
    // The test environment has no picture-in-picture. This sets what the browser would set on the
    // document, and fires the event that tells the player about it.
    const requestPictureInPicture = async () => {
        Object.defineProperty(document, "pictureInPictureElement", { value: video, configurable: true })
        fireEvent(video, new Event("enterpictureinpicture", { bubbles: true }))
    }
    const exitPictureInPicture = vi.fn()
    // The document outlives the test, so both properties have to be removed from it.
    onTestFinished(() => {
        for (const name of ["pictureInPictureElement", "exitPictureInPicture"]) Reflect.deleteProperty(document, name)
    })
    Object.assign(video, { requestPictureInPicture })
    Object.assign(document, { exitPictureInPicture })
    await command("set-pip", true)
    minimizeWindow()
    expect(video.paused).toBe(false)
    await command("terminate")
    expect(exitPictureInPicture).toHaveBeenCalledOnce()
})

test("leaves full screen when the player closes", async () => {
    const { setFullscreen } = stubDesktop()
    await openPage()
    await watch("a")
    await command("set-fullscreen", true)
    expect(takeSent()).toContainEqual(["video-fullscreen", { fullscreen: true }])
    await command("terminate")
    // The calls show one change into full screen and one out of it, with no repetition.
    await waitFor(() => expect(setFullscreen.mock.calls).toEqual([[true], [false]]))
    await watch("b")
    // The button has the name for entering full screen, so the reopened player doesn't believe
    // that it is still in it.
    screen.getByRole("button", { name: "Full screen" })
})

test("skips openings at the times that a public service knows for the episode", async () => {
    stubDesktop()
    // Keeps the function that reaches the fake server, because the stub below handles only the
    // skip times and passes other requests on.
    const fetchFromServer = fetch
    const results = [{ interval: { startTime: 0, endTime: 90 }, skipType: "op" }]
    // The answer carries the interval for any episode, but `found` is true only for the id 21 and
    // episode 3. The player therefore has to look at `found`, not just at the results.
    vi.stubGlobal("fetch", async (url: string, options: RequestInit) =>
        url.startsWith("https://skip.example")
            ? Response.json({ found: url.includes("/skip-times/21/3?"), results })
            : fetchFromServer(url, options),
    )
    await openPage()
    // The lookup uses `idMal`, so the address contains 21 and not 7.
    const media = { id: 7, idMal: 21 }
    const video = await watch("a", { media, episode: { progressNumber: 3 } })
    await command("pause")
    fireEvent.click(await screen.findByRole("button", { name: "Skip Opening" }))
    expect(video.currentTime).toBe(90)
    // Episode 4 isn't found, and the previous episode's interval mustn't stay in effect either.
    await watch("b", { media, episode: { progressNumber: 4 } })
    await command("pause")
    expect(screen.queryByRole("button", { name: "Skip Opening" })).toBeNull()
})

test("shows an error if the browser can't decode the audio, and continues to play", async () => {
    // Must be empty before the video loads. The metadata still lists two tracks, and this mismatch
    // tells the player that the browser can't decode them.
    audioTracks = []
    await openPage()
    const video = await watch("a")
    expect(server.events.join()).toContain("error: The player does not support this audio codec")
    expect(video.paused).toBe(false)
})

// Covers an error from the server, one from the video element and one from rendering. For the
// last, the message is an object, which React can't render, so the player throws and its
// replacement is shown.
test.each([
    [
        "the server reports an error",
        () => push({ type: "error", payload: { error: "The disk is gone" } }),
        /The disk is gone/,
    ],
    [
        "the browser can't play it",
        async (video: HTMLVideoElement) => {
            // Code 3 is the standard media error for a failed decode.
            Object.defineProperty(video, "error", { value: { code: 3 } })
            fireEvent.error(video)
            const report = ["video-error", { error: expect.stringContaining("Media decode error") }]
            await waitFor(() => expect(takeSent()).toContainEqual(report))
        },
        /Media decode error/,
    ],
    ["the player crashes", () => command("show-message", { message: {}, duration: 0 }), /not valid as a React child/],
])("shows an error if %s, and then plays the next video", async (_, fail, reason) => {
    await openPage()
    const video = await watch("a")
    await fail(video)
    expect((await screen.findByRole("alert")).textContent).toMatch(reason)
    // Drops the messages about the error, so that the termination found below comes from the close
    // button.
    takeSent()
    click("Close Player")
    // The server must hear of the end even after a crash, with the id of the video that failed.
    expect(takeSent()).toContainEqual(["video-terminated", expect.objectContaining({ id: "a" })])
    // Opening another video must bring back a working player without the old error.
    await watch("b")
    expect(screen.queryByRole("alert")).toBeNull()
})
