import { type ChildProcess, spawn } from "node:child_process"
import { once } from "node:events"
import { mkdtemp, rm } from "node:fs/promises"
import { createServer } from "node:net"
import { tmpdir } from "node:os"
import { join } from "node:path"
import type { DriverOrders } from "../stand-in/desktop/driver-orders"
import { standInEnvironment } from "./stand-in-environment"

interface ApplicationOptions {
    buildFolder: string
    /** Kept after the application has ended when given, else a temporary one. */
    userDataFolder?: string
    environment?: Record<string, string>
    arguments?: string[]
}

type Order = keyof DriverOrders
type Answer<Name extends Order> = Awaited<ReturnType<DriverOrders[Name]>>

/** The built application on the desktop stand-in, without a screen, on a server port of its own. */
export class RunningApplication {
    readonly startedAt = Date.now()
    readonly exitCode: Promise<number | null>
    /** All that the process has written. */
    output = ""
    #lastOrder = 0
    #waiting = new Map<number, (answer: { value?: unknown; error?: string }) => void>()

    private constructor(
        private readonly process: ChildProcess,
        readonly serverPort: number,
        readonly userDataFolder: string,
    ) {
        this.exitCode = once(process, "exit").then(([code]) => code)
        for (const stream of [process.stdout, process.stderr]) {
            stream?.on("data", (data) => {
                this.output += data
            })
        }
        process.on("message", (answer: { id: number; value?: unknown; error?: string }) => {
            this.#waiting.get(answer.id)?.(answer)
            this.#waiting.delete(answer.id)
        })
        process.on("exit", () => {
            for (const answer of this.#waiting.values()) answer({ error: `The application has ended:\n${this.output}` })
            this.#waiting.clear()
        })
    }

    static async start(options: ApplicationOptions) {
        const serverPort = await findFreePort()
        const userDataFolder = options.userDataFolder ?? (await mkdtemp(join(tmpdir(), "quorel-")))
        const standIns = join(options.buildFolder, "stand-in")
        const child = spawn(
            process.execPath,
            [
                "--require",
                join(standIns, "desktop/register.cjs"),
                join(options.buildFolder, "application/main.cjs"),
                `--user-data-dir=${userDataFolder}`,
                ...(options.arguments ?? []),
            ],
            {
                stdio: ["ignore", "pipe", "pipe", "ipc"],
                env: {
                    ...process.env,
                    // A test is the same with a screen and without, on any desktop.
                    DESKTOP_WITHOUT_SCREEN: "1",
                    ORIGINAL_XDG_CURRENT_DESKTOP: "",
                    DESKTOP_DRIVEN: "1",
                    ...standInEnvironment(options.buildFolder, serverPort),
                    TOVARIN_SERVER_PORT: String(serverPort),
                    ...options.environment,
                },
            },
        )
        const application = new RunningApplication(child, serverPort, userDataFolder)
        if (!options.userDataFolder) {
            void application.exitCode.then(() => rm(userDataFolder, { recursive: true, force: true, maxRetries: 5 }))
        }
        return application
    }

    get processId() {
        return this.process.pid as number
    }

    order<Name extends Order>(order: Name, ...args: Parameters<DriverOrders[Name]>): Promise<Answer<Name>> {
        return new Promise((resolve, reject) => {
            const id = ++this.#lastOrder
            this.#waiting.set(id, ({ value, error }) => {
                if (error === undefined) resolve(value as Answer<Name>)
                else reject(new Error(error))
            })
            if (this.process.connected) this.process.send({ id, order, args })
            else this.#waiting.get(id)?.({ error: `The application has ended:\n${this.output}` })
        })
    }

    /** The window that shows an address beginning like this, as soon as there is one. */
    async window(address: string) {
        return until(`a window at ${address}`, async () => {
            const windows = await this.order("windows")
            return windows.find((window) => window.url.startsWith(address))
        })
    }

    /** The main window: the client anywhere but on its crash page. */
    async mainWindow() {
        return until("the main window", async () => {
            const windows = await this.order("windows")
            return windows.find(({ url }) => url.startsWith("app://-") && !url.startsWith("app://-/splashscreen"))
        })
    }

    /** What an expression gives in a window's page. One that makes room for another meanwhile leaves the answer to it. */
    async look(window: number, expression: string): Promise<unknown> {
        try {
            return await this.order("run", window, expression)
        } catch (error) {
            if (!String(error).includes("Inspected target navigated")) throw error
            return this.look(window, expression)
        }
    }

    /** Whether a window's page shows this text. There is no document yet while the first one loads. */
    async shows(window: number, text: string) {
        return String(await this.look(window, "document.body?.innerText")).includes(text)
    }

    /** Asks the server stand-in's control address, or any other of its addresses. */
    async server(method: string, path: string, body?: unknown) {
        const response = await fetch(`http://127.0.0.1:${this.serverPort}${path}`, {
            method,
            headers: {
                // The server ends a connection that rests, perhaps while a busy machine sends the next request over it.
                Connection: "close",
                ...(body !== undefined && { "Content-Type": "application/json" }),
            },
            body: body === undefined ? undefined : JSON.stringify(body),
        })
        return response.json()
    }

    async stop() {
        if (this.process.connected) void this.order("quit").catch(() => {})
        const timer = setTimeout(() => this.process.kill("SIGKILL"), 10_000)
        await this.exitCode
        clearTimeout(timer)
    }
}

/** Ends only what hangs: on a busy machine everything takes many times as long. */
const PATIENCE = 60_000

export async function until<Value>(what: string, look: () => Promise<Value | undefined | false>) {
    const end = Date.now() + PATIENCE
    for (;;) {
        const value = await look()
        if (value) return value
        if (Date.now() > end) throw new Error(`Waited ${PATIENCE} ms for ${what}`)
        await new Promise((resolve) => setTimeout(resolve, 25))
    }
}

/** Below the ports that the system hands out by itself: it could give this one away before it is used. */
export async function findFreePort(): Promise<number> {
    const port = 20_000 + Math.floor(Math.random() * 12_000)
    const server = createServer().listen(port, "127.0.0.1")
    try {
        await once(server, "listening")
    } catch {
        return findFreePort()
    }
    server.close()
    await once(server, "close")
    return port
}
