import { type ChildProcess, spawn } from "node:child_process"
import { once } from "node:events"
import { mkdtemp, rm } from "node:fs/promises"
import { createServer } from "node:net"
import { tmpdir } from "node:os"
import { join } from "node:path"
import type { DriverCommands } from "../stand-in/desktop/driver-commands"
import { standInEnvironment } from "./stand-in-environment"

interface ApplicationOptions {
    buildFolder: string
    /** If omitted, a temporary folder is used and deleted when the application exits. */
    userDataFolder?: string
    environment?: Record<string, string>
    arguments?: string[]
}

type Order = keyof DriverCommands
type Answer<Name extends Order> = Awaited<ReturnType<DriverCommands[Name]>>

/** Runs the built application in the desktop stand-in, without a screen and on its own server port. */
export class RunningApplication {
    readonly startedAt = Date.now()
    readonly exitCode: Promise<number | null>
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
                    // Makes tests independent of the desktop and of whether there is a screen.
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

    execute<Name extends Order>(order: Name, ...args: Parameters<DriverCommands[Name]>): Promise<Answer<Name>> {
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

    /** Returns the window whose URL starts with `address`, as soon as there is one. */
    async window(address: string) {
        return until(`a window at ${address}`, async () => {
            const windows = await this.execute("windows")
            return windows.find((window) => window.url.startsWith(address))
        })
    }

    /** Returns the main window. Skips the crash window, whose page also belongs to the client. */
    async mainWindow() {
        return until("the main window", async () => {
            const windows = await this.execute("windows")
            return windows.find(({ url }) => url.startsWith("app://-") && !url.startsWith("app://-/splashscreen"))
        })
    }

    /**
     * Evaluates an expression in a window's page. If the page navigates during that time, evaluates the expression in
     * the new page.
     */
    async evaluate(window: number, expression: string): Promise<unknown> {
        try {
            return await this.execute("run", window, expression)
        } catch (error) {
            if (!/Inspected target navigated|Cannot find context/.test(String(error))) throw error
            return this.evaluate(window, expression)
        }
    }

    /** Whether a window's page shows this text. `document.body` is null while the first page loads. */
    async shows(window: number, text: string) {
        return String(await this.evaluate(window, "document.body?.innerText")).includes(text)
    }

    /** Sends a request to the stand-in server, either to its API or to one of the URLs that control it. */
    async server(method: string, path: string, body?: unknown) {
        const response = await fetch(`http://127.0.0.1:${this.serverPort}${path}`, {
            method,
            headers: {
                // Don't reuse connections, because the server may close an idle one just when the next request is sent.
                Connection: "close",
                ...(body !== undefined && { "Content-Type": "application/json" }),
            },
            body: body === undefined ? undefined : JSON.stringify(body),
        })
        return response.json()
    }

    async stop() {
        if (this.process.connected) void this.execute("quit").catch(() => {})
        const timer = setTimeout(() => this.process.kill("SIGKILL"), 10_000)
        await this.exitCode
        clearTimeout(timer)
    }
}

/**
 * Timeout in ms that only a hanging test should reach. It's long, because everything takes many times longer on a busy
 * machine.
 */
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

/**
 * Chooses a port below the range that the system assigns automatically. Otherwise, another program could get the port
 * first.
 */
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
