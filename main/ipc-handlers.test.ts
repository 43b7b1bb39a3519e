import type { ChildProcess } from "node:child_process"
import { EventEmitter } from "node:events"
import { app, type BrowserWindow, clipboard, type LoginItemSettings, powerSaveBlocker } from "electron"
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from "vitest"
import { registerIpcHandlers } from "./ipc-handlers"
import { createMainWindow } from "./main-window"
import { state } from "./process-state"
import { restartTovarinServer } from "./server-process"
import { saveQuorelSettings } from "./settings-file"
import { cleanupAndExit } from "./shutdown"

type Handler = (event: { sender: unknown }, ...args: unknown[]) => unknown
const { listeners, handlers } = vi.hoisted(() => ({
    listeners: new Map<string, Handler>(),
    handlers: new Map<string, Handler>(),
}))

vi.mock("electron", () => ({
    ipcMain: {
        on: (channel: string, listener: Handler) => listeners.set(channel, listener),
        handle: (channel: string, handler: Handler) => handlers.set(channel, handler),
    },
    BrowserWindow: { fromWebContents: ({ window }: { window?: object }) => window ?? null },
    app: {
        isPackaged: true,
        getLoginItemSettings: vi.fn(),
        setLoginItemSettings: vi.fn(),
        dock: { hide: vi.fn(), show: vi.fn() },
    },
    clipboard: { writeText: vi.fn() },
    powerSaveBlocker: { start: vi.fn(), isStarted: (id: number) => id === 1 || id > 10, stop: vi.fn() },
}))
vi.mock("./main-window", () => ({ createMainWindow: vi.fn() }))
vi.mock("./server-process", () => ({ restartTovarinServer: vi.fn(async () => {}) }))
vi.mock("./shutdown", () => ({ cleanupAndExit: vi.fn() }))
vi.mock("./settings-file", async (actual) => ({ ...(await actual<object>()), saveQuorelSettings: vi.fn() }))

const mainPage = new EventEmitter()
const crashPage = {}
const send = (channel: string, sender: unknown, ...args: unknown[]) => listeners.get(channel)?.({ sender }, ...args)
const ask = (channel: string, ...args: unknown[]) => handlers.get(channel)?.({ sender: mainPage }, ...args)

registerIpcHandlers()
beforeEach(() => {
    vi.clearAllMocks()
    Object.assign(state, { mainWindow: { webContents: mainPage }, mainWindowStartupReady: false })
})
afterEach(() => {
    vi.useRealTimers()
    vi.restoreAllMocks()
})

test("accepts the first-frame report and restart requests only from the main window's page", () => {
    for (const channel of ["startup:renderer-ready", "restart-server"]) send(channel, crashPage)
    expect(state.mainWindowStartupReady).toBe(false)
    expect(restartTovarinServer).not.toHaveBeenCalled()

    for (const channel of ["startup:renderer-ready", "restart-server"]) send(channel, mainPage)
    expect(state.mainWindowStartupReady).toBe(true)
    expect(restartTovarinServer).toHaveBeenCalledOnce()
})

test("a title bar controls the window that contains it, and detects full screen", () => {
    const window = { minimize: vi.fn(), close: vi.fn(), isFullScreen: () => true }
    for (const channel of ["window:minimize", "window:close"]) send(channel, { window })
    expect(window.minimize).toHaveBeenCalledOnce()
    expect(window.close).toHaveBeenCalledOnce()
    expect(handlers.get("window:isFullscreen")?.({ sender: { window } })).toBe(true)
})

test("on macOS, the player's full screen hides the Dock icon until it ends", () => {
    vi.useFakeTimers()
    vi.spyOn(process, "platform", "get").mockReturnValue("darwin")
    const window = { show: vi.fn(), setFullScreen: vi.fn(), focus: vi.fn() }
    Object.assign(state, { mainWindow: window })
    send("macos-activation-policy-accessory", mainPage)
    expect(app.dock?.hide).toHaveBeenCalledOnce()
    expect(window.setFullScreen).toHaveBeenCalledExactlyOnceWith(true)
    vi.runAllTimers()
    expect(window.focus).toHaveBeenCalledOnce()
    expect(app.dock?.show).not.toHaveBeenCalled()
    send("macos-activation-policy-regular", mainPage)
    expect(app.dock?.show).toHaveBeenCalledOnce()
})

test.each(["isMaximized", "isMinimizable", "isMaximizable", "isClosable", "isVisible"])(
    "%s describes the main window",
    (name) => {
        state.mainWindow = { [name]: () => true } as Partial<BrowserWindow> as BrowserWindow
        expect(ask(`window:${name}`)).toBe(true)
    },
)

test("saves the settings that a page sends, except those that the main process writes itself", () => {
    const own = { windowBounds: { x: 1, y: 2, width: 3, height: 4 }, windowMaximized: false, mpvVortaLogging: true }
    Object.assign(state.quorelSettings, own, { minimizeToTray: false })
    const stale = { windowBounds: null, windowMaximized: true, mpvVortaLogging: false }
    const expected = { ...state.quorelSettings, updateChannel: "tovarin", openAtLaunch: true }
    expect(ask("quorel:setSettings", { ...stale, updateChannel: "tovarin", openAtLaunch: true })).toEqual(expected)
    expect(saveQuorelSettings).toHaveBeenCalledWith(expected)
    expect(ask("quorel:getSettings")).toEqual(expected)
})

test.each([
    ["adds the login item when the user enables it", true, false, [[{ openAtLogin: true }]]],
    ["doesn't add the login item again, because the user may have disabled it in the system settings", true, true, []],
    ["removes the login item when the user disables it", false, true, [[{ openAtLogin: false }]]],
])("%s", (_name, openAtLaunch, openAtLogin, changes) => {
    vi.spyOn(process, "platform", "get").mockReturnValue("win32")
    vi.mocked(app.getLoginItemSettings).mockReturnValue({ openAtLogin } as LoginItemSettings)
    ask("quorel:setSettings", { openAtLaunch })
    expect(vi.mocked(app.setLoginItemSettings).mock.calls).toEqual(changes)
})

test("responds to requests even if there is no main window or server process", () => {
    state.mainWindow = undefined
    expect(ask("window:isFullscreen")).toBe(false)
    expect(ask("window:getCurrentWindow")).toBeUndefined()
    expect(ask("kill-server")).toBe(false)
    const kill = vi.fn()
    state.serverProcess = { kill } as Partial<ChildProcess> as ChildProcess
    expect(ask("kill-server")).toBe(true)
    expect(kill).toHaveBeenCalledOnce()
})

test("the crash window's buttons reload the main window's page, or open a new window if it's gone, and quit", () => {
    const crashScreen = { hide: vi.fn() }
    const mainWindow = { webContents: { reload: vi.fn() }, show: vi.fn() }
    Object.assign(state, { crashScreen, mainWindow })
    send("restart-app", crashPage)
    for (const step of [crashScreen.hide, mainWindow.webContents.reload, mainWindow.show]) {
        expect(step).toHaveBeenCalledOnce()
    }
    expect(createMainWindow).not.toHaveBeenCalled()

    state.mainWindow = undefined
    send("restart-app", crashPage)
    expect(createMainWindow).toHaveBeenCalledOnce()

    expect(cleanupAndExit).not.toHaveBeenCalled()
    send("quit-app", crashPage)
    expect(cleanupAndExit).toHaveBeenCalledOnce()
})

test("a page can check for updates, but not install one that hasn't been downloaded", async () => {
    expect(await ask("check-for-updates")).toEqual({ updateAvailable: false, updateDownloaded: false })
    await expect(ask("install-update")).rejects.toThrow("Please wait for download to complete.")
})

test("copies only non-empty text, and rejects if copying fails", async () => {
    const answers = ["", undefined, "text"].map((text) => ask("clipboard:writeText", text))
    expect(await Promise.all(answers)).toEqual([false, false, true])
    expect(vi.mocked(clipboard.writeText).mock.calls).toEqual([["text"]])

    vi.mocked(clipboard.writeText).mockRejectedValueOnce(new Error("The clipboard is busy"))
    await expect(ask("clipboard:writeText", "text")).rejects.toThrow("The clipboard is busy")
})

test("stops only display sleep blockers that are running", () => {
    for (const id of ["1", 2, undefined, 1]) expect(ask("power-save-blocker:stop", id)).toBeUndefined()
    expect(vi.mocked(powerSaveBlocker.stop).mock.calls).toEqual([[1]])
})

test.each(["did-navigate", "render-process-gone"])("stops all display sleep blockers of a page after %s", (event) => {
    for (const id of [11, 12]) {
        vi.mocked(powerSaveBlocker.start).mockReturnValueOnce(id)
        expect(ask("power-save-blocker:start")).toBe(id)
    }
    expect(powerSaveBlocker.start).toHaveBeenCalledWith("prevent-display-sleep")
    ask("power-save-blocker:stop", 11)
    for (let time = 0; time < 2; time++) mainPage.emit(event)
    expect(vi.mocked(powerSaveBlocker.stop).mock.calls).toEqual([[11], [12]])
})

test("registers the cast handlers only in a build with casting", async () => {
    const isAnswered = () => handlers.has("cast:getDevices")
    await vi.dynamicImportSettled()
    expect(isAnswered()).toBe(false)

    vi.stubGlobal("__CAST_ENABLED__", true)
    onTestFinished(() => void vi.unstubAllGlobals())
    registerIpcHandlers()
    await vi.waitUntil(isAnswered, 60_000)
    expect(ask("cast:getDevices")).toEqual([])
    expect(ask("cast:getStatus")).toEqual({ connected: false, device: null, sessionId: null, mediaStatus: null })
    expect(ask("cast:play")).toBeUndefined()
    expect(() => ask("cast:loadMedia", {})).toThrow("Cast sender not initialized")
    expect(state.castSender).toBeUndefined()

    const sendToPage = vi.fn()
    state.mainWindow = { isDestroyed: () => false, webContents: { send: sendToPage } } as unknown as BrowserWindow
    await expect(ask("cast:connect", "attic")).rejects.toThrow("Device not found: attic")
    state.castSender?.emit("error", { type: "receiver", message: "No renderer" })
    expect(sendToPage).toHaveBeenCalledWith("cast:error", { type: "receiver", message: "No renderer" })
})
