import { app } from "electron"
import { state } from "./process-state"
import { isDevelopment } from "./run-mode"

/**
 * Opens the application at login, or not, as the settings say. Linux has no such list, and an application that isn't
 * packaged would enter the desktop runtime alone.
 */
export function applyLoginItem() {
    if (!app.isPackaged || isDevelopment() || process.platform === "linux") return
    const openAtLogin = state.quorelSettings.openAtLaunch
    // Set anew, an entry that the user has turned off in Windows' own settings would be on again there.
    if (openAtLogin && app.getLoginItemSettings().openAtLogin) return
    app.setLoginItemSettings({ openAtLogin })
}
