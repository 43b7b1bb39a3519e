import { EventEmitter } from "node:events"
import { app } from "electron"
import { beforeEach, expect, test, vi } from "vitest"
import { createCrashScreen, showCrashScreen } from "./crash-window"
import { state } from "./process-state"

const { window, loading } = vi.hoisted(() => ({
    window: { show: vi.fn(), send: vi.fn(), close: () => {} },
    loading: { finish: () => {} },
}))

vi.mock("electron", () => ({
    app: { getAppPath: () => "/application", quit: vi.fn() },
    BrowserWindow: class extends EventEmitter {
        show = window.show
        webContents = { send: window.send, setWindowOpenHandler() {}, on() {} }
        isDestroyed = () => false
        loadURL = () =>
            new Promise<void>((resolve) => {
                loading.finish = resolve
                window.close = () => void this.emit("close")
            })
    },
}))

beforeEach(() => {
    vi.clearAllMocks()
    state.isShutdown = false
    createCrashScreen()
})

test("shows the window immediately, and sends the message once the page has loaded", async () => {
    const told = showCrashScreen("No disk")
    expect(window.show).toHaveBeenCalled()
    expect(window.send).not.toHaveBeenCalled()
    loading.finish()
    await told
    expect(window.send).toHaveBeenCalledWith("crash", "No disk")
})

test("doesn't report a crash during the shutdown", async () => {
    state.isShutdown = true
    await showCrashScreen("The desktop window stopped unexpectedly")
    expect(window.show).not.toHaveBeenCalled()
})

test("closing the window quits the application unless it's already shutting down", () => {
    window.close()
    expect(app.quit).toHaveBeenCalledOnce()
    state.isShutdown = true
    window.close()
    expect(app.quit).toHaveBeenCalledOnce()
})
