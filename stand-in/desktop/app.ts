import { spawn } from "node:child_process"
import { EventEmitter } from "node:events"
import { readFileSync } from "node:fs"
import { dirname, join, resolve } from "node:path"
import { BrowserWindow, windowEvents } from "./browser-window"
import { CancelableEvent } from "./cancelable-event"
import type { Engine } from "./engine"
import { startPages } from "./engine-pages"
import { serveSchemes } from "./scheme"
import { acquireInstanceLock } from "./single-instance"
import { getUserFolder } from "./user-folders"

class App extends EventEmitter {
    readonly isPackaged = false
    readonly dock = undefined
    readonly #switches: string[] = []
    readonly #ready = new Promise<void>((resolve) => this.once("ready", resolve))
    #engine: Engine | undefined
    #name: string | undefined
    #isQuitting = false
    #hasEnded = false

    constructor() {
        super()
        windowEvents.on("close-refused", () => {
            this.#isQuitting = false
        })
        windowEvents.on("all-closed", () => {
            if (this.#hasEnded) return
            if (this.#isQuitting) this.#finishQuitting()
            else if (!this.emit("window-all-closed")) this.quit()
        })
    }

    /** Starts Chromium and emits "ready", unless the application quits first. */
    async start() {
        if (this.#hasEnded) return
        const port = await serveSchemes(Number(process.env.DESKTOP_PAGE_PORT ?? 0))
        const hostRules = [`MAP *.localhost:80 127.0.0.1:${port}`]
        const serverPort = process.env.TOVARIN_SERVER_PORT
        if (serverPort) hostRules.push(`MAP 127.0.0.1:43211 127.0.0.1:${serverPort}`)
        this.#engine = await startPages(join(this.getPath("userData"), "engine"), [
            ...this.#switches,
            `--host-resolver-rules=${hostRules.join(",")}`,
        ])
        void this.#engine.ended.then(() => this.quit())
        if (this.#hasEnded) return
        this.emit("ready", {}, {})
    }

    readonly commandLine = {
        appendSwitch: (name: string, value?: string) => {
            this.#switches.push(value ? `--${name}=${value}` : `--${name}`)
        },
    }

    isReady() {
        return this.#engine !== undefined
    }

    whenReady() {
        return this.#ready
    }

    getAppPath() {
        return dirname(resolve(process.argv[1] ?? "."))
    }

    getPath(folder: Parameters<typeof getUserFolder>[0]) {
        return getUserFolder(folder, this.getName())
    }

    getName(): string {
        this.#name ??= JSON.parse(readFileSync(join(this.getAppPath(), "package.json"), "utf8")).productName as string
        return this.#name
    }

    setLoginItemSettings() {}

    requestSingleInstanceLock() {
        const launch = { argv: process.argv, workingDirectory: process.cwd() }
        return acquireInstanceLock(this.getPath("userData"), launch, ({ argv, workingDirectory }) => {
            void this.#ready.then(() => this.emit("second-instance", {}, argv, workingDirectory))
        })
    }

    /** Runs the same command again when this process exits. */
    relaunch() {
        const command = [...process.execArgv, ...process.argv.slice(1)]
        process.once("exit", () => spawn(process.execPath, command, { stdio: "inherit", detached: true }).unref())
    }

    quit() {
        if (this.#hasEnded || this.#isQuitting) return
        const event = new CancelableEvent()
        this.#isQuitting = true
        this.emit("before-quit", event)
        if (event.defaultPrevented) this.#isQuitting = false
        else if (BrowserWindow.getAllWindows().length === 0) this.#finishQuitting()
        else for (const window of BrowserWindow.getAllWindows()) window.close()
    }

    #finishQuitting() {
        const event = new CancelableEvent()
        this.emit("will-quit", event)
        this.#isQuitting = false
        if (!event.defaultPrevented) this.exit(0)
    }

    /** Exits the application. Unlike with `quit`, no listener can prevent this. */
    exit(code = 0) {
        if (this.#hasEnded) return
        this.#hasEnded = true
        for (const window of BrowserWindow.getAllWindows()) window.destroy()
        this.emit("quit", {}, code)
        void Promise.resolve(this.#engine?.close()).then(() => process.exit(code))
    }
}

export const app = new App()
