/*
 * Brings up the application in a fixed order: settings, native player, update feed, handlers,
 * windows, tray and finally the server. The settings go into the shared `state`, where later steps
 * such as the splash screen read them. A failing player ends the startup with an error box, a
 * failing update feed is just logged, and a failing server leads to the crash screen and a delayed
 * exit.
 */
import { existsSync, readdirSync } from "node:fs"
import { join } from "node:path"
import { app, dialog } from "electron"
import { setupAppProtocol } from "./content-protocol"
import { createCrashScreen } from "./crash-window"
import { startLocalServer } from "./embed-server"
import { registerIpcHandlers } from "./ipc-handlers"
import { createScopedLogger, formatError, logStartupEvent, messageOf } from "./log"
import { applyLoginItem } from "./login-item"
import { createMainWindow } from "./main-window"
import { registerMpvCoreIpc } from "./native-player/player-channels"
import { type MpvCoreSettingsAccess, prepareMpvCore } from "./native-player/player-logging"
import { initializeMpvCore } from "./native-player/player-package"
import { guardPermissions } from "./permission-guard"
import { state, updateQuorelSettings } from "./process-state"
import { isDevelopment, RUN_MODE_VARIABLE, resourcesFolder } from "./run-mode"
import { launchTovarinServer } from "./server-process"
import { loadQuorelSettings } from "./settings-file"
import { cleanupAndExit, exitAfterServerFailure } from "./shutdown"
import { createSplashScreen } from "./splash-window"
import { createTray } from "./tray"
import { checkForUpdatesAndNotify, followUpdateFeed } from "./updater"

const appLog = createScopedLogger("App")
const startupLog = createScopedLogger("Startup")
const settingsLog = createScopedLogger("Settings")

/**
 * `get` looks up the settings on each call, so this object can exist before `startUp` replaces
 * `state.quorelSettings` with the loaded ones.
 */
const mpvCoreSettings: MpvCoreSettingsAccess = {
    get: () => state.quorelSettings,
    updateLogging: (mpvVortaLogging) => updateQuorelSettings({ mpvVortaLogging }),
}

/** Starts the application once Electron is ready. */
export async function startUp() {
    logStartupEvent("App ready")
    state.quorelSettings = loadQuorelSettings()
    prepareMpvCore(mpvCoreSettings)
    try {
        await initializeMpvCore()
    } catch (error) {
        appLog.error("Failed to initialize MpvCore", formatError(error))
        dialog.showErrorBox("Tovarin Quorel could not start MpvCore", messageOf(error))
        // The "before-quit" listener isn't registered yet, so this quits directly, without
        // `cleanupAndExit`. No window or server has been started at this point.
        app.quit()
        return
    }
    // Changes the loaded settings without writing the file. It must happen before the splash
    // screen is created, because that stays hidden when starting in the background.
    if (isDevelopment()) state.quorelSettings.openInBackground = false
    settingsLog.info("Loaded", state.quorelSettings)
    // Awaited so that the feed is settled before `launchServer` checks for updates. An error is
    // caught here, because the application can run without updates.
    await followUpdateFeed().catch((error) => startupLog.error("Updates are not available", messageOf(error)))
    applyLoginItem()
    logEnvironmentInfo()

    // Handlers, protocol and permission guard come before the windows, because a page may need
    // them as soon as it loads.
    registerMpvCoreIpc(mpvCoreSettings)
    registerIpcHandlers()
    setupAppProtocol()
    guardPermissions()
    // Not awaited, so the windows don't have to wait for this server.
    void startLocalServer()
    createMainWindow()
    createSplashScreen()
    // Created in advance, so that the window already exists if the server launch fails.
    createCrashScreen()
    createTray()

    // Add this listener before starting the server, so that quitting during the server's startup also stops the server.
    app.on("before-quit", (event) => {
        appLog.info("before-quit")
        // Don't quit yet, because `cleanupAndExit` exits the application after the server has stopped. On macOS,
        // preventing the event would cancel a logout.
        if (process.platform !== "darwin") event.preventDefault()
        // Further quit requests also get here, but return at the `isShutdown` check. The final
        // `app.exit` doesn't emit "before-quit", so it isn't held up by this listener.
        cleanupAndExit()
    })
    // Electron no longer quits by itself once this event has a listener, so other platforms need
    // the explicit call. On macOS, applications usually stay open without windows.
    app.on("window-all-closed", () => {
        if (process.platform !== "darwin") app.quit()
    })
    await launchServer()
}

async function launchServer() {
    logStartupEvent("Attempting to launch server")
    try {
        await launchTovarinServer(false)
        logStartupEvent("Server launched successfully")
        // Reached only after a successful launch, so a failed one doesn't check for updates while
        // the application is about to exit.
        void checkForUpdatesAndNotify()
    } catch (error) {
        startupLog.error("Server launch failed", formatError(error))
        state.splashScreen?.close()
        // The text includes the error's name, as in "The server failed to start: Error: Server
        // binary not found". `exitAfterServerFailure` adds the missing full stop. It isn't
        // awaited, so `startUp` finishes while the crash screen is still displayed.
        void exitAfterServerFailure(`The server failed to start: ${error}`)
    }
}

function logEnvironmentInfo() {
    logStartupEvent("Run mode", process.env[RUN_MODE_VARIABLE] ?? "not set")
    logStartupEvent("Platform", process.platform)
    logStartupEvent("Architecture", process.arch)
    logStartupEvent("Node version", process.versions.node)
    logStartupEvent("Electron version", process.versions.electron)
    logStartupEvent("App path", app.getAppPath())
    logStartupEvent("Dir name", __dirname)
    logStartupEvent("User data path", app.getPath("userData"))
    logStartupEvent("Executable path", process.execPath)
    logStartupEvent("Resources path", resourcesFolder())

    const binaries = join(resourcesFolder(), "binaries")
    // `readdirSync` throws if the folder can't be read or isn't a folder. Logging must not stop
    // the startup, so the error ends here.
    try {
        if (existsSync(binaries)) {
            logStartupEvent("Binaries directory contents", JSON.stringify(readdirSync(binaries)))
        } else {
            startupLog.warn("Binaries directory not found", binaries)
        }
    } catch (error) {
        startupLog.error("Failed to read resources directory", formatError(error))
    }
    const client = join(app.getAppPath(), "web-quorel")
    if (!existsSync(client)) startupLog.warn("web-quorel directory not found", client)
}
