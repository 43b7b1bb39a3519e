import { app, BrowserWindow } from "electron"
import { showCrashScreen } from "./crash-window"
import { createScopedLogger, formatError } from "./log"
import { hideWindow, saveMainWindowState } from "./main-window-display"
import { disposeMpvCore } from "./native-player/player-package"
import { state } from "./process-state"
import { stopServer } from "./stop-server"

const log = createScopedLogger("App")

const EXIT_DELAY = 500
const FAILURE_DISPLAY = 10_000
/**
 * Time in ms to wait until the crash page has loaded. Without a limit, a page that never loads would keep the
 * application open.
 */
const LONGEST_LOADING = 30_000

/** Shuts down the application. Calls during the shutdown have no effect. */
export function cleanupAndExit() {
    if (state.isShutdown) return
    state.isShutdown = true
    log.info("Shutdown started")
    for (const step of [saveMainWindowState, hideWindows, disposeMpvCore, endCasting]) {
        try {
            step()
        } catch (error) {
            log.error("A step of the shutdown failed", formatError(error))
        }
    }
    const serverEnd = stopServer("shutdown")
    setTimeout(() => serverEnd.then(() => app.exit(0)), EXIT_DELAY)
}

/** Hides all windows immediately, because the server may take up to a minute to exit. */
function hideWindows() {
    for (const window of BrowserWindow.getAllWindows()) hideWindow(window)
}

function endCasting() {
    state.castSender?.destroy()
    state.castSender = undefined
}

/** Shows why the server failed, gives the user time to read the reason, and exits the application. */
export async function exitAfterServerFailure(reason: string) {
    const sentence = reason.endsWith(".") ? reason : `${reason}.`
    const whenSent = showCrashScreen(`${sentence} Closing in 10 seconds.`)
    await Promise.race([whenSent, new Promise((resolve) => setTimeout(resolve, LONGEST_LOADING))])
    setTimeout(async () => {
        log.error("Exiting because server startup failed")
        await stopServer("shutdown")
        app.exit(1)
    }, FAILURE_DISPLAY)
}
