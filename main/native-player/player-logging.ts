import { appendFileSync, mkdirSync, writeFileSync } from "node:fs"
import { dirname, join } from "node:path"
import { app, dialog } from "electron"
import type { QuorelSettings } from "../../src/channels"
import { createScopedLogger } from "../log"
import { cleanupAndExit } from "../shutdown"

export interface MpvCoreSettingsAccess {
    get(): QuorelSettings
    /** Stores whether the player's package writes logs. */
    updateLogging(enabled: boolean): void
}

const log = createScopedLogger("MpvCore")

/** The package reads them when it loads. */
const VARIABLES = [
    "MPV_VORTA_DEBUG_VIDEO",
    "MPV_VORTA_DEBUG_NATIVE",
    "MPV_VORTA_MPV_LOG_FILE",
    "MPV_VORTA_NATIVE_LOG_FILE",
] as const

/** Whoever has started the application wants logs, whatever the settings say. */
const isLoggingForced = VARIABLES.some((name) => process.env[name] && process.env[name] !== "0")

function defaultLogPath(name: string) {
    const path = join(app.getPath("userData"), name)
    return process.platform === "win32" ? path.replaceAll("\\", "/") : path
}

export const getPlayerLogPaths = () => ({
    mpvLogFile: process.env.MPV_VORTA_MPV_LOG_FILE || defaultLogPath("mpv-vorta-libmpv.log"),
    nativeLogFile: process.env.MPV_VORTA_NATIVE_LOG_FILE || defaultLogPath("mpv-vorta-native.log"),
})

/** At start-up, before the package loads. Its logs begin anew with the application. */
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

/** Gives whether the package writes logs from now on. */
export function setMpvCoreLoggingEnabled(enabled: boolean, mpvCoreSettings: MpvCoreSettingsAccess): boolean {
    if (mpvCoreSettings.get().mpvVortaLogging !== enabled) {
        mpvCoreSettings.updateLogging(enabled)
        // There, a library sees only the environment that the process began with.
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
    // A mere exit would leave the server behind, and it would hold the port.
    cleanupAndExit()
}
