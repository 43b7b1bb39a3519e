import { appendFileSync, mkdirSync, writeFileSync } from "node:fs"
import { dirname, join } from "node:path"
import { app, dialog } from "electron"
import type { QuorelSettings } from "../../src/channels"
import { createScopedLogger } from "../log"
import { cleanupAndExit } from "../shutdown"

export interface MpvCoreSettingsAccess {
    get(): QuorelSettings
    /** Saves the setting that enables the logs of the player's package. */
    updateLogging(enabled: boolean): void
}

const log = createScopedLogger("MpvCore")

/** Environment variables that control the logs of the player's package. */
const VARIABLES = [
    "MPV_VORTA_DEBUG_VIDEO",
    "MPV_VORTA_DEBUG_NATIVE",
    "MPV_VORTA_MPV_LOG_FILE",
    "MPV_VORTA_NATIVE_LOG_FILE",
] as const

/**
 * True if the application was started with one of these variables, unless its value is "0". Logs are then always
 * written, regardless of the setting.
 */
const isLoggingForced = VARIABLES.some((name) => process.env[name] && process.env[name] !== "0")

function defaultLogPath(name: string) {
    const path = join(app.getPath("userData"), name)
    return process.platform === "win32" ? path.replaceAll("\\", "/") : path
}

export const getPlayerLogPaths = () => ({
    mpvLogFile: process.env.MPV_VORTA_MPV_LOG_FILE || defaultLogPath("mpv-vorta-libmpv.log"),
    nativeLogFile: process.env.MPV_VORTA_NATIVE_LOG_FILE || defaultLogPath("mpv-vorta-native.log"),
})

/**
 * Enables the logs of the player's package and clears them, unless logging is disabled. Must run at startup, before the
 * package loads.
 */
export function prepareMpvCore(mpvCoreSettings: MpvCoreSettingsAccess) {
    if (!isLoggingForced && !mpvCoreSettings.get().mpvVortaLogging) return
    for (const path of new Set(Object.values(setVariables()))) {
        try {
            mkdirSync(dirname(path), { recursive: true })
            writeFileSync(path, "")
        } catch (error) {
            log.error(`Failed to reset log file ${path}:`, error)
        }
    }
}

/**
 * Enables or disables the logs of the player's package. Returns whether they are enabled afterwards. Environment
 * variables can prevent disabling them.
 */
export function setMpvCoreLoggingEnabled(enabled: boolean, mpvCoreSettings: MpvCoreSettingsAccess): boolean {
    if (mpvCoreSettings.get().mpvVortaLogging !== enabled) {
        mpvCoreSettings.updateLogging(enabled)
        // On Windows, the player's package may not notice changes to environment variables until the application
        // restarts.
        if (process.platform === "win32") void offerRestart()
    }
    if (!enabled && !isLoggingForced) {
        for (const name of VARIABLES) delete process.env[name]
        log.info("Logging disabled")
        return false
    }
    for (const path of Object.values(setVariables())) {
        mkdirSync(dirname(path), { recursive: true })
        appendFileSync(path, "")
    }
    return true
}

function setVariables() {
    const paths = getPlayerLogPaths()
    process.env.MPV_VORTA_DEBUG_VIDEO ||= "1"
    process.env.MPV_VORTA_DEBUG_NATIVE ||= "1"
    process.env.MPV_VORTA_MPV_LOG_FILE = paths.mpvLogFile
    process.env.MPV_VORTA_NATIVE_LOG_FILE = paths.nativeLogFile
    log.info("Logging enabled:", JSON.stringify({ forced: isLoggingForced, ...paths }))
    return paths
}

async function offerRestart() {
    const { response } = await dialog.showMessageBox({
        type: "question",
        title: "Restart Required",
        message: "A restart is required for MpvCore logging changes to take effect. Would you like to restart now?",
        buttons: ["Restart Now", "Later"],
        defaultId: 0,
        cancelId: 1,
    })
    if (response !== 0) return
    app.relaunch()
    // Use the regular shutdown, because otherwise the server would keep running and block its port.
    cleanupAndExit()
}
