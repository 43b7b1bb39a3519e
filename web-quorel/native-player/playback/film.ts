import type { MpvCorePlaybackInfo, PlaybackStart } from "@/core/records/playback-info"
import type { SkippableChapter } from "./engine-chapters"

/**
 * "opening": the engine looks for the file. "settling": it has it, and makes tracks, volume and position as wished.
 * "playing": what it reports from now on is the user's doing. "ended": it waits at the film's end.
 */
type FilmPhase = "opening" | "settling" | "playing" | "ended"

/** One of the qualities in which a film can be had. */
export interface FilmFile {
    address: string
    /** The `index` of one of the playback's `videoSources`. */
    source: number | null
}

/** Seconds. A seek ends at a picture near to where it was to go. */
const SEEK_TOLERANCE = 1

/** What is known of one film with the engine, from its load until another film, or none, takes its place. */
export class Film {
    phase: FilmPhase = "opening"
    start: PlaybackStart
    /** The one that the engine opened last. */
    file: FilmFile | undefined

    private life = new AbortController()
    private tellSettled: (() => void) | undefined
    /** Never, for a film that is left before. */
    readonly settled = new Promise<void>((resolve) => {
        this.tellSettled = resolve
    })
    hasChosenTracks = false

    // What the server is told once.
    hasPlayed = false
    isCompleted = false
    lastSeekReport = Number.NEGATIVE_INFINITY

    /** Seconds: where the viewer is, and what the engine said last. */
    position = 0
    reported = 0
    /** Where the last seek went. */
    private sought = 0
    /** Those that the engine hasn't answered yet. */
    seeks = 0

    /** The part that was passed over, until the film has left it. */
    skipped: SkippableChapter | undefined

    constructor(
        readonly info: MpvCorePlaybackInfo,
        start: PlaybackStart,
    ) {
        this.start = start
    }

    /** Aborted once the film's time is over, or another of its files takes over. */
    get signal(): AbortSignal {
        return this.life.signal
    }

    get isSettled(): boolean {
        return this.phase === "playing" || this.phase === "ended"
    }

    /** Another file of the same film takes over. */
    restart(start: PlaybackStart): void {
        this.life.abort()
        this.life = new AbortController()
        this.start = start
        this.phase = "opening"
    }

    settle(): void {
        if (this.phase === "settling") this.phase = "playing"
        this.tellSettled?.()
    }

    /** Somebody has asked for this position. */
    goTo(position: number): void {
        this.position = position
        this.reported = position
        this.sought = position
        if (this.phase === "ended") this.phase = "playing"
    }

    hasSought(position: number): boolean {
        return Math.abs(position - this.sought) < SEEK_TOLERANCE
    }

    leave(): void {
        this.life.abort()
    }
}
