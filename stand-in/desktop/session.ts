import type { WebContents as PlatformWebContents, Session } from "electron"
import type { EngineSession } from "./engine"
import { fromPageAddress } from "./scheme"
import type { WebContents } from "./web-contents"

type CheckHandler = Parameters<Session["setPermissionCheckHandler"]>[0]
type RequestHandler = Parameters<Session["setPermissionRequestHandler"]>[0]
type Permission = Parameters<NonNullable<CheckHandler>>[1]

let checkHandler: CheckHandler = null
let requestHandler: RequestHandler = null

export const session = {
    defaultSession: {
        setPermissionCheckHandler(handler) {
            checkHandler = handler
        },
        setPermissionRequestHandler(handler) {
            requestHandler = handler
        },
        flushStorageData() {},
    } satisfies Partial<Session>,
}

/** Maps Chromium's names of permissions to the names that the application's permission handlers receive. */
const FEATURES: Record<string, Permission> = {
    camera: "media",
    "clipboard-read": "clipboard-read",
    "clipboard-write": "clipboard-sanitized-write",
    geolocation: "geolocation",
    "local-fonts": "local-fonts",
    microphone: "media",
}

/** Sets a page's permissions before it loads, because Chromium can't call the handlers while the page is running. */
export async function applyPermissions(engine: EngineSession, page: WebContents, url: string) {
    const granted = await getGrantedFeatures(page, url)
    const { origin } = new URL(url)
    const settle = (name: string) => {
        const setting = granted.includes(name) ? "granted" : "denied"
        return engine.send("Browser.setPermission", { permission: { name }, setting, origin })
    }
    await Promise.all(Object.keys(FEATURES).map(settle))
}

export async function getGrantedFeatures(page: WebContents, url: string) {
    const granted: string[] = []
    for (const [name, permission] of Object.entries(FEATURES)) {
        if (await isGranted(page as object as PlatformWebContents, permission, fromPageAddress(url))) granted.push(name)
    }
    return granted
}

/** False if the application's check handler and request handler both refuse the permission. */
async function isGranted(page: PlatformWebContents, permission: Permission, requestingUrl: string) {
    const details = { isMainFrame: true, requestingUrl }
    if (!checkHandler || checkHandler(page, permission, new URL(requestingUrl).origin, details)) return true
    return new Promise<boolean>((decide) => {
        if (requestHandler) requestHandler(page, permission, decide, details)
        else decide(true)
    })
}
