import { app, type BrowserWindow } from "electron"
import { state, updateQuorelSettings } from "./process-state"
import { getSafeMainWindowPlacement } from "./window-placement"

export function showMainWindow() {
    const window = state.mainWindow
    if (!window) return

    const wasMoved = moveIntoView(window)
    const forceMaximize = wasMoved || state.shouldMaximizeMainWindow
    state.shouldMaximizeMainWindow = false
    // While the window is visible, the stored state is older than what the user sees.
    const wasMaximized = !window.isVisible() && state.quorelSettings.windowMaximized

    if (window.isMinimized()) window.restore()
    if ((forceMaximize || wasMaximized) && !window.isMaximized()) window.maximize()
    window.show()
    window.focus()
    void app.dock?.show()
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
    if (!state.mainWindow) return
    saveMainWindowState()
    state.mainWindow.hide()
    app.dock?.hide()
}

export function saveMainWindowState() {
    const window = state.mainWindow
    // A window that was never shown is not maximised yet, and a hidden one was saved when it went.
    if (!window || !(window.isVisible() || window.isMinimized())) return
    const { x, y, width, height } = window.getNormalBounds()
    updateQuorelSettings({ windowBounds: { x, y, width, height }, windowMaximized: window.isMaximized() })
}
