import type { ChildProcess } from "node:child_process"
import type { BrowserWindow, Tray } from "electron"
import type { QuorelSettings } from "../src/channels"
import type { CastSender } from "./cast/cast-sender"
import { QUOREL_SETTINGS_DEFAULTS, saveQuorelSettings } from "./settings-file"

interface Windows {
    mainWindow?: BrowserWindow
    splashScreen?: BrowserWindow
    crashScreen?: BrowserWindow
}

interface ProcessState extends Windows {
    /** Must stay referenced, because the icon disappears when this object is garbage-collected. */
    tray?: Tray
    serverProcess?: ChildProcess
    castSender?: CastSender
    isShutdown: boolean
    /** True once the first startup is complete, even if the server stops later. */
    serverStarted: boolean
    /** Whether the page in the current main window has reported its first frame. */
    mainWindowStartupReady: boolean
    /** True while the main window is in full screen because a player requested it. */
    isFullScreenForPlayer: boolean
    /**
     * True if the main window must be maximized the next time it's shown, because its saved position was off screen.
     */
    shouldMaximizeMainWindow: boolean
    updateDownloaded: boolean
    /** True while an update is being installed: the server is stopping, or the application is about to quit. */
    isInstallingUpdate: boolean
    quorelSettings: QuorelSettings
}

/** State that the main process's modules share. Windows are removed when they close. */
export const state: ProcessState = {
    isShutdown: false,
    serverStarted: false,
    mainWindowStartupReady: false,
    isFullScreenForPlayer: false,
    shouldMaximizeMainWindow: false,
    updateDownloaded: false,
    isInstallingUpdate: false,
    quorelSettings: { ...QUOREL_SETTINGS_DEFAULTS },
}

/** Stores a new window in the state until it closes. */
export function storeWindow(name: keyof Windows, window: BrowserWindow) {
    state[name] = window
    window.once("closed", () => {
        if (state[name] === window) state[name] = undefined
    })
}

export function updateQuorelSettings(changes: Partial<QuorelSettings>) {
    state.quorelSettings = { ...state.quorelSettings, ...changes }
    saveQuorelSettings(state.quorelSettings)
}
