import type { MpvCorePlaybackInfo, PlaybackStart } from "@/core/records/playback-info"
import type { SkippableChapter } from "./engine-chapters"

/**
 * "opening": the engine is opening the file. "settling": the file is open, and its tracks, volume and position are
 * being set. "playing": from now on, changes that the engine reports are treated as the user's. "ended": playback has
 * stopped at the end.
 */
type VideoPhase = "opening" | "settling" | "playing" | "ended"

/** A file that the engine can play. Each of a video's qualities is a separate file. */
export interface VideoFile {
    address: string
    /** The `index` of an entry in the playback info's `videoSources`. */
    source: number | null
}

/**
 * Maximum difference in seconds between a seek's target and the resulting position, because seeks end at a nearby
 * frame.
 */
const SEEK_TOLERANCE = 1

/** State of one video, from loading until it is closed or replaced. */
export class PlayingVideo {
    phase: VideoPhase = "opening"
    start: PlaybackStart
    /** The file that the engine opened last. Undefined until one has opened. */
    file: VideoFile | undefined

    private life = new AbortController()
    private resolveSettled: (() => void) | undefined
    /** Resolves once the video has loaded. Never resolves if the video fails or is closed first. */
    readonly settled = new Promise<void>((resolve) => {
        this.resolveSettled = resolve
    })
    hasChosenTracks = false

    // These three members limit how often the server receives the same event.
    hasPlayed = false
    isCompleted = false
    lastSeekReport = Number.NEGATIVE_INFINITY

    /** Current position in seconds. */
    position = 0
    /** The last position that the engine reported or a seek requested, in seconds. Used to detect jumps. */
    reported = 0
    /** Target of the last seek, in seconds. */
    private sought = 0
    /** Number of seeks that the engine hasn't completed yet. */
    seeks = 0

    /** The chapter that was just skipped. Undefined again once playback has left it. */
    skipped: SkippableChapter | undefined

    constructor(
        readonly info: MpvCorePlaybackInfo,
        start: PlaybackStart,
    ) {
        this.start = start
    }

    /** Aborted when the video is closed or replaced, or when another of its files is loaded. */
    get signal(): AbortSignal {
        return this.life.signal
    }

    get isSettled(): boolean {
        return this.phase === "playing" || this.phase === "ended"
    }

    /** Prepares for loading another file of the same video, for example in another quality. */
    restart(start: PlaybackStart): void {
        this.life.abort()
        this.life = new AbortController()
        this.start = start
        this.phase = "opening"
    }

    settle(): void {
        if (this.phase === "settling") this.phase = "playing"
        this.resolveSettled?.()
    }

    /** Sets a requested position immediately, before the engine reports it. */
    goTo(position: number): void {
        this.position = position
        this.reported = position
        this.sought = position
        if (this.phase === "ended") this.phase = "playing"
    }

    hasSought(position: number): boolean {
        return Math.abs(position - this.sought) < SEEK_TOLERANCE
    }

    abort(): void {
        this.life.abort()
    }
}
