import { app } from "electron"
import { state } from "./process-state"
import { isDevelopment } from "./run-mode"

/**
 * Opens the application at login, or not, as the settings say. Linux has no such list, and an application that isn't
 * packaged would enter the desktop runtime alone.
 */
export function applyLoginItem() {
    if (!app.isPackaged || isDevelopment() || process.platform === "linux") return
    app.setLoginItemSettings({ openAtLogin: state.quorelSettings.openAtLaunch })
}
