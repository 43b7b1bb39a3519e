import { join } from "node:path"
import { pathToFileURL } from "node:url"
import { app, BrowserWindow } from "electron"
import { loadPage } from "./load-page"
import { logStartupEvent } from "./log"
import { state, storeWindow } from "./process-state"
import { windowIcon } from "./window-icon"

/**
 * Time in ms after which the window appears even if its page isn't rendered, so that the user sees that the application
 * is starting.
 */
const LATEST_SHOW = 500

export function createSplashScreen() {
    logStartupEvent("Creating splash screen")
    const window = new BrowserWindow({
        width: 800,
        height: 600,
        frame: false,
        resizable: false,
        show: false,
        backgroundColor: "#070707",
        ...windowIcon(),
        webPreferences: { nodeIntegration: false, contextIsolation: true, sandbox: true },
    })
    storeWindow("splashScreen", window)

    const show = () => {
        if (!state.quorelSettings.openInBackground && !window.isDestroyed() && !window.isVisible()) window.show()
    }
    window.once("ready-to-show", show)
    setTimeout(show, LATEST_SHOW)

    logStartupEvent("Loading splash screen")
    void loadPage(window, pathToFileURL(join(app.getAppPath(), "src/splash/index.html")).href)
}
