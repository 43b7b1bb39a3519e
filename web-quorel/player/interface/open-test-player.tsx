/*
 * Helpers for tests that run the whole player against a fake server and a fake socket. A test file
 * calls createPlayerServer once to register setup and cleanup; a test then usually calls watch,
 * which sends the opening event, adds full screen support and simulates a loaded video. The steps
 * depend on that order, since each one looks up elements that the step before has rendered. The
 * short functions at the end read the state of the player from the page or act on it as a user
 * would.
 */
import { act, cleanup, fireEvent, screen, waitFor } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import type { ComponentProps } from "react"
import { afterEach, beforeEach, expect, onTestFinished, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { NativePlayerEvent, NativePlayerPlaybackInfo, VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { WebsocketContext } from "@/core/socket/socket-state"
import { EventQueue } from "../host/event-queue"
import { NativePlayer } from "../host/native-player"
import { VideoCore } from "./video-core"
import { VideoCoreScope } from "./video-core-scope"

/** Creates a fake server for tests of the whole player, and closes the player after each test. */
export function createPlayerServer() {
    // Registers hooks for the calling test file, so it belongs at the top level of the file or in
    // a describe block, not inside a test.
    const server = createFakeServer()
    beforeEach(() => {
        localStorage.clear()
        // console.error is left alone, so errors still show up in the test output.
        for (const method of ["info", "log", "warn"] as const) vi.spyOn(console, method).mockReturnValue()
    })
    afterEach(async () => {
        cleanup()
        // Let the closed player send its last requests to the fake server.
        await act(async () => {})
    })
    return server
}

export const OPENING = { active: true, loadingState: "Opening the file", playbackError: null, playbackInfo: null }
export const STREAM = { id: "a", playbackType: "onlinestream", streamType: "native", streamUrl: "https://host/a" }

/**
 * The chapters join without gaps and fill the 1000 seconds that loadVideo reports. Each subtitle
 * track has a single line, shown from 0 to 20 seconds, that names its track.
 */
export const FILM: NativePlayerPlaybackInfo = {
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

/** Returns a player that is part of a page. */
export const createPagePlayer = (
    playbackInfo: VideoCorePlaybackInfo,
    props?: Partial<ComponentProps<typeof VideoCore>>,
) => (
    <VideoCoreScope id="onlinestream">
        <VideoCore id="onlinestream" inline state={{ ...OPENING, loadingState: null, playbackInfo }} {...props} />
    </VideoCoreScope>
)

/** Opens the built-in player with an event from the server. */
export async function openPlayer(event: NativePlayerEvent) {
    // The store is created here and returned so that a test can read and set the same atoms as the
    // player.
    const store = createStore()
    const inbox = new EventQueue<NativePlayerEvent>()
    const socket = new FakeWebSocket("ws://server")
    const { history } = await renderOnTestPage(
        <Provider store={store}>
            <WebsocketContext value={socket.asSocket()}>
                <NativePlayer inbox={inbox} />
            </WebsocketContext>
        </Provider>,
    )
    // The async act waits for the updates that the event causes, so a test can check the page
    // right after awaiting send.
    const send = (next: NativePlayerEvent) => act(async () => inbox.put(next))
    await send(event)
    return { store, history, socket, send }
}

/** Simulates that a video of 1000 seconds with two audio tracks has loaded. */
export async function loadVideo() {
    const video = document.querySelector("video") as HTMLVideoElement
    const trackEvents = new EventTarget()
    // Imitates the browser's audio track list: an array that also has event methods. They are
    // bound to a real EventTarget because they would fail if called with the array as their this
    // value. The first track starts enabled.
    const audioTracks = Object.assign(
        ["Japanese", "Commentary"].map((label, index) => ({ label, enabled: index === 0 })),
        {
            addEventListener: trackEvents.addEventListener.bind(trackEvents),
            removeEventListener: trackEvents.removeEventListener.bind(trackEvents),
            dispatchEvent: trackEvents.dispatchEvent.bind(trackEvents),
        },
    )
    // The frame callback is accepted but never called, so nothing in these tests may wait for a
    // video frame.
    Object.assign(video, { requestVideoFrameCallback: () => 0, cancelVideoFrameCallback: () => {}, audioTracks })
    for (const [name, value] of Object.entries({ duration: 1000, videoWidth: 1920, videoHeight: 1080 })) {
        // These properties have only getters on a video element, so plain assignment wouldn't
        // work. Being configurable, they can be defined again if a test loads a video twice.
        Object.defineProperty(video, name, { value, configurable: true })
    }
    // Sent only after the properties above are in place, so that handlers can read the duration,
    // the size and the audio tracks.
    await act(async () => fireEvent.loadedMetadata(video))
    // If nothing has the focus, the player takes it after a moment, which would close an open menu.
    await waitFor(() => expect(document.activeElement).not.toBe(document.body))
    // Setting the time isn't relied on to notify the player, so the event is sent by hand.
    const goTo = (time: number) => {
        video.currentTime = time
        fireEvent.timeUpdate(video)
    }
    return { video, audioTracks, goTo }
}

/** happy-dom doesn't support full screen. */
export function supportFullscreen() {
    // Sets the element before sending the event, because a listener reads
    // document.fullscreenElement to learn the new state.
    const show = (fullscreenElement: Element | null) => {
        Object.assign(document, { fullscreenElement })
        fireEvent(document, new Event("fullscreenchange"))
    }
    // The player must already be rendered, since the replacement for requestFullscreen is attached
    // to its container.
    const container = document.querySelector("[data-vc-element=container]") as HTMLElement
    container.requestFullscreen = async () => show(container)
    document.exitFullscreen = async () => show(null)
    // Removes the properties from the shared document so that the next test starts without them.
    // This also means that the function has to be called while a test is running.
    onTestFinished(() => {
        for (const name of ["fullscreenElement", "exitFullscreen"]) Reflect.deleteProperty(document, name)
    })
}

/** Opens the built-in player and loads a video in it. */
export async function watch(changes: Partial<NativePlayerPlaybackInfo> = {}) {
    // The changes replace whole fields of FILM. Passing mkvMetadata with only chapters, for
    // example, also removes the audio tracks.
    const page = await openPlayer({ type: "watch", payload: { ...FILM, ...changes } })
    supportFullscreen()
    const playback = await loadVideo()
    // The player also takes the focus from its own dialog.
    await waitFor(() => expect(document.activeElement).toBe(playback.video))
    return { ...page, ...playback }
}

/**
 * Gives undefined if no message is shown, so a test can check for absence without an error.
 */
export const message = () => screen.queryByRole("status")?.textContent
/**
 * The key is identified by its physical code, such as "KeyF", and the event bubbles up from the
 * body.
 */
export const press = (code: string, options = {}) => fireEvent.keyDown(document.body, { code, ...options })
export const click = (name: string | RegExp) => fireEvent.click(screen.getByRole("button", { name }))
/**
 * Judged by the label of the button, so it checks what the controls show and not the state of the
 * document.
 */
export const isFullscreen = () => screen.queryByRole("button", { name: "Exit full screen" }) !== null
/**
 * Throws if there isn't exactly one dialog, so it needs an open player that is rendered as a
 * dialog.
 */
export const isSmall = () => screen.getByRole("dialog").dataset.vcMiniplayerState === "true"
