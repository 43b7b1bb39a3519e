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
import { noteFilmWanted } from "@/playback/streams/film-attendance"
import { toFiniteOrNull, toMpvFlag } from "../engine/mpv-values"
import type { MpvVortaPlayer } from "../engine/mpv-vorta-player"
import { followPosition } from "./chapter-skipping"
import { normalizeChapterList } from "./engine-chapters"
import type { Film } from "./film"
import { normalizeTrackType } from "./mpv-tracks"
import type { NativePlayback } from "./native-playback"
import { engineChaptersAtom, engineDiagnosticsAtom } from "./playback-values"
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

/** Minimum time in ms between "seeked" events, because dragging along the timeline causes many seeks per second. */
const SEEK_REPORT_INTERVAL = 250

/**
 * Fraction of the duration after which the end of the stream counts as the end of the video, not as an interruption.
 * The reported duration can be too long, because the last subtitle may outlast the last frame.
 */
const LATEST_PART = 0.9

/** Forwards the engine's events to the page's state and to the server, until the engine is destroyed. */
export function followEngine(engine: MpvVortaPlayer, playback: NativePlayback): void {
    followValues(engine, playback.store)
    followPreferences(engine, playback)
    followFilm(engine, playback)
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
        if (playback.film?.isSettled && value !== null) store.set(preference, value)
    }
    engine.on("speed", ({ speed }) => keep(mpvCorePlaybackRateAtom, speed))
    engine.on("mute", ({ muted }) => keep(mpvCoreMutedAtom, muted))
    engine.on("volume", ({ volume }) =>
        keep(mpvCoreVolumeAtom, volume === null ? null : Math.min(Math.max(volume / 100, 0), 1)),
    )
}

function followFilm(engine: MpvVortaPlayer, playback: NativePlayback): void {
    const { store } = playback
    engine.on("position", ({ position }) => {
        if (position !== null) followPosition(playback, position)
    })
    engine.on("paused", ({ paused }) => {
        const { film } = playback
        store.set(mpvCorePausedAtom, paused)
        if (!film?.isSettled) return
        if (!paused) noteFilmWanted()
        // Frame stepping starts from this position, so it must be exact.
        if (paused) store.set(mpvCorePositionAtom, film.position)
        if (!paused && film.phase === "ended") beginAgain(playback)
        playback.sendEvent(paused ? "paused" : "resumed", playback.getStatus())
    })
    engine.on("tracks", ({ tracks }) => {
        log.info("Received 'tracks' list update. Length:", tracks.length)
        store.set(mpvCoreTracksAtom, tracks)
        if (playback.film?.isSettled) void choosePreferredTracks(engine, playback.film, store)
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
        if (reason?.toLowerCase() === "eof") endFilm(playback, "end-file")
    })
    engine.on("error", ({ message }) => {
        log.error("Player error event received:", message)
        // While a file opens, `awaitOpenedFile` handles the error.
        if (playback.film && playback.film.phase !== "opening") playback.reportFailure(message)
    })
    engine.on("pip", ({ enabled }) => playback.notePip(enabled))
}

const SELECTION_EVENTS: { [Kind in MpvVortaTrackKind]?: "audio-track-changed" | "subtitle-track-changed" } = {
    audio: "audio-track-changed",
    subtitle: "subtitle-track-changed",
}

/** Called when playback starts or continues after a load or a seek. */
function reportRestart(playback: NativePlayback): void {
    const { film, store } = playback
    store.set(mpvCoreBufferingAtom, false)
    if (!film) return
    if (!film.hasPlayed) playback.sendEvent("can-play", playback.getStatus())
    film.hasPlayed = true
    const now = performance.now()
    if (!film.isSettled || now - film.lastSeekReport <= SEEK_REPORT_INTERVAL) return
    film.lastSeekReport = now
    playback.sendEvent("seeked", playback.getStatus())
}

/** Restarts the video, because the engine can't continue from the end. */
function beginAgain(playback: NativePlayback): void {
    void playback.seekTo(0)
    playback.tell((engine) => engine.play())
}

/** Checks again for the end, because the report can arrive after a seek back or the start of another video. */
async function confirmEnd(engine: MpvVortaPlayer, playback: NativePlayback): Promise<void> {
    const { film } = playback
    if (!film) return
    const { signal } = film
    const isOver = await engine.getProperty("eof-reached").catch(() => false)
    if (toMpvFlag(isOver) && !signal.aborted && film.seeks === 0) endFilm(playback, "property")
}

/** Called for both of the engine's end reports: the `eof-reached` property and the `end-file` event. */
function endFilm(playback: NativePlayback, source: string): void {
    const { film, store } = playback
    if (!film || film.phase === "opening" || film.phase === "ended") return
    if (!isAtEnd(film, store.get(mpvCoreDurationAtom))) {
        playback.reportFailure("The stream broke off")
        return
    }
    film.phase = "ended"
    const autoNext = store.get(mpvCoreAutoNextAtom)
    log.info("Playback reached EOF. Source =", source, autoNext)
    playback.sendEvent("ended", { autoNext })
    playback.navigation?.followFilm({
        isAutoNext: autoNext,
        isOpenedByServer: true,
        isCovenaWatchParty: film.info.isCovenaWatchParty,
    })
}

function isAtEnd(film: Film, duration: number): boolean {
    // Seeking to the end counts as reaching it.
    if (duration === 0 || film.hasSought(duration)) return true
    return film.isCompleted && film.position >= duration * LATEST_PART
}
