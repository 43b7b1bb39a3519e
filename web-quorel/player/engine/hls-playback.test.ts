/*
 * Drives `HlsPlayback` with a fake HLS player: each test reports player events by hand, then
 * compares the requests made to the player and the events passed to the listener. Together they
 * cover the recovery limit, the choice of the start position, the duration's finality and the
 * filtering of stalls.
 */
import { beforeEach, expect, test, vi } from "vitest"
import { createFakeHlsPlayer } from "../stream/fake-hls-player"
import { isDurationFinal } from "../stream/growing-streams"
import { HlsPlayback, isStartupBufferGap } from "./hls-playback"

const URL = "https://host/master.m3u8"
const MEDIA_ERROR = { fatal: true, type: "mediaError", details: "bufferAppendError" }
const NETWORK_ERROR = { fatal: true, type: "networkError", details: "manifestLoadError" }
/**
 * Has the same type as a recoverable error; only `details` tells that recovery is pointless.
 */
const CODEC_ERROR = { fatal: true, type: "mediaError", details: "manifestIncompatibleCodecsError" }
const STALL = { fatal: false, type: "mediaError", details: "bufferStalledError" }

beforeEach(() => {
    // Error handling logs as it goes, so the console methods are silenced to keep the test output
    // readable.
    for (const method of ["error", "warn", "log", "info"] as const) vi.spyOn(console, method).mockReturnValue()
})

/**
 * Starts a playback with attached media and returns the fake player's members, the recorded
 * listener events and the playback itself.
 */
function play(video = document.createElement("video")) {
    const hls = createFakeHlsPlayer()
    const events: string[] = []
    const note = (event: string) => () => void events.push(event)
    const playback = new HlsPlayback(hls.player, video, URL, {
        onManifest: note("manifest"),
        onLevelSwitched: note("level"),
        onAudioTrackSwitched: note("audio"),
        onStalled: note("stalled"),
        onFatalError: note("failed"),
        onMediaDetached: note("detached"),
    })
    hls.report("hlsMediaAttached")
    // Drops the requests made during start-up so that tests see only what follows. The array is
    // emptied in place because the returned `requests` must remain the one that the fake player
    // fills.
    hls.requests.length = 0
    return { ...hls, events, playback }
}

test("stops after three media errors without playback in between, and reports the failure only once", () => {
    const { report, requests, events } = play()
    report("hlsError", MEDIA_ERROR)
    // Recovery detaches and reattaches the media. This detachment must not reach the listener, and
    // the reattachment must not load the source again.
    report("hlsMediaDetached")
    report("hlsMediaAttached")
    expect(requests).toEqual(["recover"])
    report("hlsError", MEDIA_ERROR)
    expect(requests).toEqual(["recover", "swap codec", "recover"])
    expect(events).toEqual([])

    // Two attempts are used up, so the first of these errors ends the playback. The second error
    // and the detachment come after the end and must change nothing.
    report("hlsError", MEDIA_ERROR)
    report("hlsError", MEDIA_ERROR)
    report("hlsMediaDetached")
    expect(requests.slice(3)).toEqual(["destroy"])
    expect(events).toEqual(["failed"])
})

test("resets the number of recovery attempts once playback has continued", () => {
    const { report, requests, events } = play()
    // Runs once per letter, so four times: more often than the two attempts allowed without
    // playback in between. Each changed fragment sets the count back to 0, which is why the codec
    // is never swapped.
    for (const _ of "four") {
        report("hlsError", MEDIA_ERROR)
        report("hlsFragChanged")
    }
    expect(requests).toEqual(["recover", "recover", "recover", "recover"])
    expect(events).toEqual([])
})

test("stops immediately if an error isn't recoverable or the recovery itself fails", () => {
    for (const error of [NETWORK_ERROR, CODEC_ERROR]) {
        const { report, requests, events } = play()
        report("hlsError", error)
        expect([requests, events]).toEqual([["destroy"], ["failed"]])
    }

    const broken = play()
    // Replaces the fake's own method, so "recover" isn't recorded and "destroy" is the only
    // request.
    vi.mocked(broken.player.recoverMediaError).mockImplementation(() => {
        throw new Error("no buffer")
    })
    broken.report("hlsError", MEDIA_ERROR)
    expect([broken.requests, broken.events]).toEqual([["destroy"], ["failed"]])
})

test("reports when the video element is detached, unless the playback was ended", () => {
    const { report, events, playback } = play()
    report("hlsMediaDetached")
    playback.end()
    report("hlsMediaDetached")
    expect(events).toEqual(["detached"])
})

test.each([
    ["a growing playlist from its beginning", { live: true, startSN: 0 }, ["start at 0"], false],
    ["an event playlist from its beginning", { live: true, startSN: 1, type: "EVENT" }, ["start at 0"], false],
    ["a live broadcast from its current position", { live: true, startSN: 500 }, [], false],
    ["a complete playlist from the default position", { live: false, startSN: 0 }, [], true],
])("plays %s", (_, details, starts, isWhole) => {
    const video = document.createElement("video")
    const { report, requests } = play(video)
    // Playlists are updated repeatedly while they grow. The second update must not request a start
    // again, as that would throw the viewer back to the beginning.
    report("hlsLevelUpdated", { details })
    report("hlsLevelUpdated", { details })
    expect(requests).toEqual(starts)
    expect(isDurationFinal(video)).toBe(isWhole)
    // Once the playlist is no longer live, its duration is final, whatever it was before.
    report("hlsLevelUpdated", { details: { ...details, live: false } })
    expect(isDurationFinal(video)).toBe(true)
})

/**
 * Defines the two values on the element itself, where they hide the getters it inherits, since a
 * test can't buffer real media.
 */
function videoAt(currentTime: number, start: number, end: number) {
    const buffered = { length: 1, start: () => start, end: () => end }
    return Object.defineProperties(document.createElement("video"), {
        currentTime: { value: currentTime },
        buffered: { value: buffered },
    })
}

// Only the first row is a start-up gap. The others each break one condition: 3 s is past the first
// 0.1 s, a start at 0.6 s isn't below 0.5 s, and 0.2 to 0.22 s holds only 0.02 s of video, not
// more than 0.05 s.
test.each([
    [0.05, 0.2, 4, []],
    [3, 0.2, 4, ["stalled"]],
    [0.05, 0.6, 4, ["stalled"]],
    [0.05, 0.2, 0.22, ["stalled"]],
])("a stall at %d s with %d to %d s buffered reports %j", (time, start, end, reports) => {
    const video = videoAt(time, start, end)
    const { report, events } = play(video)
    report("hlsError", STALL)
    expect(events).toEqual(reports)
    expect(isStartupBufferGap(video)).toBe(reports.length === 0)
})
