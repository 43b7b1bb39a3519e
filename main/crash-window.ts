import { join } from "node:path"
import { app, BrowserWindow } from "electron"
import type { EventChannels } from "../src/channels"
import { clientAddress } from "./client-address"
import { tellPage } from "./ipc-channels"
import { loadPage } from "./load-page"
import { guardNavigation } from "./navigation-guard"
import { holdWindow, state } from "./process-state"
import { windowIcon } from "./window-icon"

let pageLoaded = Promise.resolve()

/** Stays hidden until there is something to tell. */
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
    holdWindow("crashScreen", window)
    guardNavigation(window.webContents)
    // As the page's own button does: what failed behind it can't be reached any more.
    window.on("close", () => {
        if (!state.isShutdown) app.quit()
    })
    pageLoaded = loadPage(window, `${clientAddress()}/splashscreen/crash`)
}

/** Completes when the page has got the message: the server can fail before the page is there. */
export async function showCrashScreen(...message: Parameters<EventChannels["crash"]>) {
    // The system may end the page before this process.
    if (state.isShutdown) return
    state.crashScreen?.show()
    await pageLoaded
    tellPage(state.crashScreen, "crash", ...message)
}
