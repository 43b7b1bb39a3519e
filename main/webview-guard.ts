import type { WebContents } from "electron"
import { isAllowedLocalEmbedURL } from "./embed-server"
import { createScopedLogger, messageOf } from "./log"
import { openExternally } from "./navigation-guard"

const settingsLog = createScopedLogger("Settings")
const windowLog = createScopedLogger("Window")

/** Origins that the page has requested to embed, such as that of a torrent client's web interface. */
const allowedWebviewOrigins = new Set<string>()

export function allowWebviewOrigin(rawURL: string) {
    try {
        const { protocol, origin } = new URL(rawURL)
        // URLs with most other schemes have the origin "null", so allowing one would allow them all.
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

/** Lets a page embed only allowed URLs as webviews. Webviews get no access to the main process. */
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
    // A webview's pop-ups open in windows of the application, which have no address bar and no Back button. Therefore,
    // pop-ups with other websites open in the user's browser instead.
    page.on("did-attach-webview", (_event, guest) =>
        guest.setWindowOpenHandler(({ url }) => {
            // Compare with the webview's current URL, because the webview may have been redirected. Don't pass URLs
            // with other schemes to the system, because they could start other programs.
            const isOtherSite = /^https?:/.test(url) && new URL(url).origin !== new URL(guest.getURL()).origin
            if (!isOtherSite) return { action: "allow" }
            openExternally(url)
            return { action: "deny" }
        }),
    )
}
