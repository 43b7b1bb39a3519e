import { app } from "electron"
import { state } from "./process-state"
import { isDevelopment } from "./run-mode"

/**
 * Applies the setting that opens the application at login. Doesn't work on Linux, nor in an unpackaged application,
 * where only Electron itself would open.
 */
export function applyLoginItem() {
    if (!app.isPackaged || isDevelopment() || process.platform === "linux") return
    const openAtLogin = state.quorelSettings.openAtLaunch
    // Don't set an existing entry again. On Windows, this would re-enable an entry that the user has disabled in the
    // system settings.
    if (openAtLogin && app.getLoginItemSettings().openAtLogin) return
    app.setLoginItemSettings({ openAtLogin })
}
