import { type ChildProcess, spawn } from "node:child_process"
import { chmodSync, existsSync } from "node:fs"
import { stripVTControlCharacters } from "node:util"
import { createScopedLogger, formatError, logStartupEvent } from "./log"
import { hideMainWindow, showMainWindow, startInBackground } from "./main-window-display"
import { state } from "./process-state"
import { resourcesFolder } from "./run-mode"
import { isDesktopServerReachable } from "./server-address"
import { getServerArguments, getServerExecutable } from "./server-executable"
import { exitAfterServerFailure } from "./shutdown"
import { stopServer } from "./stop-server"

const log = createScopedLogger("Server")
const windowLog = createScopedLogger("Window")

const PROBE_INTERVAL = 500
/** Time in ms from the end of the startup until the splash screen closes. */
const SPLASH_LINGER = 2000
/** Time in ms from closing the splash screen until the main window appears. */
const REVEAL_DELAY = 1000

/** Starts the server. Resolves when it has started and the splash screen has closed. */
export async function launchTovarinServer(isRestart: boolean): Promise<void> {
    if (process.argv.includes("-no-binary")) {
        log.warn("Skipping launch because -no-binary is set")
        state.serverStarted = true
        state.splashScreen?.close()
        revealMainWindow()
        return
    }
    const server = spawnServer(isRestart)
    state.serverProcess = server
    await untilStarted(server, isRestart)
    await new Promise((resolve) => setTimeout(resolve, SPLASH_LINGER))
    state.splashScreen?.close()
    setTimeout(revealMainWindow, REVEAL_DELAY)
}

function revealMainWindow() {
    if (!state.quorelSettings.openInBackground) return showMainWindow()
    startInBackground()
    windowLog.info("Opened in background")
}

function spawnServer(isRestart: boolean): ChildProcess {
    const path = getServerExecutable()
    logStartupEvent("Using binary", `${path} (${process.arch})`)
    logStartupEvent("Resources path", resourcesFolder())
    if (!existsSync(path)) {
        log.error("Server binary not found", path)
        throw new Error(`Server binary not found at ${path}`)
    }
    if (process.platform !== "win32") makeExecutable(path)

    const serverArguments = getServerArguments()
    log.info("Spawning process", { arguments: serverArguments, path, isRestart })
    try {
        return spawn(path, serverArguments, { windowsHide: true })
    } catch (error) {
        log.error("Failed to spawn process", formatError(error))
        throw error
    }
}

function makeExecutable(path: string) {
    try {
        chmodSync(path, 0o755)
    } catch (error) {
        log.error("Failed to make binary executable", formatError(error))
    }
}

/**
 * Resolves when the server is ready and the main window's page has reported its first frame. Rejects if the server
 * fails to start.
 */
function untilStarted(server: ChildProcess, isRestart: boolean): Promise<void> {
    return new Promise((resolve, reject) => {
        let isStarting = true
        let isWaitingForRenderer = false

        const probe = async () => {
            if (!server.killed && (await isDesktopServerReachable())) checkFinalizeStartup("HTTP status probe")
        }
        const probeTimer = setInterval(probe, PROBE_INTERVAL)
        void probe()

        function endStarting() {
            isStarting = false
            clearInterval(probeTimer)
        }

        function checkFinalizeStartup(source: string) {
            if (!isStarting) return
            if (state.mainWindowStartupReady) return finalizeStartup(source)
            if (!isWaitingForRenderer) logStartupEvent("WAITING FOR RENDERER", source)
            isWaitingForRenderer = true
        }

        function finalizeStartup(source: string) {
            endStarting()
            log.info("Startup finalized", { source, isRestart })
            state.serverStarted = true
            resolve()
        }

        server.stdout?.on("data", (chunk) => {
            if (!state.serverStarted && stripVTControlCharacters(String(chunk)).includes("Client connected")) {
                checkFinalizeStartup("websocket client connection")
            }
        })
        server.stderr?.on("data", (chunk) => {
            const text = String(chunk).trim()
            if (text) log.error("stderr", stripVTControlCharacters(text))
        })
        server.on("error", (error) => {
            endStarting()
            log.error("Process error event", formatError(error))
            reject(error)
        })
        // Don't wait for "close", because a program that the server has started may keep the output open.
        server.on("exit", (code, signal) => {
            const hasStarted = !isStarting
            endStarting()
            const status = code ?? signal
            log.info("Process exited", status)
            if (hasStarted || state.isShutdown) return
            log.error("Process exited before startup completed", status)
            reject(new Error(`Server process exited prematurely with code ${status} before starting.`))
            leaveWithoutServer(status)
        })
    })
}

function leaveWithoutServer(status: number | string | null) {
    state.splashScreen?.close()
    hideMainWindow()
    state.mainWindow?.destroy()
    void exitAfterServerFailure(`Tovarin server process terminated with status: ${status}`)
}

let serverRestartPromise: Promise<void> | undefined

/** Restarts the server if it doesn't respond. Concurrent calls share one restart. */
export function restartTovarinServer(): Promise<void> {
    if (serverRestartPromise) log.info("Restart already in progress; reusing existing request")
    serverRestartPromise ??= restart().finally(() => {
        serverRestartPromise = undefined
    })
    return serverRestartPromise
}

async function restart() {
    if (!state.serverStarted) {
        log.info("Restart ignored; the server is still starting")
        return
    }
    if (await isDesktopServerReachable()) {
        log.info("Restart skipped; server is already reachable")
        return
    }
    if (isStoppedElsewhere()) return
    await stopServer("restart")
    if (!isStoppedElsewhere()) await launchTovarinServer(true)
}

/**
 * True while the shutdown or an update stops the server. A restart must then neither kill the server early nor start a
 * new one.
 */
const isStoppedElsewhere = () => state.isShutdown || state.isInstallingUpdate
