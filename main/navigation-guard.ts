import { shell, type WebContents } from "electron"
import { getDestination } from "./client-address"
import { createScopedLogger, formatError } from "./log"

const log = createScopedLogger("Window")

/**
 * Prevents a window with a preload script from leaving the client, because every page in its main frame can use the
 * script's API.
 */
export function guardNavigation(page: WebContents) {
    page.setWindowOpenHandler(({ url }) => {
        const destination = getDestination(url)
        if (destination === "own window") {
            return { action: "allow", overrideBrowserWindowOptions: { webPreferences: { preload: undefined } } }
        }
        if (destination === "client") {
            page.loadURL(url).catch((error) => log.warn("Failed to route internal window URL", formatError(error)))
        } else {
            openExternally(url)
        }
        return { action: "deny" }
    })
    page.on("will-navigate", (event) => {
        if (getDestination(event.url) === "client") return
        event.preventDefault()
        openExternally(event.url)
    })
}

export function openExternally(url: string) {
    if (getDestination(url) !== "system") {
        log.warn("Refused to open", url)
        return
    }
    shell.openExternal(url).catch((error) => log.warn("Failed to open in the system", url, formatError(error)))
}
