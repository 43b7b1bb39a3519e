import { once } from "node:events"
import { app, type BrowserWindow, ipcMain, Menu } from "electron"
import { beforeEach, expect, test, vi } from "vitest"
import { registerIpcHandlers } from "./ipc-handlers"
import { createMainWindow } from "./main-window"
import { showMainWindow } from "./main-window-display"
import { state } from "./process-state"
import { cleanupAndExit } from "./shutdown"

vi.mock("./shutdown", () => ({ cleanupAndExit: vi.fn() }))
vi.mock("./settings-file", async (actual) => ({ ...(await actual<object>()), saveQuorelSettings() {} }))
vi.mock("./native-player/player-package", () => ({ getNativePlayerBridge: () => "bridge.cjs" }))

registerIpcHandlers()
const savedBounds = { x: 100, y: 50, width: 1000, height: 700 }
let window: BrowserWindow

beforeEach(() => {
    vi.restoreAllMocks()
    vi.spyOn(app, "isReady").mockReturnValue(true)
    vi.spyOn(app, "exit").mockReturnValue()
    state.isShutdown = false
    state.quorelSettings = {
        ...state.quorelSettings,
        windowBounds: savedBounds,
        windowMaximized: false,
        minimizeToTray: true,
    }
    createMainWindow()
    window = state.mainWindow as BrowserWindow
})

test("opens at its saved position, or maximized if that is outside all displays", () => {
    expect(window.isVisible()).toBe(false)
    showMainWindow()
    expect(window.getNormalBounds()).toEqual(savedBounds)
    expect(window.isMaximized()).toBe(false)

    state.quorelSettings.windowBounds = { ...savedBounds, x: 10_000 }
    createMainWindow()
    showMainWindow()
    expect(state.mainWindow?.isMaximized()).toBe(true)
})

test("reports to the page how the window is displayed", async () => {
    const send = vi.spyOn(window.webContents, "send")
    const messagesAfter = async (change: () => void) => {
        send.mockClear()
        change()
        await new Promise(setImmediate)
        return send.mock.calls
    }
    expect(await messagesAfter(() => window.showInactive())).toEqual([["window:shown"]])
    expect(await messagesAfter(() => window.focus())).toEqual([["window:shown"]])
    expect(await messagesAfter(() => window.maximize())).toEqual([["window:maximized"]])
    expect(await messagesAfter(() => window.unmaximize())).toEqual([["window:unmaximized"]])
    expect(await messagesAfter(() => window.setFullScreen(true))).toEqual([["window:fullscreen", true]])
    expect(await messagesAfter(() => window.setFullScreen(false))).toEqual([["window:fullscreen", false]])
    expect(await messagesAfter(() => window.minimize())).toEqual([["window:minimized"]])
    expect(await messagesAfter(() => window.restore())).toEqual([["window:shown"]])
    // macOS also emits "hide" when other windows cover this one.
    expect(await messagesAfter(() => window.emit("hide"))).toEqual([])
    expect(await messagesAfter(() => window.hide())).toEqual([["window:hidden"]])
})

test("the maximize button and a player's full-screen button also restore the window", () => {
    const send = (channel: string, ...args: unknown[]) => {
        ipcMain.emit(channel, { sender: window.webContents }, ...args)
        return { maximized: window.isMaximized(), fullScreen: window.isFullScreen() }
    }
    expect(send("window:toggleMaximize")).toEqual({ maximized: true, fullScreen: false })
    expect(send("window:toggleMaximize")).toEqual({ maximized: false, fullScreen: false })
    expect(send("window:setFullscreen", true)).toEqual({ maximized: false, fullScreen: true })
    expect(send("window:setFullscreen", false)).toEqual({ maximized: false, fullScreen: false })

    // The page's player is gone after a reload.
    send("window:setFullscreen", true)
    window.webContents.emit("did-navigate")
    expect(window.isFullScreen()).toBe(false)
})

test("closing the window hides it, or quits the application if the user has disabled the tray", async () => {
    window.show()
    window.close()
    await new Promise(setImmediate)
    expect(state.mainWindow?.isVisible()).toBe(false)
    expect(cleanupAndExit).not.toHaveBeenCalled()

    state.quorelSettings.minimizeToTray = false
    window.close()
    expect(cleanupAndExit).toHaveBeenCalledOnce()
    await once(window, "closed")
    expect(state.mainWindow).toBeUndefined()
})

test.each([
    ["text is selected", { canCut: true, canCopy: true, canSelectAll: true }, ["cut", "copy", "selectAll"]],
    ["there is only text to paste", { canPaste: true }, ["paste"]],
    ["a change can be undone", { canUndo: true }, ["undo"]],
    ["a change can be redone", { canRedo: true }, ["redo"]],
])("the context menu of a text field contains the possible commands if %s", (_situation, editFlags, commands) => {
    const popup = vi.spyOn(Menu.prototype, "popup")
    const openMenu = (isEditable: boolean) =>
        window.webContents.emit("context-menu", { preventDefault() {} }, { isEditable, editFlags })
    openMenu(false)
    expect(popup).not.toHaveBeenCalled()
    openMenu(true)
    const { items } = popup.mock.contexts[0] as Menu
    expect(items.filter(({ enabled }) => enabled).map(({ role }) => role)).toEqual(commands)
})
