import type { BrowserWindow, Rectangle } from "electron"
import { beforeEach, expect, test, vi } from "vitest"
import { saveMainWindowState, showMainWindow } from "./main-window-display"
import { state } from "./process-state"

const workArea = { x: 0, y: 0, width: 1600, height: 900 }
vi.mock("electron", () => ({
    app: { isReady: () => true },
    screen: { getAllDisplays: () => [{ workArea }], getPrimaryDisplay: () => ({ workArea }) },
}))

vi.mock("./settings-file", async (actual) => ({ ...(await actual<object>()), saveQuorelSettings() {} }))

const inView = { x: 100, y: 100, width: 800, height: 600 }

/** The part of a window that showing it touches. */
class FakeWindow {
    constructor(
        public bounds: Rectangle,
        public visible = false,
        public maximized = false,
    ) {}
    getNormalBounds = () => this.bounds
    setBounds = (bounds: Rectangle) => {
        this.bounds = bounds
    }
    isVisible = () => this.visible
    isMaximized = () => this.maximized
    isMinimized = () => false
    maximize = () => {
        this.maximized = true
    }
    unmaximize = () => {
        this.maximized = false
    }
    show = () => {
        this.visible = true
    }
    focus() {}
}

function show(window: FakeWindow) {
    state.mainWindow = window as unknown as BrowserWindow
    showMainWindow()
    return window
}

beforeEach(() => {
    state.quorelSettings.windowMaximized = false
    state.shouldMaximizeMainWindow = false
})

test("a hidden window comes back maximised when it was; one in view stays as the user has it", () => {
    expect(show(new FakeWindow(inView)).maximized).toBe(false)
    state.quorelSettings.windowMaximized = true
    expect(show(new FakeWindow(inView)).maximized).toBe(true)
    expect(show(new FakeWindow(inView, true)).maximized).toBe(false)
})

test("a window whose display is gone comes back maximised on the one that is left", () => {
    const window = show(new FakeWindow({ ...inView, x: 4000 }, false, true))
    expect(window).toMatchObject({ bounds: { x: 400, y: 150, width: 800, height: 600 }, maximized: true })
})

test("a window whose stored placement was of no use is maximised once", () => {
    state.shouldMaximizeMainWindow = true
    expect(show(new FakeWindow(inView)).maximized).toBe(true)
    expect(show(new FakeWindow(inView)).maximized).toBe(false)
})

test("a window that was never shown leaves the stored state as it is", () => {
    state.quorelSettings.windowMaximized = true
    const window = new FakeWindow(inView)
    state.mainWindow = window as unknown as BrowserWindow
    saveMainWindowState()
    expect(state.quorelSettings.windowMaximized).toBe(true)

    window.show()
    saveMainWindowState()
    expect(state.quorelSettings).toMatchObject({ windowBounds: inView, windowMaximized: false })
})
