/*
 * Runs both exit paths of the shutdown with the real `stopServer`, against a fake server process
 * placed in the shared `state`. Electron, the crash screen, the window functions and the player's
 * disposal are mocked, so the tests can check which steps ran and in what order. Fake timers move
 * through the delays to just before and exactly onto each limit.
 */
import type { ChildProcess } from "node:child_process"
import { EventEmitter } from "node:events"
import { app } from "electron"
import { beforeEach, expect, test, vi } from "vitest"
import type { CastSender } from "./cast/cast-sender"
import { showCrashScreen } from "./crash-window"
import { hideWindow, saveMainWindowState } from "./main-window-display"
import { disposeMpvCore } from "./native-player/player-package"
import { state } from "./process-state"
import { cleanupAndExit, exitAfterServerFailure } from "./shutdown"

const window = {}
vi.mock("electron", () => ({ app: { exit: vi.fn() }, BrowserWindow: { getAllWindows: () => [window] } }))
vi.mock("./crash-window", () => ({ showCrashScreen: vi.fn() }))
vi.mock("./main-window-display", () => ({ hideWindow: vi.fn(), saveMainWindowState: vi.fn() }))
vi.mock("./native-player/player-package", () => ({ disposeMpvCore: vi.fn() }))

/** Creates a running server that exits only on this signal. */
function runServer(lastSignal: string) {
    // `kill` emits "exit" before it returns, which works because `stopServer` adds its listeners
    // before it sends the signal. `exitCode` and `signalCode` stay null, so the server still
    // counts as running afterwards, and a second `stopServer` call would show up as another
    // `kill`.
    const server = Object.assign(new EventEmitter(), {
        pid: 1,
        exitCode: null,
        signalCode: null,
        kill: vi.fn((signal: string) => signal === lastSignal && server.emit("exit")),
    })
    state.serverProcess = server as unknown as ChildProcess
    return server
}

beforeEach(() => {
    vi.useFakeTimers()
    vi.clearAllMocks()
    // The flag outlives a test, and `cleanupAndExit` returns at once while it's set.
    state.isShutdown = false
})

test("shuts down only once, stops the server even if earlier steps fail, and exits after 500 ms", async () => {
    const server = runServer("SIGTERM")
    // These are the first and third of the four steps. The cast sender is destroyed in the fourth,
    // so its call shows that the loop continues after an error.
    for (const step of [saveMainWindowState, disposeMpvCore]) {
        vi.mocked(step).mockImplementationOnce(() => {
            throw new Error("out of order")
        })
    }
    const castSender = { destroy: vi.fn() }
    state.castSender = castSender as Partial<CastSender> as CastSender
    cleanupAndExit()
    cleanupAndExit()
    expect(castSender.destroy).toHaveBeenCalledOnce()
    expect(server.kill).toHaveBeenCalledOnce()
    expect(disposeMpvCore).toHaveBeenCalledOnce()
    // The server exits immediately on SIGTERM, so only the 500 ms delay holds back the exit.
    await vi.advanceTimersByTimeAsync(499)
    expect(app.exit).not.toHaveBeenCalled()
    await vi.advanceTimersByTimeAsync(5000)
    expect(vi.mocked(app.exit).mock.calls).toEqual([[0]])
})

test("saves the window's state and then hides all windows immediately", () => {
    // This server ignores SIGTERM and no time passes, so the windows must be hidden while it's
    // still running.
    runServer("SIGKILL")
    cleanupAndExit()
    expect(hideWindow).toHaveBeenCalledOnce()
    expect(vi.mocked(saveMainWindowState).mock.invocationCallOrder[0]).toBeLessThan(
        vi.mocked(hideWindow).mock.invocationCallOrder[0] as number,
    )
})

test("waits up to a minute for the server to exit, then kills it", async () => {
    const server = runServer("SIGKILL")
    cleanupAndExit()
    // The wait for SIGTERM starts within `cleanupAndExit`, so it ends at 59,999 + 1 = 60,000 ms.
    // The 500 ms delay is long over by then, and the exit follows as soon as SIGKILL ends the
    // server.
    await vi.advanceTimersByTimeAsync(59_999)
    expect(server.kill.mock.calls).toEqual([["SIGTERM"]])
    expect(app.exit).not.toHaveBeenCalled()
    await vi.advanceTimersByTimeAsync(1)
    expect(server.kill).toHaveBeenLastCalledWith("SIGKILL")
    expect(app.exit).toHaveBeenCalledWith(0)
})

// The 10 seconds of display start when the page has loaded or after 30 seconds of loading,
// whichever comes first. The exit is therefore due at 20,000 + 10,000 ms in the first case, and at
// 30,000 + 10,000 ms in the second.
test.each([
    ["late", 20_000],
    ["never", 30_000],
])("if the server fails, exits with code 1 after a delay (crash page loads: %s)", async (when, time) => {
    const server = runServer("SIGTERM")
    let finishLoading = () => {}
    vi.mocked(showCrashScreen).mockReturnValueOnce(
        new Promise((resolve) => {
            finishLoading = resolve
        }),
    )
    void exitAfterServerFailure("No disk")
    expect(showCrashScreen).toHaveBeenCalledWith("No disk. Closing in 10 seconds.")
    await vi.advanceTimersByTimeAsync(time)
    if (when === "late") finishLoading()
    await vi.advanceTimersByTimeAsync(9999)
    expect(server.kill).not.toHaveBeenCalled()
    await vi.advanceTimersByTimeAsync(1)
    expect(server.kill).toHaveBeenCalledOnce()
    expect(app.exit).toHaveBeenCalledWith(1)
})
