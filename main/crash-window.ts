import { join } from "node:path"
import { app, BrowserWindow } from "electron"
import type { EventChannels } from "../src/channels"
import { clientAddress } from "./client-address"
import { sendToPage } from "./ipc-channels"
import { loadPage } from "./load-page"
import { guardNavigation } from "./navigation-guard"
import { state, storeWindow } from "./process-state"
import { windowIcon } from "./window-icon"

let pageLoaded = Promise.resolve()

/** Creates the crash window, which stays hidden until `showCrashScreen` is called. */
export function createCrashScreen() {
    const window = new BrowserWindow({
        width: 800,
        height: 600,
        frame: false,
        resizable: false,
        show: false,
        ...windowIcon(),
        webPreferences: {
            preload: join(app.getAppPath(), "crash-bridge.cjs"),
            nodeIntegration: false,
            contextIsolation: true,
            sandbox: true,
        },
    })
    storeWindow("crashScreen", window)
    guardNavigation(window.webContents)
    // Quit, like the page's Close button does. Otherwise, the application would keep running without a usable window.
    window.on("close", () => {
        if (!state.isShutdown) app.quit()
    })
    pageLoaded = loadPage(window, `${clientAddress()}/splashscreen/crash`)
}

/** Shows the crash window. Sends the message to its page as soon as the page has loaded. */
export async function showCrashScreen(...message: Parameters<EventChannels["crash"]>) {
    // During the shutdown, the system may end the main window's renderer process first, which isn't a crash.
    if (state.isShutdown) return
    state.crashScreen?.show()
    await pageLoaded
    sendToPage(state.crashScreen, "crash", ...message)
}
