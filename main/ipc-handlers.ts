import { app, BrowserWindow, clipboard, type WebContents } from "electron"
import type { DesktopChannels } from "../src/channels"
import { allowDisplaySleep, preventDisplaySleep } from "./display-sleep"
import { getLocalServerPort } from "./embed-server"
import { type Answers, answer, type Listeners, listen } from "./ipc-channels"
import { createScopedLogger, formatError, logStartupEvent } from "./log"
import { applyLoginItem } from "./login-item"
import { createMainWindow } from "./main-window"
import { hideMainWindow, showMainWindow } from "./main-window-display"
import { state, updateQuorelSettings } from "./process-state"
import { restartTovarinServer } from "./server-process"
import { cleanupAndExit } from "./shutdown"
import { checkForUpdates, installUpdate } from "./updater"
import { allowWebviewOrigin } from "./webview-guard"

const ipcLog = createScopedLogger("IPC")
const serverLog = createScopedLogger("Server")
const settingsLog = createScopedLogger("Settings")

type DesktopAnswers = Answers<keyof DesktopChannels>

export function registerIpcHandlers() {
    listen({ ...windowListeners, ...serverListeners, ...applicationListeners })
    answer<keyof DesktopChannels>({
        ...windowAnswers,
        ...serverAnswers,
        ...applicationAnswers,
        ...settingsAnswers,
        ...powerAnswers,
    })
    if (__CAST_ENABLED__) void import("./cast/cast-handlers").then((cast) => cast.registerCastHandlers())
}

/**
 * Returns the window whose page has sent a message. This isn't always the main window, because the crash window also
 * has a title bar.
 */
const windowOf = (page: WebContents) => BrowserWindow.fromWebContents(page)

const windowListeners = {
    "window:minimize": (page) => windowOf(page)?.minimize(),
    "window:maximize": () => state.mainWindow?.maximize(),
    "window:close": (page) => windowOf(page)?.close(),
    "window:toggleMaximize": () => {
        if (state.mainWindow?.isMaximized()) state.mainWindow.unmaximize()
        else state.mainWindow?.maximize()
    },
    "window:setFullscreen": (_page, fullscreen) => {
        state.isFullScreenForPlayer = fullscreen
        state.mainWindow?.setFullScreen(fullscreen)
    },
    "window:hide": hideMainWindow,
    "window:show": showMainWindow,
    // Does nothing, because Electron can't change the title bar style of an existing window.
    "window:setTitleBarStyle": () => {},
    "macos-activation-policy-accessory": () => {
        ipcLog.info("macos-activation-policy-accessory")
        if (process.platform !== "darwin" || !state.mainWindow) return
        app.dock?.hide()
        state.mainWindow.show()
        state.mainWindow.setFullScreen(true)
        // macOS takes the focus from the window while the Dock icon disappears, so focus the window again afterwards.
        setTimeout(() => state.mainWindow?.focus(), 150)
    },
    "macos-activation-policy-regular": () => {
        ipcLog.info("macos-activation-policy-regular")
        void app.dock?.show()
    },
} satisfies Partial<Listeners>

const ask = (question: (window: BrowserWindow) => boolean) => () =>
    state.mainWindow ? question(state.mainWindow) : false

const windowAnswers = {
    "window:getCurrentWindow": () => state.mainWindow?.id,
    "window:isMainWindow": (page) => page === state.mainWindow?.webContents,
    "window:isMaximized": ask((window) => window.isMaximized()),
    "window:isMinimizable": ask((window) => window.isMinimizable()),
    "window:isMaximizable": ask((window) => window.isMaximizable()),
    "window:isClosable": ask((window) => window.isClosable()),
    "window:isFullscreen": (page) => windowOf(page)?.isFullScreen() ?? false,
    "window:isVisible": ask((window) => window.isVisible()),
} satisfies Partial<DesktopAnswers>

const serverListeners = {
    "startup:renderer-ready": (page) => {
        if (page !== state.mainWindow?.webContents || state.mainWindowStartupReady) return
        state.mainWindowStartupReady = true
        logStartupEvent("RENDERER READY", "main window committed first frame")
    },
    "restart-server": (page) => {
        ipcLog.info("restart-server")
        // Ignore requests from the crash window, whose page has the same API.
        if (page !== state.mainWindow?.webContents) return
        restartTovarinServer().catch((error) => serverLog.error("Restart failed", formatError(error)))
    },
    "kill-server": () => {
        ipcLog.info("kill-server")
        if (!state.serverProcess) return
        serverLog.info("Stopping process by IPC request")
        state.serverProcess.kill()
    },
} satisfies Partial<Listeners>

const serverAnswers = {
    "kill-server": () => {
        if (!state.serverProcess) return false
        serverLog.info("Stopping process before update")
        state.serverProcess.kill()
        return true
    },
} satisfies Partial<DesktopAnswers>

const applicationListeners = {
    "quit-app": () => {
        ipcLog.info("quit-app")
        cleanupAndExit()
    },
    "restart-app": () => {
        ipcLog.info("restart-app")
        state.crashScreen?.hide()
        if (!state.mainWindow) return createMainWindow()
        state.mainWindow.webContents.reload()
        state.mainWindow.show()
    },
} satisfies Partial<Listeners>

const applicationAnswers = {
    "clipboard:writeText": async (_page, text) => {
        if (!text) return false
        await clipboard.writeText(text)
        return true
    },
    "check-for-updates": checkForUpdates,
    "install-update": installUpdate,
    "get-local-server-port": getLocalServerPort,
    "get-skip-times-address": () => process.env.QUOREL_SKIP_TIMES_URL || "https://api.aniskip.com",
    "quorel:allowWebviewOrigin": (_page, url) => allowWebviewOrigin(url),
} satisfies Partial<DesktopAnswers>

const settingsAnswers = {
    "quorel:getSettings": () => state.quorelSettings,
    "quorel:setSettings": (_page, changes) => {
        // Keep the values that the main process writes itself, because the page's copy may be outdated.
        const { windowBounds, windowMaximized, mpvVortaLogging } = state.quorelSettings
        updateQuorelSettings({ ...changes, windowBounds, windowMaximized, mpvVortaLogging })
        settingsLog.info("Updated", state.quorelSettings)
        applyLoginItem()
        return state.quorelSettings
    },
} satisfies Partial<DesktopAnswers>

const powerAnswers = {
    "power-save-blocker:start": preventDisplaySleep,
    "power-save-blocker:stop": allowDisplaySleep,
} satisfies Partial<DesktopAnswers>
