/*
 * Checks whether `usePlaybackStart` seeks, plays and reports once a video is playable. Each test
 * renders the hook, calls `handlePlayable` in place of the video element's event and looks at the
 * element, the spies or the store. The app store is shared by the tests, so what one of them sets
 * there can reach the next.
 */
import { act } from "@testing-library/react"
import { expect, onTestFinished, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { trackWindowVisibility } from "@/core/browser/window-visibility"
import { appStore } from "@/core/state/app-store"
import { videoCoreDurationAtom, videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { notePlaybackRequested } from "@/playback/streams/video-attendance"
import { videoCoreAnime4kOptionAtom } from "../state/anime4k-option"
import { anime4kManagerAtom } from "../state/player-managers"
import { startedPlaybackIdAtom } from "../state/video-core-state"
import { usePlaybackStart } from "./use-playback-start"

const server = createFakeServer()

// The three numbers are the expected position in seconds, the calls of `play` and the calls of
// `onCanPlay`.
test.each([
    [
        "resumes at its start position and reports that it can play",
        { isInWatchParty: false, isPeer: false },
        [300, 1, 1],
    ],
    [
        "resumes without reporting that it can play if this user hosts a watch party",
        { isInWatchParty: true, isPeer: false },
        [300, 1, 0],
    ],
    [
        "starts without seeking if this user has joined somebody else's watch party",
        { isInWatchParty: true, isPeer: true },
        [0, 1, 0],
    ],
])("a video %s", async (_, role, [position, starts, reports]) => {
    vi.spyOn(console, "info").mockReturnValue()
    const video = document.createElement("video")
    // The hook seeks through a player action and not on the element it is given, so the store
    // needs the video, too.
    appStore.set(videoCoreVideoElementAtom, video)
    appStore.set(videoCoreDurationAtom, 1400)
    const play = vi.spyOn(video, "play").mockResolvedValue()
    const onCanPlay = vi.fn()
    // Without `paused` in the initial state, the setting for automatic playback decides whether
    // the video starts.
    const playbackInfo = { id: "a", initialState: { currentTime: 300 } }
    const start = server.render(() => usePlaybackStart({ video, playbackInfo, onCanPlay, ...role }))
    await act(async () => start.current.handlePlayable())
    expect(video.currentTime).toBe(position)
    expect(play).toHaveBeenCalledTimes(starts ?? 0)
    expect(onCanPlay).toHaveBeenCalledTimes(reports ?? 0)
})

// The function in each row runs after the window has been hidden and before the video can play.
test.each([
    ["stays paused", false, () => {}, 0],
    ["plays if it was requested after the window had been hidden", false, notePlaybackRequested, 1],
    ["plays in a watch party", true, () => {}, 1],
])("a video that loads while the window is hidden %s", async (_, isInWatchParty, listen, starts) => {
    // Keeps the listeners by channel, so that the test can hide and show the window itself.
    const listeners = new Map<string, () => void>()
    vi.stubGlobal("desktopBridge", {
        on: (channel: string, listener: () => void) => void listeners.set(channel, listener),
        window: { isVisible: async () => true },
    })
    trackWindowVisibility()
    // Lets pending promises, such as an answer from `isVisible`, settle before the window is
    // hidden.
    await act(async () => {})
    const video = document.createElement("video")
    const play = vi.spyOn(video, "play").mockResolvedValue()
    const options = { video, playbackInfo: { id: "a" }, onCanPlay: vi.fn(), isInWatchParty, isPeer: false }
    const start = server.render(() => usePlaybackStart(options))
    listeners.get("window:minimized")?.()
    listen()
    await act(async () => start.current.handlePlayable())
    expect(play).toHaveBeenCalledTimes(starts)
    // Shows the window again, so that the hidden state doesn't carry over into later tests.
    listeners.get("window:shown")?.()
})

test.each(["is ready", "has failed"])("seeks to the start position once upscaling %s", async (outcome) => {
    const video = document.createElement("video")
    let showUpscaledVideo = () => {}
    // A manager whose `canvas` is null makes the hook wait. The callback is kept, so that the test
    // decides when the upscaled video appears.
    const manager = Object.assign(new EventTarget(), {
        canvas: null,
        registerOnCanvasCreatedOnce: (callback: () => void) => {
            showUpscaledVideo = callback
        },
    })
    appStore.set(videoCoreVideoElementAtom, video)
    appStore.set(videoCoreDurationAtom, 1400)
    appStore.set(videoCoreAnime4kOptionAtom, "mode-b")
    appStore.set(anime4kManagerAtom, manager as never)
    onTestFinished(() => {
        appStore.set(videoCoreAnime4kOptionAtom, "off")
        appStore.set(anime4kManagerAtom, null)
    })
    // The outcome serves as the id. The two runs thus have different ids, and an id left in the
    // store by the first can't satisfy the second.
    const playbackInfo = { id: outcome, initialState: { currentTime: 300 } }
    const options = { video, playbackInfo, onCanPlay: () => {}, isInWatchParty: false, isPeer: false }
    const start = server.render(() => usePlaybackStart(options))
    await act(async () => start.current.handlePlayable())
    const getState = () => [video.currentTime, video.paused, appStore.get(startedPlaybackIdAtom) === outcome]
    // Nothing has happened yet: no seek, no playback and no started id.
    expect(getState()).toEqual([0, true, false])
    await act(async () => {
        if (outcome === "is ready") showUpscaledVideo()
        else manager.dispatchEvent(new Event("error"))
    })
    expect(getState()).toEqual([300, false, true])
})
