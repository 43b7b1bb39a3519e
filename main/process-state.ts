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
    /** Held here, or the garbage collector takes the icon away. */
    tray?: Tray
    serverProcess?: ChildProcess
    castSender?: CastSender
    isShutdown: boolean
    /** The server's first start-up has completed. Stays true. */
    serverStarted: boolean
    /** The page of the current main window has reported its first frame. */
    mainWindowStartupReady: boolean
    /** A player has put the main window in full screen, not the user. */
    isFullScreenForPlayer: boolean
    /** The saved placement was of no use: the window is maximised when it is next shown. */
    shouldMaximizeMainWindow: boolean
    /** An update waits to be installed. Stays true. */
    updateDownloaded: boolean
    /** The server is being stopped for an update, or the application is about to quit for it. */
    isInstallingUpdate: boolean
    quorelSettings: QuorelSettings
}

/** What the modules of the main process share. A window that is present is alive. */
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

/** Keeps a new window in the state for as long as it lives. */
export function holdWindow(name: keyof Windows, window: BrowserWindow) {
    state[name] = window
    window.once("closed", () => {
        if (state[name] === window) state[name] = undefined
    })
}

export function updateQuorelSettings(changes: Partial<QuorelSettings>) {
    state.quorelSettings = { ...state.quorelSettings, ...changes }
    saveQuorelSettings(state.quorelSettings)
}
