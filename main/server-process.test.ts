import { EventEmitter } from "node:events"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { hideMainWindow, showMainWindow, startInBackground } from "./main-window-display"
import { state } from "./process-state"
import { isDesktopServerReachable } from "./server-address"
import { launchTovarinServer, restartTovarinServer } from "./server-process"
import { QUOREL_SETTINGS_DEFAULTS } from "./settings-file"
import { exitAfterServerFailure } from "./shutdown"

class FakeServer extends EventEmitter {
    pid = 1
    killed = false
    exitCode: number | null = null
    signalCode: string | null = null
    stdout = new EventEmitter()
    stderr = new EventEmitter()
    signals: string[] = []
    constructor(private readonly obeys = ["SIGTERM", "SIGKILL"]) {
        super()
    }
    kill(signal = "SIGTERM") {
        this.killed = true
        this.signals.push(signal)
        if (this.obeys.includes(signal)) queueMicrotask(() => this.end(null, signal))
        return true
    }
    end(code: number | null, signal: string | null = null) {
        this.exitCode = code
        this.signalCode = signal
        this.emit("exit", code, signal)
    }
}

const { servers, coming } = vi.hoisted(() => ({ servers: [] as unknown[], coming: [] as unknown[] }))

vi.mock("node:child_process", () => ({
    spawn: () => {
        const server = coming.shift() ?? new FakeServer()
        servers.push(server)
        return server
    },
}))
vi.mock("electron", () => ({ app: { isPackaged: false, getAppPath: () => "/application" } }))
vi.mock("./server-executable", () => ({ getServerExecutable: () => process.execPath, getServerArguments: () => [] }))
vi.mock("./server-address", () => ({ isDesktopServerReachable: vi.fn() }))
vi.mock("./main-window-display", () => ({
    showMainWindow: vi.fn(),
    hideMainWindow: vi.fn(),
    startInBackground: vi.fn(),
}))
vi.mock("./shutdown", () => ({ exitAfterServerFailure: vi.fn() }))

const serverAnswers = (answers: boolean) => vi.mocked(isDesktopServerReachable).mockResolvedValue(answers)
const lastServer = () => servers.at(-1) as FakeServer

/** Starts a server and waits until its startup is complete. */
async function startServer(server = new FakeServer()) {
    coming.push(server)
    serverAnswers(true)
    const launch = launchTovarinServer(false)
    await vi.advanceTimersByTimeAsync(3000)
    await launch
    vi.mocked(showMainWindow).mockClear()
    return server
}

beforeEach(() => {
    vi.useFakeTimers()
    servers.length = 0
    Object.assign(state, {
        serverStarted: false,
        isShutdown: false,
        isInstallingUpdate: false,
        mainWindowStartupReady: true,
        serverProcess: undefined,
        splashScreen: undefined,
        quorelSettings: { ...QUOREL_SETTINGS_DEFAULTS },
    })
})

afterEach(async () => {
    serverAnswers(true)
    await vi.advanceTimersByTimeAsync(10_000)
    vi.useRealTimers()
    vi.clearAllMocks()
})

test("the startup isn't complete until the page has reported its first frame, even if the server is ready", async () => {
    state.mainWindowStartupReady = false
    serverAnswers(false)
    const launched = vi.fn()
    const splashScreen = { close: vi.fn() }
    Object.assign(state, { splashScreen })
    void launchTovarinServer(false).then(launched)
    lastServer().stdout.emit("data", "\u001B[32mClient connected\u001B[0m")
    serverAnswers(true)
    await vi.advanceTimersByTimeAsync(5000)
    expect(state.serverStarted).toBe(false)

    state.mainWindowStartupReady = true
    await vi.advanceTimersByTimeAsync(500)
    expect(state.serverStarted).toBe(true)
    await vi.advanceTimersByTimeAsync(1999)
    expect(launched).not.toHaveBeenCalled()
    expect(splashScreen.close).not.toHaveBeenCalled()
    await vi.advanceTimersByTimeAsync(1)
    expect(launched).toHaveBeenCalled()
    expect(splashScreen.close).toHaveBeenCalledOnce()
    expect(showMainWindow).not.toHaveBeenCalled()
    await vi.advanceTimersByTimeAsync(1000)
    expect(showMainWindow).toHaveBeenCalledOnce()
})

test("the window isn't shown after the startup if the user has chosen to start in the background", async () => {
    state.quorelSettings.openInBackground = true
    serverAnswers(true)
    void launchTovarinServer(false)
    await vi.advanceTimersByTimeAsync(3000)
    expect(showMainWindow).not.toHaveBeenCalled()
    expect(startInBackground).toHaveBeenCalledOnce()
})

test("the first startup also completes when the server logs that the page has connected, even if status requests fail", async () => {
    serverAnswers(false)
    void launchTovarinServer(false)
    lastServer().stdout.emit("data", "Client connected")
    expect(state.serverStarted).toBe(true)
})

test("the application exits if the server exits during its startup", async () => {
    serverAnswers(false)
    const launch = launchTovarinServer(false)
    lastServer().end(1)
    await expect(launch).rejects.toThrow("Server process exited prematurely with code 1 before starting.")
    expect(hideMainWindow).toHaveBeenCalled()
    expect(exitAfterServerFailure).toHaveBeenCalledWith("Tovarin server process terminated with status: 1")
})

test("the startup fails if the system can't execute the server", async () => {
    serverAnswers(false)
    const launch = launchTovarinServer(false)
    lastServer().emit("error", new Error("spawn EACCES"))
    await expect(launch).rejects.toThrow("spawn EACCES")
})

test("a server that exits after its startup or during the shutdown doesn't count as a failed startup", async () => {
    const server = await startServer()
    server.end(1)
    state.serverStarted = false
    void launchTovarinServer(false)
    state.isShutdown = true
    lastServer().end(0)
    expect(exitAfterServerFailure).not.toHaveBeenCalled()
})

test("ignores requests to restart the server during the first startup", async () => {
    serverAnswers(false)
    void launchTovarinServer(false)
    await restartTovarinServer()
    expect(servers).toHaveLength(1)
    expect(lastServer().signals).toEqual([])
})

test("doesn't restart a server that responds", async () => {
    const server = await startServer()
    await restartTovarinServer()
    expect(server.signals).toEqual([])
    expect(servers).toHaveLength(1)
})

test("two simultaneous restarts replace the server once, and complete when the new server responds", async () => {
    const old = await startServer()
    serverAnswers(false)
    const restarted = vi.fn()
    void Promise.all([restartTovarinServer(), restartTovarinServer()]).then(restarted)
    await vi.advanceTimersByTimeAsync(1000)
    expect(old.signals).toEqual(["SIGTERM"])
    expect(servers).toHaveLength(2)

    lastServer().stdout.emit("data", "Client connected")
    await vi.advanceTimersByTimeAsync(5000)
    expect(restarted).not.toHaveBeenCalled()
    serverAnswers(true)
    await vi.advanceTimersByTimeAsync(3500)
    expect(restarted).toHaveBeenCalled()
    expect(showMainWindow).toHaveBeenCalledOnce()
})

test("kills an old server that hasn't exited 3 seconds after the termination signal", async () => {
    const old = await startServer(new FakeServer(["SIGKILL"]))
    serverAnswers(false)
    void restartTovarinServer()
    await vi.advanceTimersByTimeAsync(2999)
    expect(old.signals).toEqual(["SIGTERM"])
    expect(servers).toHaveLength(1)
    await vi.advanceTimersByTimeAsync(1)
    expect(old.signals).toEqual(["SIGTERM", "SIGKILL"])
    expect(servers).toHaveLength(2)
})

test("doesn't wait for an old server that has already exited", async () => {
    const old = await startServer()
    old.end(1)
    serverAnswers(false)
    void restartTovarinServer()
    await vi.advanceTimersByTimeAsync(0)
    expect(old.signals).toEqual([])
    expect(servers).toHaveLength(2)
})

const ENDINGS = [
    ["the shutdown", "isShutdown"],
    ["an update", "isInstallingUpdate"],
] as const

test.each(ENDINGS)("a restart doesn't stop a server that %s is already stopping", async (_occasion, phase) => {
    const server = await startServer()
    serverAnswers(false)
    const restart = restartTovarinServer()
    state[phase] = true
    await restart
    expect(server.signals).toEqual([])
})

test.each(ENDINGS)("a restart doesn't start a new server after %s has begun", async (_occasion, phase) => {
    await startServer(new FakeServer(["SIGKILL"]))
    serverAnswers(false)
    void restartTovarinServer()
    await vi.advanceTimersByTimeAsync(1000)
    state[phase] = true
    await vi.advanceTimersByTimeAsync(5000)
    expect(servers).toHaveLength(1)
})
