import type { WritableAtom } from "jotai"
import { createLogger } from "@/core/browser/logger"
import type { MpvVortaTrackKind } from "@/core/records/mpv-vorta"
import {
    type MpvCacheState,
    mpvCoreBufferingAtom,
    mpvCoreCacheStateAtom,
    mpvCoreDurationAtom,
    mpvCoreFrameDropsAtom,
    mpvCorePausedAtom,
    mpvCorePositionAtom,
    mpvCoreTracksAtom,
} from "@/core/state/mpv-core"
import {
    mpvCoreAutoNextAtom,
    mpvCoreMutedAtom,
    mpvCorePlaybackRateAtom,
    mpvCoreVolumeAtom,
} from "@/core/state/mpv-core-settings"
import { videoCoreBufferedAtom } from "@/core/state/video-core-ui"
import { notePlaybackRequested } from "@/playback/streams/video-attendance"
import { toFiniteOrNull, toMpvFlag } from "../engine/mpv-values"
import type { MpvVortaPlayer } from "../engine/mpv-vorta-player"
import { followPosition } from "./chapter-skipping"
import { normalizeChapterList } from "./engine-chapters"
import { normalizeTrackType } from "./mpv-tracks"
import type { NativePlayback } from "./native-playback"
import { engineChaptersAtom, engineDiagnosticsAtom } from "./playback-values"
import type { PlayingVideo } from "./playing-video"
import { choosePreferredTracks } from "./track-choice"
import type { Store } from "./watch-atoms"

const log = createLogger("MPV CORE")

const DIAGNOSTICS = new Set([
    "video-params",
    "audio-params",
    "estimated-vf-fps",
    "display-fps",
    "video-bitrate",
    "audio-bitrate",
    "file-format",
    "hwdec-current",
    "avsync",
    "vo-passes",
])

/** Minimum time in ms between "seeked" events, because holding a seek key causes many seeks per second. */
const SEEK_REPORT_INTERVAL = 250

/**
 * A stream that ends before this fraction of its duration counts as interrupted. It's below 1 because a subtitle that
 * outlasts the last frame makes the reported duration too long.
 */
const LATEST_PART = 0.9

/** Forwards the engine's events to the page's state and to the server, until the engine is destroyed. */
export function followEngine(engine: MpvVortaPlayer, playback: NativePlayback): void {
    followValues(engine, playback.store)
    followPreferences(engine, playback)
    followVideo(engine, playback)
}

function followValues(engine: MpvVortaPlayer, store: Store): void {
    engine.on("duration", ({ duration }) => store.set(mpvCoreDurationAtom, duration ?? 0))
    engine.on("cache", createCacheFollower(store))
    engine.on("frameDrops", ({ name, value }) =>
        store.set(mpvCoreFrameDropsAtom, (drops) => ({ ...drops, [name]: value ?? 0 })),
    )
    engine.on("property", ({ name, value }) => {
        if (name === "chapter-list") store.set(engineChaptersAtom, normalizeChapterList(value))
        if (DIAGNOSTICS.has(name)) store.set(engineDiagnosticsAtom, (known) => ({ ...known, [name]: value }))
    })
}

function createCacheFollower(store: Store) {
    /** Buffering progress in percent. Playback waits until it reaches 100. */
    let fill = 100
    return ({ state }: { state: unknown }) => {
        const cache = typeof state === "object" && state !== null ? (state as MpvCacheState) : null
        fill = cache ? (cache["cache-buffering-state"] ?? fill) : (toFiniteOrNull(state) ?? 100)
        store.set(mpvCoreBufferingAtom, !!cache?.underrun || fill < 100)
        if (!cache) return
        store.set(mpvCoreCacheStateAtom, cache)
        const bufferedEnd = readBufferedEnd(cache, store)
        store.set(videoCoreBufferedAtom, { length: 1, start: () => 0, end: () => bufferedEnd })
    }
}

function readBufferedEnd(cache: MpvCacheState, store: Store): number {
    const position = store.get(mpvCorePositionAtom)
    const ahead = toFiniteOrNull(cache["cache-duration"]) ?? 0
    const end = toFiniteOrNull(cache["seekable-ranges"]?.at(-1)?.end) ?? position + ahead
    return Math.min(end, store.get(mpvCoreDurationAtom))
}

/** Saves speed, volume and mute as preferences, except while a video loads: the engine then reports its own values. */
function followPreferences(engine: MpvVortaPlayer, playback: NativePlayback): void {
    const { store } = playback
    const keep = <Value>(preference: WritableAtom<Value, [Value], void>, value: Value | null) => {
        if (playback.video?.isSettled && value !== null) store.set(preference, value)
    }
    engine.on("speed", ({ speed }) => keep(mpvCorePlaybackRateAtom, speed))
    engine.on("mute", ({ muted }) => keep(mpvCoreMutedAtom, muted))
    engine.on("volume", ({ volume }) =>
        keep(mpvCoreVolumeAtom, volume === null ? null : Math.min(Math.max(volume / 100, 0), 1)),
    )
}

function followVideo(engine: MpvVortaPlayer, playback: NativePlayback): void {
    const { store } = playback
    engine.on("position", ({ position }) => {
        if (position !== null) followPosition(playback, position)
    })
    engine.on("paused", ({ paused }) => {
        const { video } = playback
        store.set(mpvCorePausedAtom, paused)
        if (!video?.isSettled) return
        if (!paused) notePlaybackRequested()
        // Frame stepping starts from this position, so it must be exact.
        if (paused) store.set(mpvCorePositionAtom, video.position)
        if (!paused && video.phase === "ended") beginAgain(playback)
        playback.sendEvent(paused ? "paused" : "resumed", playback.getStatus())
    })
    engine.on("tracks", ({ tracks }) => {
        log.info("Received 'tracks' list update. Length:", tracks.length)
        store.set(mpvCoreTracksAtom, tracks)
        if (playback.video?.isSettled) void choosePreferredTracks(engine, playback.video, store)
    })
    engine.on("trackSelection", ({ kind, id }) => {
        log.info("Track selection changed by player:", kind, id)
        store.set(mpvCoreTracksAtom, (tracks) =>
            tracks.map((track) =>
                normalizeTrackType(track) === kind ? { ...track, selected: track.id === id } : track,
            ),
        )
        const event = SELECTION_EVENTS[kind]
        if (event) playback.sendEvent(event, { trackId: id })
    })
    engine.on("state", ({ state }) => {
        log.info("State event fired:", state)
        if (state === "playback-restart") reportRestart(playback)
    })
    engine.on("property", ({ name, value }) => {
        if (name === "eof-reached" && toMpvFlag(value)) void confirmEnd(engine, playback)
    })
    engine.on("ended", ({ reason, error }) => {
        log.info("Playback ended event received. Reason:", reason, error)
        if (reason?.toLowerCase() === "eof") endVideo(playback, "end-file")
    })
    engine.on("error", ({ message }) => {
        log.error("Player error event received:", message)
        // While a file opens, `awaitOpenedFile` handles the error.
        if (playback.video && playback.video.phase !== "opening") playback.reportFailure(message)
    })
    engine.on("pip", ({ enabled }) => playback.notePip(enabled))
}

const SELECTION_EVENTS: { [Kind in MpvVortaTrackKind]?: "audio-track-changed" | "subtitle-track-changed" } = {
    audio: "audio-track-changed",
    subtitle: "subtitle-track-changed",
}

/** Called when playback starts or continues after a load or a seek. */
function reportRestart(playback: NativePlayback): void {
    const { video, store } = playback
    store.set(mpvCoreBufferingAtom, false)
    if (!video) return
    if (!video.hasPlayed) playback.sendEvent("can-play", playback.getStatus())
    video.hasPlayed = true
    const now = performance.now()
    if (!video.isSettled || now - video.lastSeekReport <= SEEK_REPORT_INTERVAL) return
    video.lastSeekReport = now
    playback.sendEvent("seeked", playback.getStatus())
}

/** Restarts the video, because the engine can't continue from the end. */
function beginAgain(playback: NativePlayback): void {
    void playback.seekTo(0)
    playback.sendToEngine((engine) => engine.play())
}

/**
 * Ends the video if the engine is really at the end. The engine's report can arrive after a backward seek or the start
 * of another video.
 */
async function confirmEnd(engine: MpvVortaPlayer, playback: NativePlayback): Promise<void> {
    const { video } = playback
    if (!video) return
    const { signal } = video
    const isOver = await engine.getProperty("eof-reached").catch(() => false)
    if (toMpvFlag(isOver) && !signal.aborted && video.seeks === 0) endVideo(playback, "property")
}

/** Called for both of the engine's end reports: the `eof-reached` property and the `end-file` event. */
function endVideo(playback: NativePlayback, source: string): void {
    const { video, store } = playback
    if (!video || video.phase === "opening" || video.phase === "ended") return
    if (!isAtEnd(video, store.get(mpvCoreDurationAtom))) {
        playback.reportFailure("The stream broke off")
        return
    }
    video.phase = "ended"
    const autoNext = store.get(mpvCoreAutoNextAtom)
    log.info("Playback reached EOF. Source =", source, autoNext)
    playback.sendEvent("ended", { autoNext })
    playback.navigation?.handleVideoEnd({
        isAutoNext: autoNext,
        isOpenedByServer: true,
        isCovenaWatchParty: video.info.isCovenaWatchParty,
    })
}

function isAtEnd(video: PlayingVideo, duration: number): boolean {
    // Seeking to the end counts as reaching it.
    if (duration === 0 || video.hasSought(duration)) return true
    return video.isCompleted && video.position >= duration * LATEST_PART
}
