import { existsSync, readFileSync, writeFileSync } from "node:fs"
import { join } from "node:path"
import { app } from "electron"
import type { QuorelSettings } from "../src/channels"
import { mainLog } from "./log"
import { renameWithRetry } from "./rename-with-retry"

export const QUOREL_SETTINGS_DEFAULTS: Readonly<QuorelSettings> = {
    minimizeToTray: true,
    openInBackground: false,
    openAtLaunch: false,
    updateChannel: "github",
    windowBounds: null,
    windowMaximized: true,
    mpvVortaLogging: false,
}

const settingsPath = () => join(app.getPath("userData"), "quorel-settings.json")

/** Returns the stored settings, with defaults for missing ones. Settings that this version doesn't know are kept. */
export function loadQuorelSettings(): QuorelSettings {
    try {
        const path = settingsPath()
        const stored = existsSync(path) ? JSON.parse(readFileSync(path, "utf8")) : {}
        return { ...QUOREL_SETTINGS_DEFAULTS, ...stored }
    } catch (error) {
        mainLog.error("[Quorel] Failed to load settings:", error)
        return { ...QUOREL_SETTINGS_DEFAULTS }
    }
}

export function saveQuorelSettings(settings: QuorelSettings) {
    try {
        const path = settingsPath()
        const draft = `${path}.new`
        // Write to another file first, so that the stored settings stay valid if the process ends while writing.
        writeFileSync(draft, JSON.stringify(settings, null, 2), { flush: true })
        renameWithRetry(draft, path)
    } catch (error) {
        mainLog.error("[Quorel] Failed to save settings:", error)
    }
}
