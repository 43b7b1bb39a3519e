import { join } from "node:path"
import { app, BrowserWindow, type BrowserWindowConstructorOptions, type RenderProcessGoneDetails } from "electron"
import { clientAddress } from "./client-address"
import { showCrashScreen } from "./crash-window"
import { showEditableContextMenu } from "./edit-menu"
import { sendToPage } from "./ipc-channels"
import { loadPage } from "./load-page"
import { createScopedLogger, logStartupEvent } from "./log"
import { hideMainWindow, recordMaximized, saveMainWindowState } from "./main-window-display"
import { getNativePlayerBridge } from "./native-player/player-package"
import { guardNavigation } from "./navigation-guard"
import { state, storeWindow } from "./process-state"
import { isDevelopment } from "./run-mode"
import { cleanupAndExit } from "./shutdown"
import { guardWebviews } from "./webview-guard"
import { windowIcon } from "./window-icon"
import { getSafeMainWindowPlacement } from "./window-placement"

const log = createScopedLogger("Window")

const TITLE_BAR_STYLES: Partial<Record<NodeJS.Platform, "hidden" | "hiddenInset">> = {
    darwin: "hiddenInset",
    win32: "hidden",
}

/** Creates the main window, which is hidden at first. */
export function createMainWindow() {
    logStartupEvent("Creating main window")
    const { bounds, forceMaximize } = getSafeMainWindowPlacement(state.quorelSettings.windowBounds)
    state.mainWindowStartupReady = false
    state.shouldMaximizeMainWindow = forceMaximize

    const window = new BrowserWindow({ ...bounds, ...getWindowOptions() })
    if (process.platform !== "darwin") window.setMenuBarVisibility(false)
    storeWindow("mainWindow", window)

    forwardWindowEvents(window)
    window.on("maximize", () => recordMaximized(window))
    window.on("unmaximize", () => recordMaximized(window))
    window.on("leave-full-screen", () => {
        // On Linux, minimizing a full-screen window may also emit this event.
        if (!window.isMinimized()) state.isFullScreenForPlayer = false
    })
    const page = window.webContents
    page.on("did-navigate", () => {
        // Leave the full screen that a player requested, because the player was closed together with the previous page.
        if (state.isFullScreenForPlayer) window.setFullScreen(false)
    })
    page.on("context-menu", (event, params) => {
        if (!params.isEditable) return
        event.preventDefault()
        showEditableContextMenu(page, params)
    })
    page.on("render-process-gone", (_event, details) => reportLostPage(details))
    guardWebviews(page)
    guardNavigation(page)
    window.on("close", (event) => {
        if (state.isShutdown) return
        if (!state.quorelSettings.minimizeToTray) return cleanupAndExit()
        event.preventDefault()
        hideMainWindow()
    })
    // Save the state here, because the application receives no quit event when Windows shuts down or logs the user out.
    window.on("session-end", saveMainWindowState)

    const address = clientAddress()
    if (isDevelopment()) logStartupEvent("Loading from dev server", address)
    else logStartupEvent("Loading production build with custom protocol")
    void loadPage(window, address)
}

function getWindowOptions(): BrowserWindowConstructorOptions {
    return {
        show: false,
        backgroundColor: "#111111",
        ...windowIcon(),
        acceptFirstMouse: false,
        titleBarStyle: TITLE_BAR_STYLES[process.platform] ?? "default",
        webPreferences: {
            preload: join(app.getAppPath(), "bridge.cjs"),
            additionalArguments: [`--native-player-bridge=${getNativePlayerBridge()}`],
            nodeIntegration: false,
            contextIsolation: true,
            // In a sandbox, the preload script couldn't load the native player's bridge from its package.
            sandbox: false,
            webSecurity: true,
            allowRunningInsecureContent: true,
            enableBlinkFeatures: "FontAccess, AudioVideoTracks",
            backgroundThrottling: false,
            webviewTag: true,
        },
    }
}

function forwardWindowEvents(window: BrowserWindow) {
    window.on("minimize", () => sendToPage(window, "window:minimized"))
    window.on("hide", () => {
        // macOS also emits this event when other windows cover this one.
        if (!window.isVisible()) sendToPage(window, "window:hidden")
    })
    const tellShown = () => sendToPage(window, "window:shown")
    window.on("show", tellShown)
    window.on("restore", tellShown)
    // Also listen to "focus", because a window that was minimized while maximized may return without a "restore" event.
    window.on("focus", tellShown)
    window.on("maximize", () => sendToPage(window, "window:maximized"))
    window.on("unmaximize", () => sendToPage(window, "window:unmaximized"))
    window.on("enter-full-screen", () => sendToPage(window, "window:fullscreen", true))
    window.on("leave-full-screen", () => sendToPage(window, "window:fullscreen", false))
}

function reportLostPage(details: RenderProcessGoneDetails) {
    log.error("Renderer process gone", details)
    // Leave full screen, because the player that may have requested it is gone.
    state.mainWindow?.setFullScreen(false)
    const exitCode = details.exitCode === undefined ? "" : `, exit code ${details.exitCode}`
    void showCrashScreen(
        `The desktop window stopped unexpectedly (${details.reason || "unknown reason"}${exitCode}). The background server may still be running.`,
        { isRendererCrash: true },
    )
}
