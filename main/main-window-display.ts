import { app, type BrowserWindow, session } from "electron"
import { tellPage } from "./ipc-channels"
import { state, updateQuorelSettings } from "./process-state"
import { isIconInTray } from "./tray-host"
import { getSafeMainWindowPlacement } from "./window-placement"

/** Not during the shutdown, which a start-up or a click on the tray's icon may still reach. */
export function showMainWindow() {
    const window = state.mainWindow
    if (!window || state.isShutdown) return
    arrange(window)
    window.show()
    window.focus()
    void app.dock?.show()
}

/** The place and size in which the window is to be seen next. */
function arrange(window: BrowserWindow) {
    const wasMoved = moveIntoView(window)
    const forceMaximize = wasMoved || state.shouldMaximizeMainWindow
    state.shouldMaximizeMainWindow = false
    const wasMaximized = !window.isVisible() && !window.isFullScreen() && state.quorelSettings.windowMaximized

    if (window.isMinimized()) window.restore()
    if ((forceMaximize || wasMaximized) && !window.isMaximized()) window.maximize()
}

/** The display on which the window was may be gone. */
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
    // On macOS, a window that others cover may go without an event.
    tellPage(window, "window:hidden")
    app.dock?.hide()
}

export function hideWindow(window: BrowserWindow) {
    if (process.platform === "darwin" && window.isFullScreen()) {
        // There, a window that is hidden in full screen leaves a black screen behind.
        window.once("leave-full-screen", () => window.hide())
        window.setFullScreen(false)
    } else {
        window.hide()
    }
}

/** For a start in the background. A window that the user has opened meanwhile stays. */
export function leaveMainWindowHidden() {
    const window = state.mainWindow
    if (!window || state.isShutdown || window.isVisible() || window.isMinimized()) return
    if (isIconInTray()) return app.dock?.hide()
    arrange(window)
    window.showInactive()
    window.minimize()
}

/** The user has started the application once more. */
export function answerSecondLaunch() {
    // This one is about to end, and the new one has gone already.
    if (state.isShutdown) return app.relaunch()
    const window = state.mainWindow
    if (!state.serverStarted || !window) return
    if (window.isMinimized()) window.restore()
    if (!window.isVisible()) showMainWindow()
    window.focus()
}

/**
 * On macOS, starting the application once more only activates it, as a click on its icon in the Dock does. While there
 * is no icon, nobody can have clicked on it.
 */
export function answerActivation() {
    if (!app.dock?.isVisible()) answerSecondLaunch()
}

export function toggleMainWindow() {
    if (!state.serverStarted || !state.mainWindow) return
    if (isInSight(state.mainWindow)) hideMainWindow()
    else showMainWindow()
}

/** On Linux a minimised window counts as visible. */
const isInSight = (window: BrowserWindow) => window.isVisible() && !window.isMinimized()

/** Minimised or in full screen, a window says that it isn't maximised, whatever it was before. */
export function noteMaximized(window: BrowserWindow) {
    if (!isInSight(window) || window.isFullScreen()) return
    state.quorelSettings = { ...state.quorelSettings, windowMaximized: window.isMaximized() }
}

export function saveMainWindowState() {
    const window = state.mainWindow
    if (!window) return
    // What the page keeps is written late, and a shutdown of Windows doesn't wait for it.
    session.defaultSession.flushStorageData()
    // A window that was never shown is not maximised yet, and a hidden one was saved when it went.
    if (!window.isVisible() && !window.isMinimized()) return
    noteMaximized(window)
    const { x, y, width, height } = window.getNormalBounds()
    updateQuorelSettings({ windowBounds: { x, y, width, height } })
}
