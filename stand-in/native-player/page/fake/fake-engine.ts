/*
 * Keeps a video's state as a map of properties and moves the position forward with an interval
 * while nothing prevents playing. Nearly all changes go through `set`, which reports observed
 * properties, and a change of `pause` starts or stops the clock. Loading and seeking finish in a
 * later task, through one shared timer, and then call `#arrive`, which restarts the clock and asks
 * for a picture. Reaching the end either pauses on the last position or closes the file, depending
 * on the `keep-open` option.
 */
import type { MpvVortaNativeEvent, MpvVortaSeekMode, MpvVortaTrackKind } from "@/core/records/mpv-vorta"
import type { FakeTrack, FakeVideo } from "./fake-video"

/**
 * The property that holds the selected track of each kind.
 */
const SELECTIONS = { audio: "aid", subtitle: "sid", video: "vid" } as const
const PICTURES_A_SECOND = 24

/** Simulates playing a video, without sound or frames, and sends its events in the same order as libmpv. */
export class FakeEngine {
    readonly #properties = new Map<string, unknown>([
        ["pause", false],
        ["speed", 1],
        ["volume", 100],
        ["mute", false],
        ["idle-active", true],
        ["core-idle", true],
        ["cache-buffering-state", 100],
        ["track-list", []],
        ["chapter-list", []],
        ["aid", "no"],
        ["sid", "no"],
        ["vid", "no"],
    ])
    readonly #observed = new Set<string>()
    readonly #keepsOpen: boolean
    #video: FakeVideo | undefined
    /**
     * When the position was last brought up to date, by `performance.now()`.
     */
    #playsSince = 0
    #clock: ReturnType<typeof setInterval> | undefined
    /**
     * The pending end of a load or a seek. They share one timer, so a newer one replaces an older
     * one.
     */
    #opening: ReturnType<typeof setTimeout> | undefined

    constructor(
        options: { [name: string]: string },
        private readonly tell: (event: MpvVortaNativeEvent) => void,
        /** Called when there is a new frame. */
        private readonly draw: () => void,
    ) {
        this.#keepsOpen = options["keep-open"] === "yes"
    }

    /**
     * Undefined unless a file is open. The `time-pos` property can't tell, because it keeps its
     * last value after the file has ended.
     */
    get time(): number | undefined {
        return this.#video && Number(this.get("time-pos"))
    }

    /**
     * Gives null for a property that has never been set.
     */
    get(name: string) {
        return this.#properties.get(name) ?? null
    }

    set(name: string, value: unknown) {
        // Setting an equal value reports nothing. Arrays and objects are compared by identity, so
        // a new array counts as a change even if its content is the same.
        if (Object.is(this.get(name), value)) return
        this.#properties.set(name, value)
        // The clock follows before `pause` itself is reported, so an observer hears of `core-idle`
        // first.
        if (name === "pause") this.#run()
        if (this.#observed.has(name)) this.#report(name)
    }

    /** Reports the property's value now and after each change. */
    observe(name: string) {
        if (this.#observed.has(name)) return
        this.#observed.add(name)
        this.#report(name)
    }

    /** If `video` is undefined, loading fails as if there were no file at the URL. */
    load(uri: string, video: FakeVideo | undefined) {
        // Closes the previous file and cancels a load that is still pending, so its events can't
        // mix with those of the new file.
        this.stop()
        this.tell({ type: "start-file" })
        // Opening in a later task lets the call return before the file's properties and
        // `file-loaded` are reported.
        this.#opening = setTimeout(() => {
            if (!video) return this.tell({ type: "end-file", reason: "error" })
            this.#video = video
            const selected = (type: FakeTrack["type"]) => video.tracks.find((track) => track.type === type)?.id ?? "no"
            const size = { w: video.width, h: video.height, dw: video.width, dh: video.height }
            // The order of these entries is the order in which observers hear of the changes.
            for (const [name, value] of Object.entries({
                path: uri,
                "media-title": uri.split("/").at(-1),
                "idle-active": false,
                "track-list": video.tracks,
                "chapter-list": video.chapters,
                duration: video.duration,
                "time-pos": 0,
                "eof-reached": false,
                vid: selected("video"),
                aid: selected("audio"),
                sid: selected("sub"),
            })) {
                this.set(name, value)
            }
            this.tell({ type: "file-loaded" })
            this.set("video-params", size)
            this.#arrive()
        })
    }

    /**
     * Reports `end-file` only if a file is open. A load that is still pending is cancelled without
     * that event.
     */
    stop() {
        clearTimeout(this.#opening)
        if (this.#video) this.#end("stop")
    }

    seek(seconds: number, mode: MpvVortaSeekMode) {
        if (!this.#video) throw new Error("seek: error running command")
        // At 10 s, a relative seek by -15 aims at -5, which is limited to 0 below. Other modes
        // take the seconds as the position itself.
        const target = mode.startsWith("relative") ? Number(this.get("time-pos")) + seconds : seconds
        this.tell({ type: "seek" })
        // Lets the clock run again after the end was reached. `pause` stays as it is, so a file
        // that was kept open moves but doesn't play until it is resumed.
        this.set("eof-reached", false)
        this.set("time-pos", Math.min(Math.max(0, target), this.#video.duration))
        // Seeking again before the first seek has finished leads to a single `playback-restart`.
        clearTimeout(this.#opening)
        this.#opening = setTimeout(() => this.#arrive())
    }

    selectTrack(kind: MpvVortaTrackKind, id: number | "no") {
        this.set(SELECTIONS[kind], id)
    }

    /** Commands that aren't simulated succeed without doing anything. */
    command([name, ...words]: (string | number)[]) {
        if (name === "seek") this.seek(Number(words[0]), (words[1] ?? "relative+exact") as MpvVortaSeekMode)
        else if (name === "set") this.set(String(words[0]), words[1])
        else if (name === "stop") this.stop()
        else if (name === "sub-add") this.#addSubtitles(String(words[0]), words[2], words[3])
    }

    /**
     * Stops both timers without sending any event.
     */
    destroy() {
        clearTimeout(this.#opening)
        clearInterval(this.#clock)
    }

    #addSubtitles(file: string, title?: string | number, lang?: string | number) {
        const tracks = this.get("track-list") as FakeTrack[]
        // IDs count separately for each type: with two subtitle tracks in the list, the added one
        // gets 3, whatever the number of audio tracks.
        const id = tracks.filter(({ type }) => type === "sub").length + 1
        const names = { ...(title && { title: String(title) }), ...(lang && { lang: String(lang) }) }
        this.set("track-list", [...tracks, { id, type: "sub", external: true, "external-filename": file, ...names }])
        // An added track is selected at once.
        this.set("sid", id)
    }

    /** Called for the first frame of a file, or of a new position after seeking. */
    #arrive() {
        this.#run()
        this.tell({ type: "playback-restart" })
        this.draw()
    }

    /**
     * Brings the clock in line with the state. The old interval is cleared first, so calling this
     * repeatedly never leaves two running.
     */
    #run() {
        clearInterval(this.#clock)
        const isPlaying = this.#video !== undefined && this.get("pause") === false && this.get("eof-reached") !== true
        this.set("core-idle", !isPlaying)
        if (!isPlaying) return
        // Starting anew from the present keeps the time spent paused from counting as playback.
        this.#playsSince = performance.now()
        this.#clock = setInterval(() => this.#advance(), 1000 / PICTURES_A_SECOND)
    }

    #advance() {
        if (!this.#video) return
        const now = performance.now()
        // Uses the time that has really passed, so late ticks don't slow the video down. At double
        // speed, 50 ms move the position by 0.1 s.
        const passed = ((now - this.#playsSince) / 1000) * Number(this.get("speed"))
        this.#playsSince = now
        const time = Math.min(Number(this.get("time-pos")) + passed, this.#video.duration)
        this.set("time-pos", time)
        this.draw()
        if (time < this.#video.duration) return
        if (!this.#keepsOpen) return this.#end("eof")
        this.set("eof-reached", true)
        // Setting `pause` also stops the clock, through `#run`.
        this.set("pause", true)
    }

    #end(reason: string) {
        // Cleared before `#run`, which then stops the clock and sets `core-idle`, so both have
        // happened when `end-file` is sent.
        this.#video = undefined
        this.#run()
        this.tell({ type: "end-file", reason })
        this.set("idle-active", true)
    }

    #report(name: string) {
        this.tell({ type: "property-change", name, value: this.get(name) })
    }
}
