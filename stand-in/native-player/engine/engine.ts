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

/** What older libraries call properties that have got a new name. With their "sub-back-color" they fill a box. */
const OLDER_NAMES: { [name: string]: string } = {
    "sub-back-color": "sub-shadow-color",
    "sub-outline-color": "sub-border-color",
    "sub-outline-size": "sub-border-size",
}

/** A track that isn't chosen is called "no" on this side, and false on libmpv's. */
const SELECTIONS = ["aid", "sid", "vid"]

/** Plays one file at a time and paints its pictures, subtitles included, into memory. */
export class Engine {
    readonly #mpv = openLibmpv()
    readonly #handle: Pointer = this.#mpv.create()
    readonly #renderer: Pointer
    readonly #olderNames: typeof OLDER_NAMES
    /** Two render calls at once end the process. */
    #painting: Promise<unknown> = Promise.resolve()
    /** What changes something, one after the other as it was given. */
    #changes: Promise<unknown> = Promise.resolve()

    /** The user's files go first and our own options last: with a `vo=gpu` no picture would come. */
    constructor({ options = {}, config }: MpvVortaMpvOptions) {
        if (process.env.MPV_VORTA_MPV_LOG_FILE) this.#mpv.requestLog(this.#handle, "v")
        for (const file of config?.files ?? []) this.#accept(this.#mpv.readOptions(this.#handle, file), file)
        for (const [name, value] of Object.entries(options)) {
            this.#accept(this.#mpv.setOption(this.#handle, name, value), name)
        }
        // Without it, a computer without a sound device would lose the film's voices from its menu.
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
        // Opening a file from the network can take long, and nothing has to wait for it.
        const result = await (String(words[0]).endsWith("-add") ? give() : this.#inOrder(give))
        this.#check(result, words.join(" "))
    }

    /** What this library doesn't know, or has no use for now, is taken as done. */
    async set(name: string, value: unknown) {
        const text = typeof value === "boolean" ? (value ? "yes" : "no") : String(value)
        const ownName = this.#olderNames[name] ?? name
        const result = await this.#inOrder(() => callBeside(this.#mpv.setProperty, this.#handle, ownName, text))
        if (result === PROPERTY_NOT_FOUND || result === PROPERTY_UNAVAILABLE) this.#accept(result, name)
        else this.#check(result, name)
    }

    /** Null for what there isn't. */
    async get(name: string): Promise<unknown> {
        const node = Buffer.alloc(NODE_SIZE)
        const result = await callBeside(this.#mpv.getProperty, this.#handle, name, FORMAT.node, node)
        if (result === PROPERTY_NOT_FOUND || result === PROPERTY_UNAVAILABLE) return null
        this.#check(result, name)
        const value = readNode(address(node))
        this.#mpv.freeNode(node)
        return toPageValue(name, value)
    }

    /** Its value comes as an event, now and after each change. */
    observe(name: string) {
        this.#check(this.#mpv.observe(this.#handle, 0, name, FORMAT.node), name)
    }

    /** What has happened since the last call. */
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
     * The current picture when its time has come, top row first, four bytes a pixel: red, green, blue, 0. Asked for
     * "rgba" instead, the library takes four times as long. While paused it can be painted again, at any size.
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
            appendToLog("MPV_VORTA_NATIVE_LOG_FILE", `Passed over ${this.#createError(result, what).message}`)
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
 * In a thread of its own, where the library can wait for a picture to be painted. What it is given has to live until it
 * ends; the callback sees to that.
 */
const callBeside = (call: LibmpvFunction, ...args: unknown[]) =>
    new Promise<number>((resolve, reject) => {
        call.async(...args, (failure: Error | null, result: number) => (failure ? reject(failure) : resolve(result)))
    })
