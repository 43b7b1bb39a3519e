import { app, type BrowserWindow, session } from "electron"
import { sendToPage } from "./ipc-channels"
import { state, updateQuorelSettings } from "./process-state"
import { isIconInTray } from "./tray-host"
import { getSafeMainWindowPlacement } from "./window-placement"

/** Does nothing during the shutdown, when a timer or a click on the tray icon may still call this function. */
export function showMainWindow() {
    const window = state.mainWindow
    if (!window || state.isShutdown) return
    arrange(window)
    window.show()
    window.focus()
    void app.dock?.show()
}

/** Prepares the window for being shown: moves it into view, and restores or maximizes it if needed. */
function arrange(window: BrowserWindow) {
    const wasMoved = moveIntoView(window)
    const forceMaximize = wasMoved || state.shouldMaximizeMainWindow
    state.shouldMaximizeMainWindow = false
    const wasMaximized = !window.isVisible() && !window.isFullScreen() && state.quorelSettings.windowMaximized

    if (window.isMinimized()) window.restore()
    if ((forceMaximize || wasMaximized) && !window.isMaximized()) window.maximize()
}

/** Moves the window to the primary display if too little of the window is visible. Returns whether it was moved. */
function moveIntoView(window: BrowserWindow) {
    const { bounds, forceMaximize } = getSafeMainWindowPlacement(window.getNormalBounds())
    if (!forceMaximize) return false
    if (window.isMaximized()) window.unmaximize()
    window.setBounds(bounds)
    return true
}

export function hideMainWindow() {
    const window = state.mainWindow
    if (!window) return
    saveMainWindowState()
    if (!isIconInTray()) return window.minimize()
    hideWindow(window)
    // On macOS, hiding a window that other windows cover may not emit an event, so notify the page here.
    sendToPage(window, "window:hidden")
    app.dock?.hide()
}

export function hideWindow(window: BrowserWindow) {
    if (process.platform === "darwin" && window.isFullScreen()) {
        // On macOS, hiding a full-screen window would leave a black screen.
        window.once("leave-full-screen", () => window.hide())
        window.setFullScreen(false)
    } else {
        window.hide()
    }
}

/**
 * Keeps the main window hidden after a start in the background, or minimizes the window if there is no tray. Does
 * nothing if the window is already visible or minimized.
 */
export function startInBackground() {
    const window = state.mainWindow
    if (!window || state.isShutdown || window.isVisible() || window.isMinimized()) return
    if (isIconInTray()) return app.dock?.hide()
    arrange(window)
    window.showInactive()
    window.minimize()
}

export function handleSecondLaunch() {
    // The second instance exits because this one is still running, so launch the application again after the shutdown.
    if (state.isShutdown) return app.relaunch()
    const window = state.mainWindow
    if (!state.serverStarted || !window) return
    if (window.isMinimized()) window.restore()
    if (!window.isVisible()) showMainWindow()
    window.focus()
}

/**
 * Handles the "activate" event of macOS, which is emitted both for a second launch and for a click on the Dock icon.
 * While the icon is hidden, only a second launch can cause the event.
 */
export function handleActivation() {
    if (!app.dock?.isVisible()) handleSecondLaunch()
}

export function toggleMainWindow() {
    if (!state.serverStarted || !state.mainWindow) return
    if (isInSight(state.mainWindow)) hideMainWindow()
    else showMainWindow()
}

/** Checks both states, because minimized windows count as visible on Linux. */
const isInSight = (window: BrowserWindow) => window.isVisible() && !window.isMinimized()

/**
 * Records whether a visible window is maximized. Skips minimized and full-screen windows, because `isMaximized` is
 * false for them even if they were maximized before.
 */
export function recordMaximized(window: BrowserWindow) {
    if (!isInSight(window) || window.isFullScreen()) return
    state.quorelSettings = { ...state.quorelSettings, windowMaximized: window.isMaximized() }
}

export function saveMainWindowState() {
    const window = state.mainWindow
    if (!window) return
    // Write the page's storage to disk now. Chromium would do this later, but Windows may end the application first
    // when the system shuts down.
    session.defaultSession.flushStorageData()
    // `hideMainWindow` has already saved the state of a hidden window. A window that was never shown has none to save.
    if (!window.isVisible() && !window.isMinimized()) return
    recordMaximized(window)
    const { x, y, width, height } = window.getNormalBounds()
    updateQuorelSettings({ windowBounds: { x, y, width, height } })
}
