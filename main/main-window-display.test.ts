import { EventEmitter } from "node:events"
import { app, type BrowserWindow, type Dock, type Rectangle, session } from "electron"
import { beforeEach, expect, onTestFinished, test, vi } from "vitest"
import { sendToPage } from "./ipc-channels"
import {
    handleActivation,
    handleSecondLaunch,
    hideMainWindow,
    recordMaximized,
    saveMainWindowState,
    showMainWindow,
    startInBackground,
    toggleMainWindow,
} from "./main-window-display"
import { state } from "./process-state"
import { isIconInTray } from "./tray-host"

const workArea = { x: 0, y: 0, width: 1600, height: 900 }
vi.mock("electron", () => ({
    app: { isReady: () => true, relaunch: vi.fn(), dock: { isVisible: vi.fn(), show: vi.fn(), hide: vi.fn() } },
    screen: { getAllDisplays: () => [{ workArea }], getPrimaryDisplay: () => ({ workArea }) },
    session: { defaultSession: { flushStorageData: vi.fn() } },
}))

vi.mock("./ipc-channels", () => ({ sendToPage: vi.fn() }))
vi.mock("./tray-host", () => ({ isIconInTray: vi.fn(() => true) }))
vi.mock("./settings-file", async (actual) => ({ ...(await actual<object>()), saveQuorelSettings() {} }))

const inView = { x: 100, y: 100, width: 800, height: 600 }

/** The members of `BrowserWindow` that the tested functions use. */
class FakeWindow extends EventEmitter {
    constructor(
        public bounds: Rectangle,
        public visible = false,
        public maximized = false,
    ) {
        super()
    }
    getNormalBounds = () => this.bounds
    setBounds = (bounds: Rectangle) => {
        this.bounds = bounds
    }
    isVisible = () => this.visible
    minimized = false
    fullScreen = false
    isMaximized = () => this.maximized && !this.minimized && !this.fullScreen
    isMinimized = () => this.minimized
    isFullScreen = () => this.fullScreen
    setFullScreen = (fullScreen: boolean) => {
        this.fullScreen = fullScreen
    }
    restore = () => {
        this.minimized = false
    }
    minimize = () => {
        this.minimized = true
    }
    hide = () => {
        this.visible = false
    }
    maximize = () => {
        this.maximized = true
    }
    unmaximize = () => {
        this.maximized = false
    }
    show = () => {
        this.visible = true
    }
    showInactive = this.show
    focus() {}
}

function show(window: FakeWindow) {
    state.mainWindow = window as unknown as BrowserWindow
    showMainWindow()
    return window
}

beforeEach(() => {
    vi.clearAllMocks()
    Object.assign(state.quorelSettings, { windowMaximized: false, windowBounds: null })
    state.shouldMaximizeMainWindow = false
    state.isShutdown = false
})

test("maximizes a hidden window if it was maximized before, but doesn't change a visible one", () => {
    expect(show(new FakeWindow(inView)).maximized).toBe(false)
    state.quorelSettings.windowMaximized = true
    expect(show(new FakeWindow(inView)).maximized).toBe(true)
    expect(show(new FakeWindow(inView, true)).maximized).toBe(false)
})

test("moves a window to the remaining display and maximizes it if the window's own display is gone", () => {
    const window = show(new FakeWindow({ ...inView, x: 4000 }, false, true))
    expect(window).toMatchObject({ bounds: { x: 400, y: 150, width: 800, height: 600 }, maximized: true })
})

test("doesn't show the window during the shutdown", () => {
    state.isShutdown = true
    expect(show(new FakeWindow(inView)).visible).toBe(false)
})

test("maximizes a window once if its saved position was off screen", () => {
    state.shouldMaximizeMainWindow = true
    expect(show(new FakeWindow(inView)).maximized).toBe(true)
    expect(show(new FakeWindow(inView)).maximized).toBe(false)
})

test("doesn't save the state of a window that was never shown, but writes the page's storage to disk", () => {
    state.quorelSettings.windowMaximized = true
    const window = new FakeWindow(inView)
    state.mainWindow = window as unknown as BrowserWindow
    saveMainWindowState()
    expect(state.quorelSettings.windowMaximized).toBe(true)
    expect(session.defaultSession.flushStorageData).toHaveBeenCalledOnce()

    window.show()
    saveMainWindowState()
    expect(state.quorelSettings).toMatchObject({ windowBounds: inView, windowMaximized: false })
})

test.each(["minimized", "fullScreen"] as const)("saves a maximized window as maximized even while it's %s", (way) => {
    const window = show(new FakeWindow(inView))
    window.maximize()
    recordMaximized(window as unknown as BrowserWindow)
    window[way] = true
    recordMaximized(window as unknown as BrowserWindow)
    saveMainWindowState()
    expect(state.quorelSettings.windowMaximized).toBe(true)
})

test("doesn't maximize a full-screen window when it's shown again", () => {
    state.quorelSettings.windowMaximized = true
    const window = new FakeWindow(inView)
    window.fullScreen = true
    expect(show(window).maximized).toBe(false)
})

test("on macOS, a window leaves full screen before it's hidden", () => {
    const platform = vi.spyOn(process, "platform", "get").mockReturnValue("darwin")
    onTestFinished(() => platform.mockRestore())
    const window = show(new FakeWindow(inView))
    window.fullScreen = true
    hideMainWindow()
    expect(window).toMatchObject({ visible: true, fullScreen: false })
    window.emit("leave-full-screen")
    expect(window.visible).toBe(false)
})

test("notifies the page when the window is hidden to the tray, and saves the window's position", () => {
    const window = show(new FakeWindow(inView))
    hideMainWindow()
    expect(state.quorelSettings.windowBounds).toEqual(inView)
    expect(vi.mocked(sendToPage).mock.calls).toEqual([[window, "window:hidden"]])
})

test("without a tray, minimizes the window instead of hiding it, even after a start in the background", () => {
    vi.mocked(isIconInTray).mockReturnValue(false)
    onTestFinished(() => void vi.mocked(isIconInTray).mockReturnValue(true))
    const window = show(new FakeWindow(inView))
    hideMainWindow()
    expect(window).toMatchObject({ visible: true, minimized: true })

    state.quorelSettings.windowMaximized = true
    const started = new FakeWindow(inView)
    state.mainWindow = started as unknown as BrowserWindow
    startInBackground()
    expect(started).toMatchObject({ visible: true, minimized: true })
    started.restore()
    expect(started.isMaximized()).toBe(true)
})

test.each([
    ["hidden", true],
    ["visible", false],
    ["minimized", false],
])("on macOS, starting in the background with a %s window hides the Dock icon: %s", (display, isIconHidden) => {
    const window = Object.assign(new FakeWindow(inView), { [display]: true })
    state.mainWindow = window as unknown as BrowserWindow
    startInBackground()
    expect(app.dock?.hide).toHaveBeenCalledTimes(isIconHidden ? 1 : 0)
})

test("the tray icon hides a visible window and shows a minimized one", () => {
    state.serverStarted = true
    // Simulate Linux, where minimized windows count as visible.
    const window = show(new FakeWindow(inView))
    window.minimized = true
    toggleMainWindow()
    expect(window).toMatchObject({ visible: true, minimized: false })
    toggleMainWindow()
    expect(window.visible).toBe(false)
    toggleMainWindow()
    expect(window.visible).toBe(true)
})

test("on macOS, a second launch shows the hidden window, and a click on the Dock icon does nothing", () => {
    const window = new FakeWindow(inView)
    Object.assign(state, { mainWindow: window, serverStarted: true })
    const dockIcon = vi.mocked(app.dock as Dock)
    dockIcon.isVisible.mockReturnValue(true)
    handleActivation()
    expect(window.visible).toBe(false)
    dockIcon.isVisible.mockReturnValue(false)
    handleActivation()
    expect(window.visible).toBe(true)
    expect(dockIcon.show).toHaveBeenCalled()
})

test("a second launch shows the window, and during the shutdown it restarts the application", () => {
    const window = new FakeWindow(inView)
    Object.assign(state, { mainWindow: window, serverStarted: true })
    handleSecondLaunch()
    expect(window.visible).toBe(true)
    window.minimize()
    handleSecondLaunch()
    expect(window.minimized).toBe(false)
    expect(app.relaunch).not.toHaveBeenCalled()

    window.hide()
    state.isShutdown = true
    handleSecondLaunch()
    expect(window.visible).toBe(false)
    expect(app.relaunch).toHaveBeenCalledOnce()
})
