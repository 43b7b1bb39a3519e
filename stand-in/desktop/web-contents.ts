import { EventEmitter, once } from "node:events"
import type { HandlerDetails, WebPreferences, WindowOpenHandlerResponse } from "electron"
import { CancelableEvent } from "./cancelable-event"
import type { EnginePage } from "./engine-pages"
import { ipcMain } from "./ipc-main"
import type { PageMessage } from "./page/wire"
import { PageBridge } from "./page-bridge"
import { recordPage } from "./page-recording"
import { fromPageAddress, toPageAddress } from "./scheme"
import { applyPermissions, getGrantedFeatures } from "./session"

type Opened = Pick<HandlerDetails, "url">

/**
 * True for the empty page that is shown first in windows opened by the main process. Users can't navigate back to it.
 */
const isEmptyPage = (url: string) => url.startsWith("data:")

/**
 * Closes a pop-up that isn't allowed. It must be resumed first, because a paused page can't be closed. Its first
 * request is aborted, so that it doesn't load anything.
 */
async function refuse(popup: EnginePage, url: string) {
    const { session } = popup
    const request = new Promise<string>((resolve) => {
        session.once("Fetch.requestPaused", ({ requestId }) => resolve(requestId))
    })
    await session.send("Fetch.enable")
    await popup.resume()
    if (/^https?:/.test(url)) {
        await session.send("Fetch.failRequest", { requestId: await request, errorReason: "Aborted" })
    }
    popup.close()
}

let lastId = 0

/** Simulates Electron's `WebContents`: a page's navigation, its pop-ups and its messages. */
export class WebContents extends EventEmitter {
    readonly id = ++lastId
    readonly #preferences: WebPreferences
    #page: Promise<EnginePage>
    #address = ""
    #isDestroyed = false
    /**
     * URL that the main process is loading. This navigation emits no "will-navigate" event, unlike those that the page
     * starts.
     */
    #ownNavigation: string | undefined
    #bridge: PageBridge | undefined
    #openHandler: (details: Opened) => WindowOpenHandlerResponse = () => ({ action: "allow" })

    constructor(page: Promise<EnginePage>, preferences: WebPreferences) {
        super()
        this.#preferences = preferences
        this.#page = this.#take(page)
    }

    #take(page: Promise<EnginePage>) {
        const prepared = page.then(async (opened) => {
            await this.#prepare(opened)
            return opened
        })
        // Avoids an unhandled rejection. `loadURL` and `command` report the failure.
        prepared.catch(() => {})
        return prepared
    }

    /** Continues in a new page after the previous one has been closed. */
    continueIn(page: Promise<EnginePage>) {
        this.#page = this.#take(page)
        this.loadURL(this.getURL()).catch(() => {})
    }

    async #prepare(page: EnginePage) {
        const { session } = page
        page.on("closed", () => {
            if (!this.#isDestroyed) this.emit("page-closed")
        })
        page.on("crashed", ({ status, errorCode }) =>
            this.emit("render-process-gone", {}, { reason: status, exitCode: errorCode }),
        )
        session.on("Page.javascriptDialogOpening", ({ hasBrowserHandler }) => {
            // Without a screen, nobody can close the dialog, and the page would wait forever.
            if (!hasBrowserHandler) session.send("Page.handleJavaScriptDialog", { accept: true }).catch(() => {})
        })
        this.#followNavigation(page)
        this.#askBeforeNavigation(page)
        this.#askBeforeOpening(page)
        const steps: Promise<unknown>[] = [
            session.send("Page.enable"),
            session.send("Page.setLifecycleEventsEnabled", { enabled: true }),
            session.send("Fetch.enable", { patterns: [{ urlPattern: "*", resourceType: "Document" }] }),
        ]
        if (this.#preferences.preload) {
            this.#bridge = new PageBridge(page, (message) => this.#receive(message))
            steps.push(this.#bridge.install(this.#preferences.preload, this.#preferences))
        }
        steps.push(page.resume())
        await Promise.all(steps)
    }

    #followNavigation({ session, targetId }: EnginePage) {
        session.on("Page.frameNavigated", ({ frame }) => {
            if (frame.parentId) return
            const followsEmptyPage = this.#address === ""
            this.#address = isEmptyPage(frame.url) ? "" : frame.url + (frame.urlFragment ?? "")
            if (followsEmptyPage) session.send("Page.resetNavigationHistory").catch(() => {})
            if (this.#address) this.emit("did-navigate", {}, this.#address)
        })
        session.on("Page.navigatedWithinDocument", ({ frameId, url }) => {
            if (frameId === targetId) this.#address = url
        })
        session.on("Page.loadEventFired", () => {
            if (this.#address) this.emit("did-finish-load", {})
        })
        session.on("Page.lifecycleEvent", ({ name }) => {
            if (name === "firstPaint" && this.#address) this.emit("first-paint")
        })
    }

    #askBeforeNavigation({ session, targetId }: EnginePage) {
        // Handle schemes other than HTTP and HTTPS here, because Chromium emits no "Fetch.requestPaused" for them.
        session.on("Page.frameRequestedNavigation", ({ frameId, url }) => {
            if (frameId !== targetId || /^https?:/.test(url)) return
            const event = Object.assign(new CancelableEvent(), { url: fromPageAddress(url) })
            this.emit("will-navigate", event, event.url)
            if (event.defaultPrevented) session.send("Page.stopLoading").catch(() => {})
        })
        session.on("Fetch.requestPaused", async ({ requestId, request, frameId, redirectedRequestId }) => {
            const event = Object.assign(new CancelableEvent(), { url: fromPageAddress(request.url) })
            if (frameId === targetId) {
                if (redirectedRequestId) this.emit("will-redirect", event, event.url)
                else if (request.url !== this.#ownNavigation) this.emit("will-navigate", event, event.url)
                this.#ownNavigation = undefined
            }
            if (event.defaultPrevented) {
                session.send("Fetch.failRequest", { requestId, errorReason: "Aborted" }).catch(() => {})
                return
            }
            if (frameId === targetId) await applyPermissions(session, this, request.url).catch(() => {})
            session.send("Fetch.continueRequest", { requestId }).catch(() => {})
        })
    }

    #askBeforeOpening(page: EnginePage) {
        let asked = ""
        page.session.on("Page.windowOpen", ({ url }) => {
            asked = url
        })
        page.on("popup", async (popup) => {
            const url = fromPageAddress(asked || "about:blank")
            asked = ""
            const { action, overrideBrowserWindowOptions } = this.#openHandler({ url })
            if (action === "allow") {
                this.emit("popup", popup, overrideBrowserWindowOptions)
                return
            }
            await refuse(popup, toPageAddress(url)).catch(() => {})
        })
    }

    #receive({ kind, channel, args }: PageMessage) {
        const event = { sender: this, senderFrame: { url: this.getURL() } }
        if (kind === "invoke") return ipcMain.answer(channel, event, args)
        if (kind === "attach-webview") return this.#attachWebview(args[0] as { src: string })
        if (kind === "context-menu") return this.emit("context-menu", new CancelableEvent(), ...args)
        return ipcMain.emit(channel, event, ...args)
    }

    /** Returns the permissions of an embedded web view, or undefined if the main process doesn't allow the web view. */
    #attachWebview(attributes: { src: string }) {
        const event = new CancelableEvent()
        this.emit("will-attach-webview", event, {}, attributes)
        return event.defaultPrevented ? undefined : getGrantedFeatures(this, attributes.src)
    }

    /** Sends any command of the DevTools Protocol to this page. */
    readonly command: EnginePage["session"]["send"] = async (...order) => (await this.#page).session.send(...order)

    async record(duration: number) {
        return recordPage((await this.#page).session, duration)
    }

    send(channel: string, ...args: unknown[]) {
        this.#page.then(() => this.#bridge?.send(channel, args)).catch(() => {})
    }

    async loadURL(url: string) {
        const { href } = new URL(toPageAddress(url))
        const loaded = once(this, "did-finish-load")
        await this.#page
        this.#ownNavigation = href.replace(/#.*/, "")
        const { errorText, loaderId } = await this.command("Page.navigate", { url: href })
        if (errorText) throw new Error(`${errorText} loading '${url}'`)
        if (loaderId) await loaded
    }

    reload() {
        this.#ownNavigation = this.#address.replace(/#.*/, "")
        this.command("Page.reload").catch(() => {})
    }

    getURL() {
        return fromPageAddress(this.#address)
    }

    async arrange(...arrangement: Parameters<EnginePage["arrange"]>) {
        await (await this.#page).arrange(...arrangement)
    }

    setWindowOpenHandler(handler: (details: Opened) => WindowOpenHandlerResponse) {
        this.#openHandler = handler
    }

    isDestroyed() {
        return this.#isDestroyed
    }

    destroy() {
        this.#isDestroyed = true
        this.#page.then((page) => page.close()).catch(() => {})
        this.emit("destroyed")
    }
}
