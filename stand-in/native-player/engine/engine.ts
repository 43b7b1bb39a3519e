import { address, decode } from "koffi"
import type { MpvVortaMpvOptions, MpvVortaNativeEvent } from "@/core/records/mpv-vorta"
import { appendToLog } from "../append-to-log"
import { EVENT, EVENT_END, EVENT_LOG, EVENT_PROPERTY, type LibmpvFunction, openLibmpv, type Pointer } from "./libmpv"
import { FORMAT, NODE_SIZE, readNode } from "./mpv-value"

const END_REASONS: { [reason: number]: string } = { 0: "eof", 2: "stop", 3: "quit", 4: "error", 5: "redirect" }
const PARAMETERS = { end: 0, renderer: 1, size: 17, pixels: 18, rowLength: 19, picture: 20 }
const HAS_NEW_PICTURE = 1n

const PROPERTY_NOT_FOUND = -8
const PROPERTY_UNAVAILABLE = -10

/**
 * Maps the names of properties to their names in older versions of libmpv. There, "sub-back-color" has another meaning:
 * it fills a box behind the text.
 */
const OLDER_NAMES: { [name: string]: string } = {
    "sub-back-color": "sub-shadow-color",
    "sub-outline-color": "sub-border-color",
    "sub-outline-size": "sub-border-size",
}

/** Track properties. If no track is selected, libmpv returns false, but the page expects "no". */
const SELECTIONS = ["aid", "sid", "vid"]

/** Plays one file at a time and renders its frames, including subtitles, into memory. */
export class Engine {
    readonly #mpv = openLibmpv()
    readonly #handle: Pointer = this.#mpv.create()
    readonly #renderer: Pointer
    readonly #olderNames: typeof OLDER_NAMES
    /**
     * The latest render call. Each call waits for the previous one, because concurrent render calls terminate the
     * process.
     */
    #painting: Promise<unknown> = Promise.resolve()
    /** The latest operation that was passed to `#inOrder`. Each operation waits for the previous one. */
    #changes: Promise<unknown> = Promise.resolve()

    /**
     * Applies the user's configuration files first and the stand-in's own options last, because a user's option such as
     * `vo=gpu` would prevent frames from arriving.
     */
    constructor({ options = {}, config }: MpvVortaMpvOptions) {
        if (process.env.MPV_VORTA_MPV_LOG_FILE) this.#mpv.requestLog(this.#handle, "v")
        for (const file of config?.files ?? []) this.#accept(this.#mpv.readOptions(this.#handle, file), file)
        for (const [name, value] of Object.entries(options)) {
            this.#accept(this.#mpv.setOption(this.#handle, name, value), name)
        }
        // Without "audio-fallback-to-null", libmpv deselects the audio track on a computer without a sound device.
        const own = { vo: "libmpv", idle: "yes", terminal: "no", "audio-fallback-to-null": "yes" }
        for (const [name, value] of Object.entries(own)) {
            this.#check(this.#mpv.setOption(this.#handle, name, value), name)
        }
        this.#check(this.#mpv.initialize(this.#handle), "start")
        this.#olderNames = this.#has("sub-border-style") ? {} : OLDER_NAMES
        const renderer: [Pointer | null] = [null]
        const parameters = [
            { type: PARAMETERS.renderer, data: Buffer.from("sw\0") },
            { type: PARAMETERS.end, data: null },
        ]
        this.#check(this.#mpv.createRenderer(renderer, this.#handle, parameters), "renderer")
        this.#renderer = renderer[0] as Pointer
    }

    async command(...words: (string | number)[]) {
        const give = () => callBeside(this.#mpv.command, this.#handle, [...words.map(String), null])
        // Commands that add a track don't delay other commands, because loading a track from the network can take long.
        const result = await (String(words[0]).endsWith("-add") ? give() : this.#inOrder(give))
        this.#check(result, words.join(" "))
    }

    /** If this version of libmpv doesn't know the property or can't set it now, the failure is only logged. */
    async set(name: string, value: unknown) {
        const text = typeof value === "boolean" ? (value ? "yes" : "no") : String(value)
        const ownName = this.#olderNames[name] ?? name
        const result = await this.#inOrder(() => callBeside(this.#mpv.setProperty, this.#handle, ownName, text))
        if (result === PROPERTY_NOT_FOUND || result === PROPERTY_UNAVAILABLE) this.#accept(result, name)
        else this.#check(result, name)
    }

    /** Returns null if the property doesn't exist or has no value now. */
    async get(name: string): Promise<unknown> {
        const node = Buffer.alloc(NODE_SIZE)
        const result = await callBeside(this.#mpv.getProperty, this.#handle, name, FORMAT.node, node)
        if (result === PROPERTY_NOT_FOUND || result === PROPERTY_UNAVAILABLE) return null
        this.#check(result, name)
        const value = readNode(address(node))
        this.#mpv.freeNode(node)
        return toPageValue(name, value)
    }

    /** Reports the property's value as an event, now and after each change. */
    observe(name: string) {
        this.#check(this.#mpv.observe(this.#handle, 0, name, FORMAT.node), name)
    }

    /** Returns the events since the last call. */
    *events(): Generator<MpvVortaNativeEvent> {
        for (;;) {
            const { id, data } = decode(this.#mpv.nextEvent(this.#handle, 0), EVENT)
            if (id === 0) return
            const type: string = this.#mpv.eventName(id)
            if (type === "log-message") {
                const { prefix, level, text } = decode(data, EVENT_LOG)
                appendToLog("MPV_VORTA_MPV_LOG_FILE", `[${level}] ${prefix}: ${text}`)
            } else if (type === "property-change") {
                const { name, format, value } = decode(data, EVENT_PROPERTY)
                yield { type, name, value: format === FORMAT.node ? toPageValue(name, readNode(value)) : null }
            } else if (type === "end-file") {
                yield { type, reason: END_REASONS[decode(data, EVENT_END).reason] }
            } else {
                yield { type }
            }
        }
    }

    hasNewPicture() {
        return (BigInt(this.#mpv.updateRenderer(this.#renderer)) & HAS_NEW_PICTURE) !== 0n
    }

    /**
     * Waits until the current frame is due, then renders it into `picture`, top row first. Uses the format "rgb0"
     * because frames with subtitles would take libmpv four times as long in "rgba".
     */
    async paint(picture: Uint32Array, width: number, height: number) {
        const parameters = [
            { type: PARAMETERS.size, data: new Int32Array([width, height]) },
            { type: PARAMETERS.pixels, data: Buffer.from("rgb0\0") },
            { type: PARAMETERS.rowLength, data: new BigUint64Array([BigInt(width * 4)]) },
            { type: PARAMETERS.picture, data: picture },
            { type: PARAMETERS.end, data: null },
        ]
        const paint = () => callBeside(this.#mpv.render, this.#renderer, parameters)
        const painted = this.#painting.then(paint, paint)
        this.#painting = painted
        this.#check(await painted, "picture")
    }

    #has(name: string) {
        const node = Buffer.alloc(NODE_SIZE)
        const result: number = this.#mpv.getProperty(this.#handle, name, FORMAT.node, node)
        if (result >= 0) this.#mpv.freeNode(node)
        return result !== PROPERTY_NOT_FOUND
    }

    #inOrder(change: () => Promise<number>) {
        const changed = this.#changes.then(change, change)
        this.#changes = changed
        return changed
    }

    #accept(result: number, what: string) {
        if (result < 0)
            appendToLog("MPV_VORTA_NATIVE_LOG_FILE", `Ignored error: ${this.#createError(result, what).message}`)
    }

    #check(result: number, what: string) {
        if (result < 0) throw this.#createError(result, what)
    }

    #createError(result: number, what: string) {
        return new Error(`${what}: ${this.#mpv.errorText(result)}`)
    }
}

const toPageValue = (name: string, value: unknown) => (SELECTIONS.includes(name) && value === false ? "no" : value)

/**
 * Calls libmpv in a separate thread, because some calls wait until a frame has been rendered. The callback's closure
 * prevents the arguments from being garbage-collected during the call.
 */
const callBeside = (call: LibmpvFunction, ...args: unknown[]) =>
    new Promise<number>((resolve, reject) => {
        call.async(...args, (failure: Error | null, result: number) => (failure ? reject(failure) : resolve(result)))
    })
