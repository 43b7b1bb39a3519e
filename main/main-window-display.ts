import { app, type BrowserWindow, session } from "electron"
import { sendToPage } from "./ipc-channels"
import { state, updateQuorelSettings } from "./process-state"
import { isIconInTray } from "./tray-host"
import { getSafeMainWindowPlacement } from "./window-placement"

/** Does nothing during the shutdown, when the startup or a click on the tray icon may still call this function. */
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

/** Moves the window to the primary display if its own display is gone. Returns whether the window was moved. */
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
    // On macOS, hiding a window that others cover may not emit an event, so notify the page here.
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
 * Keeps the main window hidden after a start in the background, or minimizes it if there is no tray. Does nothing if
 * the user has already opened the window.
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
    // This instance is exiting, and the second one has already exited, so launch the application again afterwards.
    if (state.isShutdown) return app.relaunch()
    const window = state.mainWindow
    if (!state.serverStarted || !window) return
    if (window.isMinimized()) window.restore()
    if (!window.isVisible()) showMainWindow()
    window.focus()
}

/**
 * Handles the "activate" event of macOS, which is emitted both for a second launch and for a click on the Dock icon. If
 * the icon is hidden, it must be a second launch.
 */
export function handleActivation() {
    if (!app.dock?.isVisible()) handleSecondLaunch()
}

export function toggleMainWindow() {
    if (!state.serverStarted || !state.mainWindow) return
    if (isInSight(state.mainWindow)) hideMainWindow()
    else showMainWindow()
}

/** On Linux, minimized windows count as visible. */
const isInSight = (window: BrowserWindow) => window.isVisible() && !window.isMinimized()

/**
 * Records whether the window is maximized. Skips minimized and full-screen windows, because they never report that they
 * are maximized.
 */
export function recordMaximized(window: BrowserWindow) {
    if (!isInSight(window) || window.isFullScreen()) return
    state.quorelSettings = { ...state.quorelSettings, windowMaximized: window.isMaximized() }
}

export function saveMainWindowState() {
    const window = state.mainWindow
    if (!window) return
    // Write the page's storage to disk now. Chromium delays this, and Windows doesn't wait for it when it shuts down.
    session.defaultSession.flushStorageData()
    // A window that was never shown isn't maximized yet, and the state of a hidden one was saved when it was hidden.
    if (!window.isVisible() && !window.isMinimized()) return
    recordMaximized(window)
    const { x, y, width, height } = window.getNormalBounds()
    updateQuorelSettings({ windowBounds: { x, y, width, height } })
}
