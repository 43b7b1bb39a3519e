/*
 * Tests the player's event hook against a fake websocket, a real jotai store and a video element
 * with fixed properties. beforeEach builds these three anew, openPlayer mounts the hook with them,
 * command pushes a server message, and getSent lists what the player sent. State that has to exist
 * when the player mounts is set before openPlayer. The list of sent messages keeps growing during
 * a test, so some tests empty it before the next check.
 */
import { act, fireEvent, waitFor } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { toast } from "@/core/browser/toast"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import type { VideoCoreCommand } from "@/core/records/video-core-messages"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { clientIdAtom, WebsocketContext, websocketConnectedAtom } from "@/core/socket/socket-state"
import {
    videoCoreActivePlayerIdAtom,
    videoCoreCurrentTimeAtom,
    videoCoreDurationAtom,
    videoCoreVideoElementAtom,
} from "@/core/state/video-core-ui"
import { covenaStatusAtom } from "@/playback/covena/covena-state"
import { videoCorePlaylistStateAtom } from "@/playback/navigation/episode-navigation-state"
import type { AudioManager } from "../sound/audio-manager"
import {
    anime4kManagerAtom,
    audioManagerAtom,
    fullscreenManagerAtom,
    mediaCaptionsManagerAtom,
    pipManagerAtom,
    subtitleManagerAtom,
} from "../state/player-managers"
import { startedPlaybackIdAtom } from "../state/video-core-state"
import type { SubtitleManager } from "../subtitles/subtitle-manager"
import { useVideoCoreEvents } from "./use-video-core-events"

let socket: FakeWebSocket
let store: ReturnType<typeof createStore>
let video: HTMLVideoElement
/**
 * The hook's return value from the latest render, for calls from outside the component.
 */
let reports: ReturnType<typeof useVideoCoreEvents>

const terminate = vi.fn()
/**
 * The id "a" has to match the started playback id in the store. Otherwise the periodic status
 * isn't sent outside a watch party.
 */
const playbackInfo: VideoCorePlaybackInfo = {
    id: "a",
    playbackType: "localfile",
    streamType: "native",
    streamUrl: "/a",
}
const protocol = {
    playerId: "native-player",
    state: { active: true, loadingState: null, playbackError: null, playbackInfo },
    terminate,
    setSkipDataOverride: () => {},
    getSkipData: () => ({ op: { interval: { startTime: 0, endTime: 90 } } }),
}

beforeEach(() => {
    FakeWebSocket.install()
    for (const method of ["info", "warn"] as const) vi.spyOn(console, method).mockReturnValue()
    terminate.mockClear()
    socket = new FakeWebSocket("ws://server")
    socket.accept()
    // On a media element, duration and paused are read-only, so own properties shadow them. Here
    // paused stays true, while a test can assign the other two.
    video = Object.defineProperties(document.createElement("video"), {
        currentTime: { value: 10, writable: true },
        duration: { value: 1400, writable: true },
        paused: { value: true },
    })
    store = createStore()
    store.set(clientIdAtom, "me")
    store.set(videoCoreVideoElementAtom, video)
    // Marks playback as started, so that status reports aren't held back.
    store.set(startedPlaybackIdAtom, "a")
})

// Undoes fake timers, replaced globals and spies, which would otherwise carry over to the next
// test.
afterEach(() => {
    vi.useRealTimers()
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
})

function Player() {
    reports = useVideoCoreEvents(protocol)
    return null
}

const openPlayer = () =>
    renderOnTestPage(
        <Provider store={store}>
            <WebsocketContext value={socket.asSocket()}>
                <Player />
            </WebsocketContext>
        </Provider>,
    )

function command(type: VideoCoreCommand["type"], payload?: unknown) {
    // Running this in act lets React finish the resulting updates before the test goes on.
    act(() => socket.push({ type: "videocore", payload: { type, payload } }))
}

/**
 * Drops the envelope and the client id beside the type, which leaves pairs of type and data in the
 * order of sending.
 */
const getSent = () =>
    socket.sent.map(({ payload }) => {
        const { type, payload: data } = payload as { type: string; payload: unknown }
        return [type, data]
    })

// The player is at second 10. A seek by -30 stops at 0, a seek by 85 gives 10 + 85 = 95, and a
// seek to 5000 stops at the duration, 1400. While the duration is unknown, the position doesn't
// change.
test.each([
    { type: "seek", by: -30, duration: 1400, arrives: 0 },
    { type: "seek", by: 85, duration: 1400, arrives: 95 },
    { type: "seek-to", by: 5000, duration: 1400, arrives: 1400 },
    { type: "seek-to", by: 20, duration: Number.NaN, arrives: 10 },
] as const)(
    "after the command $type $by, a video of $duration seconds is at second $arrives",
    async ({ type, by, duration, arrives }) => {
        await openPlayer()
        // In the row with NaN, just the store's duration is unknown. The video element still says
        // 1400.
        store.set(videoCoreDurationAtom, duration)
        store.set(videoCoreCurrentTimeAtom, 10)
        command(type, by)
        expect(video.currentTime).toBe(arrives)
    },
)

const status = { id: "a", clientId: "me", currentTime: 10, duration: 1400, paused: true }

// The answer in "without" is expected while no managers exist, the one in "chosen" after they are
// in the store. Undefined means that the player sends nothing.
test.each([
    { question: "get-status", without: ["video-status", status], chosen: ["video-status", status] },
    {
        question: "get-audio-track",
        without: ["video-audio-track", { trackNumber: -1, isHLS: false }],
        chosen: ["video-audio-track", { trackNumber: 2, isHLS: true }],
    },
    {
        question: "get-subtitle-track",
        without: ["video-subtitle-track", { trackNumber: -1, kind: "event" }],
        chosen: ["video-subtitle-track", { trackNumber: 7, kind: "file" }],
    },
    {
        question: "get-subtitle-track-content",
        without: undefined,
        chosen: ["video-subtitle-track-content", { trackNumber: 7, content: "[Script Info]", type: "ass" }],
    },
    {
        question: "get-text-tracks",
        without: ["video-text-tracks", { textTracks: [] }],
        chosen: ["video-text-tracks", { textTracks: [{ number: 7, type: "subtitles", label: "", language: "en" }] }],
    },
    {
        question: "get-playback-state",
        without: ["video-playback-state", { state: { clientId: "me", playerType: "native", playbackInfo } }],
        chosen: ["video-playback-state", { state: { clientId: "me", playerType: "native", playbackInfo } }],
    },
    { question: "get-playlist", without: undefined, chosen: ["video-playlist", { playlist: { type: "localfile" } }] },
    {
        question: "get-skip-data",
        without: ["video-skip-data", { skipData: protocol.getSkipData() }],
        chosen: ["video-skip-data", { skipData: protocol.getSkipData() }],
    },
    {
        question: "get-media-caption-track",
        without: ["video-media-caption-track", { trackIndex: -1 }],
        chosen: ["video-media-caption-track", { trackIndex: 3 }],
    },
    {
        question: "get-fullscreen",
        without: ["video-fullscreen", { fullscreen: false }],
        chosen: ["video-fullscreen", { fullscreen: true }],
    },
    { question: "get-pip", without: ["video-pip", { pip: false }], chosen: ["video-pip", { pip: true }] },
    {
        question: "get-anime-4k",
        without: ["video-anime-4k", { option: "off" }],
        chosen: ["video-anime-4k", { option: "mode-b" }],
    },
] as const)(
    "handles the command $question before and after the video has loaded",
    async ({ question, without, chosen }) => {
        await openPlayer()
        // The payload 7 matters only to "get-subtitle-track-content". The other questions ignore
        // it.
        command(question, 7)
        expect(getSent()).toEqual(without ? [without] : [])

        // useManagerReports attaches listeners to a manager once it is in the store, so each fake
        // manager needs these two methods.
        const listening = { addEventListener() {}, removeEventListener() {} }
        act(() => {
            const audio = { ...listening, isHLS: true, getSelectedTrackNumberOrNull: () => 2 }
            const subtitles = {
                ...listening,
                getSelectedTrackNumberOrNull: () => 7,
                getFileTrack: (number: number) => (number === 7 ? {} : undefined),
                getTrackContent: () => "[Script Info]",
                // Has no label and no language, so the answer falls back to "" and to
                // languageIETF.
                getTracks: () => [{ number: 7, languageIETF: "en" }],
            }
            store.set(audioManagerAtom, audio as unknown as AudioManager)
            store.set(subtitleManagerAtom, subtitles as unknown as SubtitleManager)
            store.set(mediaCaptionsManagerAtom, {
                ...listening,
                getSelectedTrackIndexOrNull: () => 3,
                getTracks: () => [],
            } as never)
            store.set(fullscreenManagerAtom, { ...listening, isFullscreen: true } as never)
            store.set(pipManagerAtom, { ...listening, isPip: true } as never)
            store.set(anime4kManagerAtom, { ...listening, getCurrentOption: () => "mode-b" } as never)
            store.set(videoCorePlaylistStateAtom, { type: "localfile", onPlayEpisode: () => {} } as never)
        })
        // Setting a subtitle manager with a selected track makes the player report that track
        // unasked, so this clears the list before the question.
        socket.sent.length = 0
        command(question, 7)
        expect(getSent()).toEqual(chosen ? [chosen] : [])
    },
)

test("plays the episode that a command requests", async () => {
    const onPlayEpisode = vi.fn()
    store.set(videoCorePlaylistStateAtom, { type: "onlinestream", nextEpisode: {}, onPlayEpisode } as never)
    await openPlayer()
    command("play-playlist-episode", "next")
    expect(onPlayEpisode).toHaveBeenCalledExactlyOnceWith("next")
})

test("reports the position every second while connected", async () => {
    // The fake clock has to be in place before the player mounts and starts its interval.
    vi.useFakeTimers()
    store.set(websocketConnectedAtom, true)
    await openPlayer()
    act(() => vi.advanceTimersByTime(3000))
    // 3000 ms with a period of 1000 ms give three reports.
    expect(getSent()).toEqual(Array(3).fill(["video-status", status]))

    act(() => store.set(websocketConnectedAtom, false))
    act(() => vi.advanceTimersByTime(3000))
    // Still the three from before, because the timer stops with the connection.
    expect(socket.sent).toHaveLength(3)
})

test("reports the current position after each reconnect", async () => {
    store.set(websocketConnectedAtom, true)
    await openPlayer()
    const lose = () => act(() => store.set(websocketConnectedAtom, false))
    const regain = () => act(() => store.set(websocketConnectedAtom, true))
    lose()
    // The position changes while offline and without a seeked event, so it takes the reconnect to
    // report it.
    video.currentTime = 900
    regain()
    expect(getSent()).toEqual([["video-seeked", { currentTime: 900, duration: 1400, paused: true }]])
    lose()
    regain()
    expect(getSent()).toHaveLength(2)
})

test("while another player is active, ignores commands and doesn't report pauses, but still reports when its own stream ends", async () => {
    // Differs from this player's id "native-player", which makes this player inactive.
    store.set(videoCoreActivePlayerIdAtom, "onlinestream")
    await openPlayer()
    command("seek", 5)
    command("terminate")
    fireEvent.pause(video)
    expect([video.currentTime, terminate.mock.calls, socket.sent]).toEqual([10, [], []])

    // Called directly, this report goes out although the player is inactive.
    reports.dispatchTerminatedEvent()
    const ended = { id: "a", clientId: "me", playerType: "native", playbackType: "localfile" }
    expect(getSent()).toEqual([["video-terminated", ended]])
})

test("uploads dropped subtitle files and pasted subtitles, but nothing else", async () => {
    // An info toast marks accepted subtitles, an error toast refused ones.
    const accept = vi.spyOn(toast, "info")
    const refuse = vi.spyOn(toast, "error")
    await openPlayer()
    const notes = new File(["%PDF"], "notes.pdf")
    fireEvent.drop(video, { dataTransfer: { files: [notes], items: [] } })
    expect(accept).not.toHaveBeenCalled()
    expect(refuse).toHaveBeenCalledExactlyOnceWith("Unknown subtitle type")

    // Resets the count, so that the last check sees just the refusal of the pasted text.
    refuse.mockClear()
    // The PDF is skipped without a refusal, and the upper-case extension is accepted.
    const files = [notes, new File(["1\n"], "Line.SRT")]
    fireEvent.drop(video, { dataTransfer: { files, items: [] } })
    // Files are read asynchronously, so the upload follows some time after the drop.
    await waitFor(() =>
        expect(getSent()).toEqual([["subtitle-file-uploaded", { filename: "Line.SRT", content: "1\n" }]]),
    )

    socket.sent.length = 0
    const paste = (text: string) => {
        // Hands the text over at once, so the checks below need no waiting.
        const items = [{ type: "text/plain", getAsString: (give: (text: string) => void) => give(text) }]
        fireEvent.paste(video, { clipboardData: { files: [], items } })
    }
    paste("WEBVTT\n\n00:01.000 --> 00:02.000\nHello")
    paste("a shopping list")
    expect(getSent()).toMatchObject([["subtitle-file-uploaded", { filename: "PLACEHOLDER.vtt" }]])
    expect(refuse).toHaveBeenCalledExactlyOnceWith("Unknown subtitle type")
})

test("doesn't report a position before playback starts, except in a watch party, where the server waits for all participants", async () => {
    vi.useFakeTimers()
    store.set(websocketConnectedAtom, true)
    // hasPosition reads the played ranges when the position is 0. An empty list means that nothing
    // has played yet.
    Object.defineProperty(video, "played", { value: { length: 0 } })
    video.currentTime = 0
    await openPlayer()
    act(() => vi.advanceTimersByTime(3000))
    expect(getSent()).toEqual([])
    // A session makes the user a participant, whose status is sent even at 0:00.
    act(() => store.set(covenaStatusAtom, { isHost: true, currentWatchPartySession: { participants: {} } }))
    act(() => vi.advanceTimersByTime(1000))
    expect(getSent()).toEqual([["video-status", { ...status, currentTime: 0 }]])

    act(() => store.set(covenaStatusAtom, null))
    socket.sent.length = 0
    video.currentTime = 302
    // Second 302 counts as a position, so the missing started id alone holds the report back.
    store.set(startedPlaybackIdAtom, null)
    act(() => vi.advanceTimersByTime(1000))
    expect(getSent()).toEqual([])
    // The timer reads this atom at each tick, so the reports begin without a render.
    store.set(startedPlaybackIdAtom, "a")
    act(() => vi.advanceTimersByTime(1000))
    expect(getSent()).toEqual([["video-status", { ...status, currentTime: 302 }]])
})
