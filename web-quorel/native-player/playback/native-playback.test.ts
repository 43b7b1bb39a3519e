import { createStore } from "jotai"
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from "vitest"
import { toast } from "@/core/browser/toast"
import { trackWindowVisibility } from "@/core/browser/window-visibility"
import type { MpvCoreCommand, MpvCoreEvent } from "@/core/records/mpv-core-messages"
import { clientIdAtom, websocketConnectedAtom } from "@/core/socket/socket-state"
import { mpvCorePausedAtom, mpvCorePositionAtom, mpvCoreStateAtom } from "@/core/state/mpv-core"
import { mpvCoreAutoSkipAtom, mpvCoreSettingsAtom, mpvCoreVolumeAtom } from "@/core/state/mpv-core-settings"
import { videoCoreActivePlayerIdAtom } from "@/core/state/video-core-ui"
import { covenaStatusAtom } from "@/playback/covena/covena-state"
import { streamRecordsAtom } from "@/playback/streams/stream-state"
import { inSightDataAtom } from "@/player/state/in-sight"
import { BUILT_IN_PLAYER_ID, endServerStreamAtom } from "@/player/state/native-player-state"
import { createFakeMpvVorta } from "../../../stand-in/native-player/page/fake/fake-mpv-vorta"
import { FAKE_VIDEO } from "../../../stand-in/native-player/page/fake/fake-video"
import { obeyCommand } from "./commands"
import { NativePlayback } from "./native-playback"
import { nativeEngineAtom, selectedVideoSourceAtom } from "./playback-values"
import { runEffectsWhenPlayerOpens } from "./while-open"

let fake: ReturnType<typeof createFakeMpvVorta>
let store: ReturnType<typeof createStore>
let playback: NativePlayback
let sent: MpvCoreEvent[]
let untie: () => void
const handleVideoEnd = vi.fn()

beforeEach(() => {
    vi.useFakeTimers()
    localStorage.clear()
    for (const method of ["info", "warn", "error"] as const) vi.spyOn(console, method).mockReturnValue()
    const context = { drawImage: () => {} } as never
    vi.spyOn(HTMLCanvasElement.prototype, "getContext").mockReturnValue(context)
    fake = createFakeMpvVorta()
    vi.stubGlobal("mpvVorta", fake.bridge)
    store = createStore()
    store.set(clientIdAtom, "me")
    // Attach a presenter to each new engine, as the page does.
    store.sub(nativeEngineAtom, () => {
        const video = document.createElement("video")
        document.body.append(video)
        store
            .get(nativeEngineAtom)
            ?.createVideoPresenter()
            .attach(video)
            .catch(() => {})
    })
    sent = []
    playback = new NativePlayback(store, (event) => sent.push(event))
    playback.navigation = { playEpisode: vi.fn(), handleVideoEnd }
    untie = runEffectsWhenPlayerOpens(playback)
})

afterEach(() => {
    untie()
    playback.close()
    fake.orders.end()
    vi.useRealTimers()
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
    handleVideoEnd.mockReset()
})

function stubDesktop(operations: object, on: (channel: string, listener: () => void) => void = () => {}) {
    const getAnime4KDirectory = async () => ({ directory: "/shaders", shaders: [] })
    vi.stubGlobal("desktopBridge", {
        window: { isFullscreen: async () => false, isVisible: async () => true },
        powerSaveBlocker: { start: async () => 1, stop: async () => {} },
        on,
        mpvCore: { getAnime4KDirectory, ...operations },
    })
}
const pass = (time: number) => vi.advanceTimersByTimeAsync(time)
const tell = (...commands: MpvCoreCommand[]) => {
    for (const command of commands) obeyCommand(playback, command)
}
const open: MpvCoreCommand = { type: "open-and-await" }
const watch = (id: string, more: object = {}): MpvCoreCommand => ({
    type: "watch",
    payload: { id, playbackUri: `/films/${id}.mkv`, playbackType: "localfile", ...more },
})
const FIRST_ENGINE = "tovarin-mpv-core-active-0"
/** Sends a property change event from the first engine. The engine's actual property stays the same. */
const report = (name: string, value: unknown) =>
    fake.orders.tell(FIRST_ENGINE, { type: "property-change", name, value })
/** Ends the first engine's video at its current position. */
const endEngineVideo = async () => {
    for (const name of ["pause", "eof-reached"]) await fake.bridge.setProperty(FIRST_ENGINE, name, true)
    await pass(1)
}
function giveUpWhileOpening() {
    fake.orders.hold("load")
    setTimeout(() => {
        fake.orders.tell(FIRST_ENGINE, { type: "file-loaded" })
        fake.orders.tell(FIRST_ENGINE, { type: "end-file", reason: "error" })
    }, 50)
}
const getState = () => store.get(mpvCoreStateAtom)
const sentTypes = () => sent.map(({ type }) => type).filter((type) => type !== "status")
const loads = () => fake.orders.calls().flatMap(([operation, , uri]) => (operation === "load" ? uri : []))

test("resumes a video at its saved position with the user's volume, and notifies the server", async () => {
    store.set(mpvCoreVolumeAtom, 0.3)
    tell(open)
    expect(getState()).toMatchObject({ active: true, loadingState: "Preparing stream..." })
    tell(watch("a", { initialState: { currentTime: 200 } }))
    expect(getState().loadingState).toBe("Loading...")
    await pass(1000)

    expect(getState()).toMatchObject({ loadingState: null, playbackError: null })
    expect(store.get(mpvCorePositionAtom)).toBeCloseTo(201, 0)
    expect(store.get(mpvCorePausedAtom)).toBe(false)
    expect(store.get(mpvCoreVolumeAtom)).toBe(0.3)
    expect(sentTypes()).toEqual(expect.arrayContaining(["playback-loaded", "can-play", "loaded-metadata"]))
    const loaded = sent.find(({ type }) => type === "loaded-metadata")
    expect(loaded).toMatchObject({ clientId: "me", payload: { id: "a", currentTime: 200, duration: 1440 } })
})

test("plays only the video that was requested last", async () => {
    tell(open, watch("a"))
    await pass(500)
    tell(open)
    await pass(3000)
    expect(store.get(mpvCorePositionAtom)).toBe(0)
    tell(watch("b"), watch("c"))
    await pass(500)
    expect(loads()).toEqual(["/films/a.mkv", "/films/c.mkv"])
    expect(sent.at(-1)?.payload).toMatchObject({ id: "c" })

    // Receiving the current video again doesn't restart it.
    tell(watch("c"))
    expect(getState()).toMatchObject({ loadingState: null, playbackInfo: { id: "c" } })
    await pass(500)
    expect(loads()).toHaveLength(2)
})

test("rejects a video that arrives after the user has closed the player", async () => {
    tell(open)
    store.set(streamRecordsAtom, { type: "player-closed" })
    playback.dismiss()
    sent = []
    tell(watch("a"))
    expect(sent).toMatchObject([{ type: "terminated", payload: { id: "a", playbackType: "localfile" } }])
    await pass(700)
    expect(getState().active).toBe(false)
    tell(open, watch("b"))
    expect(getState()).toMatchObject({ active: true, playbackInfo: { id: "b" } })
})

test("sends the last status when terminated, and destroys the engine", async () => {
    tell(open, watch("a"))
    await pass(500)
    sent = []
    tell({ type: "terminate" }, { type: "terminate" })
    expect(sent).toMatchObject([
        { type: "status", payload: { id: "a", duration: 1440 } },
        { type: "terminated", payload: { id: "a", playbackType: "localfile", reason: "server termination" } },
    ])
    expect(getState()).toMatchObject({ miniPlayer: true, loadingState: "Ending stream...", playbackInfo: null })
    await pass(700)
    expect(getState().active).toBe(false)
    await pass(2000)
    expect(fake.orders.playerIds()).toEqual([])
})

test("stays open if a new stream starts while the player is closing", async () => {
    tell(open, watch("a"))
    await pass(500)
    store.get(endServerStreamAtom)?.end()
    expect(sent.at(-1)?.payload).toEqual({ id: "a", clientId: "me", playbackType: "localfile" })
    await pass(600)
    tell(open, watch("a"))
    await pass(5000)
    expect(getState()).toMatchObject({ active: true, miniPlayer: false, loadingState: null })
    expect(store.get(mpvCorePausedAtom)).toBe(false)
})

test("closes when a page opens its own player, but not when a page closes the player that this one replaces", async () => {
    store.set(videoCoreActivePlayerIdAtom, BUILT_IN_PLAYER_ID)
    tell(open, watch("a"))
    store.set(videoCoreActivePlayerIdAtom, null)
    await pass(1000)
    expect(getState()).toMatchObject({ active: true, playbackInfo: { id: "a" } })
    store.set(videoCoreActivePlayerIdAtom, "onlinestream")
    await pass(1000)
    expect(getState().active).toBe(false)
})

test("leaves no engine behind after opening and closing many times", async () => {
    for (let turn = 0; turn < 10; turn++) {
        tell(open, watch("a"))
        await pass(30)
        playback.close()
    }
    await pass(5000)
    expect(fake.orders.playerIds()).toEqual([])
    expect(getState().active).toBe(false)
})

test.each([
    ["is missing", () => vi.stubGlobal("mpvVorta", undefined), /window.mpvVorta is not available/],
    ["has no libmpv", () => fake.orders.refuse("create", "libmpv was not found."), /libmpv was not found/],
    ["can't load the video", () => fake.orders.refuse("load", "No such video"), /No such video/],
    ["can't open the video", () => fake.orders.failToLoad("/films/a.mkv"), /can't play this video/],
    ["fails after it has opened the video", giveUpWhileOpening, /can't play this video/],
])("shows the error of an engine that %s, and still plays the next video", async (_, spoil, message) => {
    spoil()
    tell(open, watch("a"))
    await pass(100)
    expect(getState()).toMatchObject({
        active: true,
        loadingState: null,
        playbackError: expect.stringMatching(message),
    })
    expect(sentTypes().filter((type) => type !== "playback-loaded")).toEqual(["player-error"])

    vi.stubGlobal("mpvVorta", fake.bridge)
    fake.orders.restore("create")
    fake.orders.restore("load")
    tell(watch("b"))
    await pass(1000)
    expect(getState()).toMatchObject({ loadingState: null, playbackError: null })
})

test("retries twice with a new engine if the engine isn't registered for the page", async () => {
    fake.orders.refuse("load", "mpv-vorta player is not registered for this renderer: x")
    tell(watch("a"))
    await pass(5000)
    const ids = fake.orders.calls().flatMap(([operation, id]) => (operation === "load" ? id : []))
    expect(ids).toEqual([0, 1, 2].map((generation) => `tovarin-mpv-core-active-${generation}`))
    expect(getState().playbackError).toMatch("not registered")
})

test("skips an opening only once, even if the seek is slow, but skips it again after the user seeks back to it", async () => {
    store.set(mpvCoreAutoSkipAtom, true)
    tell(watch("a", { initialState: { currentTime: 90 } }))
    await pass(1000)
    const seeks = () => fake.orders.calls().flatMap(([operation, , to]) => (operation === "seek" ? [to] : []))
    expect(seeks()).toEqual([90, 174])

    fake.orders.delay("seek", 800)
    void playback.seekTo(100)
    await pass(3000)
    expect(seeks()).toEqual([90, 174, 100, 174])
})

test("doesn't skip the opening for guests in a watch party", async () => {
    const me = { peerId: "me" }
    store.set(covenaStatusAtom, { hostConnectionStatus: me, currentWatchPartySession: { participants: { me: {} } } })
    store.set(mpvCoreAutoSkipAtom, true)
    tell(watch("a", { initialState: { currentTime: 90 } }))
    await pass(1000)
    expect(fake.orders.calls().flatMap(([operation, , to]) => (operation === "seek" ? [to] : []))).toEqual([90])
})

test("marks an episode as watched near its end, and handles its end only once", async () => {
    fake.orders.setVideo({ duration: 10, chapters: [] })
    tell(watch("a"))
    await pass(12_000)
    const { id } = getState().playbackInfo ?? {}
    fake.orders.tell(FIRST_ENGINE, { type: "end-file", reason: "eof" })
    expect(sentTypes().filter((type) => type === "completed" || type === "ended")).toEqual(["completed", "ended"])
    expect(handleVideoEnd).toHaveBeenCalledOnce()
    expect(id).toBe("a")
})

test("keeps the position if the stream is interrupted, and neither marks the episode as watched nor plays the next one", async () => {
    store.set(websocketConnectedAtom, true)
    tell(watch("a", { initialState: { currentTime: 300 } }))
    await pass(500)
    void playback.seekTo(1200)
    await pass(1)
    // libmpv reports these positions after a seek to a missing part of a stream.
    report("time-pos", 1200)
    report("time-pos", 1440)
    await endEngineVideo()
    expect(getState().playbackError).toBe("The stream broke off")
    expect(sentTypes()).toContain("player-error")
    expect(sentTypes()).not.toContain("completed")
    expect(sentTypes()).not.toContain("ended")
    expect(handleVideoEnd).not.toHaveBeenCalled()

    await pass(2000)
    expect(sent.at(-1)).toMatchObject({ type: "status", payload: { id: "a", currentTime: 1200, paused: true } })
})

test("ends normally if the video is shorter than expected or the user seeks to its end", async () => {
    tell(watch("a", { initialState: { currentTime: 1370 } }))
    await pass(2000)
    await endEngineVideo()
    expect(sentTypes()).toContain("ended")
    tell(watch("b"))
    await pass(500)
    void playback.seekTo(1440)
    await pass(500)
    expect(handleVideoEnd).toHaveBeenCalledTimes(2)
    expect(getState().playbackError).toBeNull()
})

test("ignores a late end report after the user seeks back or another video starts", async () => {
    tell(watch("a", { initialState: { currentTime: 1438 } }))
    await pass(1500)
    void playback.seekTo(600)
    await pass(500)
    report("eof-reached", true)
    await pass(500)
    fake.orders.hold("getProperty")
    await fake.bridge.setProperty(FIRST_ENGINE, "eof-reached", true)
    tell(watch("b"))
    fake.orders.restore("getProperty")
    await pass(1000)
    expect(sentTypes()).not.toContain("ended")
    expect(getState()).toMatchObject({ playbackError: null, loadingState: null })
})

test.each([
    [{ type: "shutdown" }, "The native player has ended unexpectedly"],
    [{ type: "end-file", reason: "error" }, "The native player can't play this video"],
    [{ type: "end-file", reason: "error", error: "The disk is gone" }, "The disk is gone"],
])("shows an error when the engine sends %o, and plays the next video", async (event, message) => {
    tell(watch("a"))
    await pass(1000)
    fake.orders.tell(FIRST_ENGINE, event)
    expect(getState().playbackError).toBe(message)
    expect(sentTypes().filter((type) => type === "player-error")).toHaveLength(1)
    playback.close()
    tell(watch("b"))
    await pass(1000)
    // The previous engine may report its shutdown long after it was replaced.
    fake.orders.tell(FIRST_ENGINE, { type: "shutdown" })
    expect(getState()).toMatchObject({ playbackError: null, loadingState: null })
})

test("stops playback after a server error and ignores further playback commands", async () => {
    tell(watch("a", { initialState: { currentTime: 300 } }))
    await pass(1000)
    const before = fake.orders.calls().length
    tell({ type: "stream-error" })
    await pass(1)
    expect(fake.orders.calls().slice(before)).toContainEqual(["stop", FIRST_ENGINE])
    tell({ type: "resume" }, { type: "seek", payload: 100 })
    await pass(2000)
    expect(fake.orders.playerIds()).toEqual([])
    expect(getState()).toMatchObject({ playbackError: "Stream error", playbackInfo: { id: "a" } })
    expect(sentTypes()).not.toContain("player-error")
    const { currentTime, paused } = playback.getStatus()
    expect([Math.floor(currentTime), paused]).toEqual([300, true])
})

test("restarts the video if the user resumes at its end", async () => {
    fake.orders.setVideo({ duration: 10, chapters: [] })
    tell(watch("a"))
    await pass(11_000)
    expect(store.get(mpvCorePausedAtom)).toBe(true)
    tell({ type: "resume" })
    await pass(2000)
    expect(store.get(mpvCorePausedAtom)).toBe(false)
    expect(store.get(mpvCorePositionAtom)).toBeCloseTo(2, 0)
})

test("plays a new video even if the previous one was paused, unless the user pauses while it loads", async () => {
    fake.orders.setVideo({ duration: 10, chapters: [] })
    const isPaused = () => fake.bridge.getProperty(FIRST_ENGINE, "pause")
    tell(open, watch("a"))
    await pass(1000)
    tell({ type: "pause" })
    await pass(100)
    tell(open, watch("b"))
    await pass(1000)
    expect(await isPaused()).toBe(false)
    await pass(11_000)
    expect(await isPaused()).toBe(true)
    tell(open, watch("c"))
    await pass(1000)
    expect(await isPaused()).toBe(false)

    fake.orders.hold("stop")
    tell(open, watch("d"))
    await pass(100)
    playback.setPaused(true)
    fake.orders.restore("stop")
    await pass(1000)
    expect([await isPaused(), store.get(mpvCorePausedAtom)]).toEqual([true, true])
    tell({ type: "resume" })
    await pass(1000)
    expect(await isPaused()).toBe(false)
})

test("shows the start position of a paused video, even if the engine first reports an older position", async () => {
    tell(watch("a", { initialState: { currentTime: 600, paused: true } }))
    await pass(1000)
    report("time-pos", 0)
    report("time-pos", 600)
    expect(store.get(mpvCorePositionAtom)).toBe(600)
    // Skipped parts don't count as watched.
    void playback.seekTo(1400)
    await pass(500)
    report("time-pos", 600)
    report("time-pos", 1400)
    expect(sentTypes()).not.toContain("completed")
})

test("keeps character data that arrives before its video, and clears it together with the video", async () => {
    const characters: MpvCoreCommand = { type: "in-sight-data", payload: { characters: [] } }
    tell(open, characters, watch("a"))
    await pass(500)
    expect(store.get(inSightDataAtom)).toEqual({ characters: [] })
    tell(open)
    expect(store.get(inSightDataAtom)).toBeNull()
    tell(characters, { type: "abort-open" }, open)
    expect(store.get(inSightDataAtom)).toBeNull()
})

test("releases every frame, including those that arrive while the player closes", async () => {
    tell(watch("a"))
    await pass(1000)
    for (const operation of ["stop", "suspendVideoPresenter"] as const) fake.orders.hold(operation)
    playback.close()
    await pass(500)
    for (const operation of ["suspendVideoPresenter", "stop"] as const) fake.orders.restore(operation)
    await pass(3000)
    const { sent } = fake.orders.pictures()
    const ids = Array.from({ length: sent }, (_, index) => index + 1)
    await vi.waitFor(() => expect(fake.orders.pictures().released).toEqual(expect.arrayContaining(ids)))
})

test("destroys the engine when the page reloads", async () => {
    tell(watch("a"))
    await pass(1000)
    window.dispatchEvent(new Event("pagehide"))
    expect(fake.orders.playerIds()).toEqual([])
})

test("keeps the mini-player for the next video, unless the user started that video from a page", async () => {
    tell(open, watch("a"))
    playback.setMiniPlayer(true)
    tell(open, watch("b"))
    expect(getState().miniPlayer).toBe(true)
    store.set(streamRecordsAtom, { type: "start", kind: "file", identity: {}, requestedBy: "page" })
    store.set(streamRecordsAtom, { type: "requested" })
    tell(open, watch("c"))
    expect(getState().miniPlayer).toBe(false)
    playback.terminate()
    tell(open)
    expect(getState().miniPlayer).toBe(false)
})

test("pauses when the window is hidden, except in picture-in-picture", async () => {
    let leaveWindow = () => {}
    stubDesktop({}, (channel, listener) => {
        if (channel === "window:hidden") leaveWindow = listener
    })
    tell(watch("a"))
    await pass(500)
    playback.notePip(true)
    leaveWindow()
    expect(store.get(mpvCorePausedAtom)).toBe(false)
    playback.notePip(false)
    leaveWindow()
    expect(store.get(mpvCorePausedAtom)).toBe(true)
})

test("shows the video in the system's media controls, and handles their buttons", async () => {
    const handlers = new Map<string, MediaSessionActionHandler | null>()
    const mediaSession = {
        setActionHandler: (action: string, handler: MediaSessionActionHandler | null) => handlers.set(action, handler),
    }
    Object.assign(navigator, { mediaSession })
    onTestFinished(() => void Reflect.deleteProperty(navigator, "mediaSession"))
    vi.stubGlobal("MediaMetadata", Object)
    tell(watch("a", { initialState: { currentTime: 300, paused: true }, localFile: { name: "a.mkv" } }))
    await pass(1000)
    expect(mediaSession).toMatchObject({ playbackState: "paused", metadata: { title: "a.mkv" } })
    const positionAfter = async (action: MediaSessionAction) => {
        handlers.get(action)?.({ action })
        await pass(1)
        return store.get(mpvCorePositionAtom)
    }
    expect([await positionAfter("seekbackward"), await positionAfter("seekforward")]).toEqual([290, 300])
    playback.close()
    expect([...new Set(handlers.values())]).toEqual([null])
})

test("starts a video paused if the window is hidden and the user hasn't resumed playback since", async () => {
    const listeners = new Map<string, (() => void)[]>()
    stubDesktop({}, (channel, listener) => {
        listeners.set(channel, [...(listeners.get(channel) ?? []), listener])
    })
    const move = (event: string) => {
        for (const listener of listeners.get(`window:${event}`) ?? []) listener()
    }
    trackWindowVisibility()
    const isPausedAfter = async (id: string, act: () => void) => {
        tell(open)
        act()
        tell(watch(id))
        await pass(500)
        return store.get(mpvCorePausedAtom)
    }
    await pass(10)
    expect(await isPausedAfter("a", () => move("minimized"))).toBe(true)
    playback.setPaused(false)
    await pass(10)
    expect(await isPausedAfter("b", () => {})).toBe(false)
    expect(await isPausedAfter("c", () => [move("shown"), move("hidden")])).toBe(true)

    move("shown")
    tell(open, watch("d"))
    move("hidden")
    move("shown")
    await pass(500)
    expect(store.get(mpvCorePausedAtom)).toBe(false)
})

/** The server omits the index of the first source. */
const videoSources = [{ url: "/films/small.mkv" }, { index: 1, url: "/films/large.mkv" }]

test("returns to the previous quality at the same position if the new one can't be played", async () => {
    const say = vi.spyOn(toast, "error")
    fake.orders.failToLoad("/films/small.mkv")
    tell(watch("a", { videoSources, selectedVideoSource: 1, initialState: { currentTime: 300 } }))
    await pass(500)
    void playback.switchVideoSource(0)
    await pass(1000)
    expect(loads()).toEqual(["/films/a.mkv", "/films/small.mkv", "/films/a.mkv"])
    expect(say).toHaveBeenCalledExactlyOnceWith(expect.stringMatching("^This quality can't be played: "))
    expect(store.get(selectedVideoSourceAtom)).toBe(1)
    expect(getState().playbackError).toBeNull()
    expect(store.get(mpvCorePausedAtom)).toBe(false)
    expect(store.get(mpvCorePositionAtom)).toBeCloseTo(301, 0)
})

test("keeps the position and stays paused when the quality changes", async () => {
    tell(watch("a", { videoSources, selectedVideoSource: 0, initialState: { currentTime: 300 } }))
    await pass(500)
    tell({ type: "pause" })
    await pass(100)
    void playback.switchVideoSource(1)
    await pass(1000)
    expect(loads()).toEqual(["/films/a.mkv", "/films/large.mkv"])
    expect(store.get(selectedVideoSourceAtom)).toBe(1)
    expect(store.get(mpvCorePositionAtom)).toBeCloseTo(300, 0)
    expect(store.get(mpvCorePausedAtom)).toBe(true)
    expect(sentTypes()).not.toContain("ended")
})

test("selects the user's preferred languages once for each video, even if the engine lists the tracks late", async () => {
    const languages = { preferredAudioLanguage: "fr,en", preferredSubtitleLanguage: "es" }
    store.set(mpvCoreSettingsAtom, (settings) => ({ ...settings, ...languages }))
    const selected = () => Promise.all(["aid", "sid"].map((name) => fake.bridge.getProperty(FIRST_ENGINE, name)))
    tell(open, watch("a"))
    await pass(1000)
    expect(await selected()).toEqual([2, 2])

    fake.orders.setVideo({ tracks: [] })
    tell(open, watch("b"))
    await pass(1000)
    expect(await selected()).toEqual(["no", "no"])
    report("track-list", FAKE_VIDEO.tracks)
    await pass(1)
    expect(await selected()).toEqual([2, 2])

    await fake.bridge.selectTrack(FIRST_ENGINE, "audio", 1)
    report("track-list", [...FAKE_VIDEO.tracks])
    await pass(1)
    expect(await selected()).toEqual([1, 2])
})

test("adds the server's subtitles once the video has loaded, with the file extension of their format", async () => {
    const createTempSubtitle = vi.fn(async (name: string) => `/tmp/${name}`)
    stubDesktop({ createTempSubtitle })
    const content = "[Script Info]\nTitle: x"
    tell(watch("a"), { type: "add-subtitle-track", payload: { label: "English", language: "en", content } })
    expect(createTempSubtitle).not.toHaveBeenCalled()
    await pass(1000)
    expect(createTempSubtitle).toHaveBeenCalledWith("English.ass", content)
    const words = fake.orders.calls().flatMap(([operation, , command]) => (operation === "command" ? [command] : []))
    expect(words).toContainEqual(["sub-add", "/tmp/English.ass", "auto", "English", "en"])
})

test("ignores commands that don't open a stream while the player is closed", () => {
    tell({ type: "abort-open", payload: "no" }, { type: "get-status" }, { type: "seek", payload: 10 })
    expect(getState()).toMatchObject({ active: false, playbackError: null })
    expect(sent).toEqual([])
})

test("gives the user's mpv.conf precedence over the application's settings", async () => {
    const writeConfigFile = vi.fn(async () => "/user/mpv.conf")
    stubDesktop({ writeConfigFile })
    store.set(mpvCoreSettingsAtom, (settings) => ({ ...settings, customMpvConfig: "hwdec=no\nsub-border-size=5" }))
    tell(open, watch("a"))
    await pass(500)
    const [, , description] = fake.orders.calls().find(([operation]) => operation === "create") ?? []
    expect(description).toMatchObject({
        options: { "keep-open": "yes", deband: "no" },
        config: { files: ["/user/mpv.conf"] },
    })
    const sets = fake.orders.calls().filter(([operation]) => operation === "setProperty")
    const outlines = sets.filter(([, , name]) => name === "sub-outline-size").map(([, , , value]) => value)
    expect(new Set(outlines)).toEqual(new Set(["5"]))
})

test("logs a line of the user's mpv.conf that the engine rejects, and still plays the video", async () => {
    stubDesktop({ writeConfigFile: async () => "/user/mpv.conf" })
    const { setProperty } = fake.bridge
    fake.bridge.setProperty = async (id, name, value) => {
        if (value === "40px") throw new Error("unsupported format for accessing property")
        return setProperty(id, name, value)
    }
    store.set(mpvCoreSettingsAtom, (settings) => ({ ...settings, customMpvConfig: "sub-font-size=40px" }))
    tell(open, watch("a"))
    await pass(1000)
    expect(getState()).toMatchObject({ playbackError: null, loadingState: null })
    expect(await fake.bridge.getProperty(FIRST_ENGINE, "sub-font-size")).toBe(38)
    expect(console.warn).toHaveBeenCalledWith(expect.stringContaining("sub-font-size=40px"), expect.anything())
})
