import type { MpvCorePlaybackInfo, PlaybackStart } from "@/core/records/playback-info"
import type { SkippableChapter } from "./engine-chapters"

/** What is known of one film with the engine, from its load until another film, or none, takes its place. */
export class Film {
    private readonly life = new AbortController()
    /** Aborted once the film's time is over. */
    readonly signal = this.life.signal
    start: PlaybackStart

    /** The engine has this film, so an end that it reports is this film's. */
    isRunning = false
    /** Tracks, volume and position are as wished. What the engine reports of them from now on is the user's doing. */
    isSettled = false
    private tellSettled: (() => void) | undefined
    /** Never, for a film that is left before. */
    readonly settled = new Promise<void>((resolve) => {
        this.tellSettled = resolve
    })
    hasChosenTracks = false

    // What the server is told once.
    hasPlayed = false
    isCompleted = false
    hasEnded = false
    lastSeekReport = Number.NEGATIVE_INFINITY

    /** Seconds, as the engine told last. */
    position = 0

    /** The part that was passed over, until the film has left it. */
    skipped: SkippableChapter | undefined

    constructor(readonly info: MpvCorePlaybackInfo) {
        this.start = info.initialState ?? {}
    }

    /** Another file of the same film takes over, from where this one is. */
    restart(start: PlaybackStart): void {
        this.start = start
        this.isRunning = false
        this.isSettled = false
    }

    settle(): void {
        this.isSettled = true
        this.tellSettled?.()
    }

    leave(): void {
        this.life.abort()
    }
}
