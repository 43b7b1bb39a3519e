import { type ChildProcess, spawn } from "node:child_process"
import { EventEmitter } from "node:events"
import type { Readable, Writable } from "node:stream"
import type { CDPSession } from "playwright-core"
import { getWorkArea } from "./display"
import { findWebEngine, hasScreen } from "./find-web-engine"

/** A DevTools Protocol connection to Chromium itself or to one of its pages. */
export type EngineSession = Pick<CDPSession, "send" | "on" | "once" | "off">

interface EngineMessage {
    id?: number
    sessionId?: string
    method: string
    params: unknown
    result?: unknown
    error?: { message: string }
}

/**
 * Starts Chromium, which exits when its pipes close, so that it doesn't outlive this process. `detached` keeps signals
 * from the terminal away from Chromium.
 */
export function spawnEngine(program: string, switches: string[]) {
    return spawn(program, ["--remote-debugging-pipe", ...switches], {
        stdio: ["ignore", "ignore", process.env.DESKTOP_ENGINE_LOG ? "inherit" : "ignore", "pipe", "pipe"],
        detached: process.platform !== "win32",
    })
}

/** A running Chromium, controlled over its pipes. */
export class Engine {
    readonly root: EngineSession
    readonly ended: Promise<void>
    readonly #process: ChildProcess
    readonly #input: Writable
    readonly #sessions = new Map<string | undefined, EventEmitter>()
    readonly #answers = new Map<number, (message: EngineMessage) => void>()
    #lastId = 0
    #partialMessage: Buffer[] = []

    constructor(
        readonly program: string,
        readonly switches: string[],
    ) {
        this.#process = spawnEngine(program, switches)
        this.#input = this.#process.stdio[3] as Writable
        // Ignore failed writes after Chromium has exited, because `ended` reports the exit.
        this.#input.on("error", () => {})
        ;(this.#process.stdio[4] as Readable).on("data", (data: Buffer) => this.#read(data))
        this.ended = new Promise((resolve) => {
            this.#process.once("exit", () => resolve())
            this.#process.once("error", () => resolve())
        })
        void this.ended.then(() => {
            for (const answer of this.#answers.values()) {
                answer({
                    method: "",
                    params: {},
                    error: { message: "Chromium has exited. Set DESKTOP_ENGINE_LOG=1 to see its output" },
                })
            }
            this.#answers.clear()
        })
        this.root = this.session(undefined)
    }

    session(sessionId: string | undefined): EngineSession {
        const session = Object.assign(new EventEmitter(), {
            send: (method: string, params: unknown = {}) => this.#send(method, params, sessionId),
        })
        this.#sessions.set(sessionId, session)
        return session as unknown as EngineSession
    }

    async close() {
        this.root.send("Browser.close").catch(() => {})
        const timer = setTimeout(() => this.#process.kill("SIGKILL"), 3000)
        await this.ended
        clearTimeout(timer)
    }

    #send(method: string, params: unknown, sessionId: string | undefined) {
        return new Promise((resolve, reject) => {
            const id = ++this.#lastId
            this.#answers.set(id, ({ result, error }) => {
                if (error) reject(new Error(`${method}: ${error.message}`))
                else resolve(result)
            })
            this.#input.write(`${JSON.stringify({ id, method, params, sessionId })}\0`)
        })
    }

    #read(data: Buffer) {
        let rest = data
        for (let end = rest.indexOf(0); end >= 0; end = rest.indexOf(0)) {
            const text = Buffer.concat([...this.#partialMessage, rest.subarray(0, end)]).toString()
            this.#partialMessage = []
            rest = rest.subarray(end + 1)
            this.#receive(JSON.parse(text))
        }
        if (rest.length > 0) this.#partialMessage.push(rest)
    }

    #receive(message: EngineMessage) {
        if (message.id === undefined) {
            // Emit asynchronously, so that an exception in a listener doesn't prevent the following messages from being
            // read.
            queueMicrotask(() => this.#sessions.get(message.sessionId)?.emit(message.method, message.params))
            return
        }
        this.#answers.get(message.id)?.(message)
        this.#answers.delete(message.id)
    }
}

/**
 * Starts Chromium with the application's switches. The sandbox is disabled only for root, because Chromium doesn't
 * start as root with a sandbox.
 */
export function startEngine(userDataFolder: string, switches: string[]) {
    const program = findWebEngine()
    if (!program) {
        throw new Error("Found no Chromium, Chrome or Edge. Install one, or set DESKTOP_ENGINE to its program file.")
    }
    const isRoot = process.getuid?.() === 0
    const { width, height } = getWorkArea()
    return new Engine(program, [
        `--user-data-dir=${userDataFolder}`,
        ...(hasScreen() ? ["--window-size=1,1"] : ["--headless", `--screen-info={${width}x${height}}`]),
        // Without this switch, Chromium's windows show a warning about unsupported switches, such as "--no-sandbox".
        "--test-type",
        "--no-first-run",
        "--no-default-browser-check",
        "--disable-background-networking",
        "--disable-component-update",
        "--disable-sync",
        "--disable-popup-blocking",
        "--disable-breakpad",
        "--password-store=basic",
        "--use-mock-keychain",
        // The main window's options request this feature, but Chromium can only enable it at startup.
        "--enable-blink-features=AudioVideoTracks",
        // Chromium doesn't start with both its sandbox and "--no-zygote", so omit that switch unless the sandbox is
        // disabled.
        ...(isRoot ? ["--no-sandbox"] : []),
        ...switches.filter((name) => isRoot || name !== "--no-zygote"),
    ])
}
