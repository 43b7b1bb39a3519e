import type { WebContents } from "electron"
import { isAllowedLocalEmbedURL } from "./embed-server"
import { createScopedLogger, messageOf } from "./log"
import { openOutside } from "./navigation-guard"

const settingsLog = createScopedLogger("Settings")
const windowLog = createScopedLogger("Window")

/** The origins that the user's settings name, such as that of a torrent client's web interface. */
const allowedWebviewOrigins = new Set<string>()

export function allowWebviewOrigin(rawURL: string) {
    try {
        const { protocol, origin } = new URL(rawURL)
        // The origin of other schemes is "null", which would allow them all.
        if (protocol !== "http:" && protocol !== "https:") throw new Error(`Not a web address: ${protocol}`)
        allowedWebviewOrigins.add(origin)
        settingsLog.info("Allowed webview origin", origin)
        return true
    } catch (error) {
        settingsLog.error("Failed to allow webview origin", rawURL, messageOf(error))
        return false
    }
}

export const isAllowedWebviewSource = (source: string) =>
    isAllowedLocalEmbedURL(source) || (URL.canParse(source) && allowedWebviewOrigins.has(new URL(source).origin))

/** Lets a page embed only what is allowed, and gives it no way to the main process. */
export function guardWebviews(page: WebContents) {
    page.on("will-attach-webview", (event, preferences, { src = "" }) => {
        if (!isAllowedWebviewSource(src)) {
            windowLog.warn("Blocked unexpected webview source", src)
            event.preventDefault()
            return
        }
        preferences.preload = undefined
        Object.assign(preferences, {
            nodeIntegration: false,
            contextIsolation: true,
            sandbox: true,
            webSecurity: true,
            allowRunningInsecureContent: true,
        })
    })
    // Its own pop-ups are windows of the application. Other sites would have no address bar there, and no way back.
    page.on("did-attach-webview", (_event, guest) =>
        guest.setWindowOpenHandler(({ url }) => {
            // A proxy may have led the page itself elsewhere. Other schemes could start any program of the system.
            const isOtherSite = /^https?:/.test(url) && new URL(url).origin !== new URL(guest.getURL()).origin
            if (!isOtherSite) return { action: "allow" }
            openOutside(url)
            return { action: "deny" }
        }),
    )
}
