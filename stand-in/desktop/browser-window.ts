import { EventEmitter } from "node:events"
import type { BrowserWindowConstructorOptions, Rectangle } from "electron"
import { CancelableEvent } from "./cancelable-event"
import { getWorkArea } from "./display"
import { type EnginePage, openPage, type WindowState } from "./engine-pages"
import { hasScreen } from "./find-web-engine"
import { WebContents } from "./web-contents"

const openWindows: BrowserWindow[] = []

/**
 * "close-refused": a window's "close" listener has kept it open. "all-closed": no window is left. The application uses
 * both to decide whether to quit.
 */
export const windowEvents = new EventEmitter<{ "close-refused": []; "all-closed": [] }>()

/**
 * Simulates Electron's `BrowserWindow`. The window's state is never read from Chromium, so this class doesn't notice if
 * the user resizes or minimizes Chromium's window.
 */
export class BrowserWindow extends EventEmitter {
    static getAllWindows() {
        return [...openWindows]
    }

    static fromWebContents(page: WebContents) {
        return openWindows.find(({ webContents }) => webContents === page) ?? null
    }

    static getFocusedWindow() {
        return openWindows.find((window) => window.isFocused()) ?? null
    }

    readonly id: number
    readonly webContents: WebContents
    #normalBounds: Rectangle
    #isVisible: boolean
    #isFocused = false
    #isMinimized = false
    #isMaximized = false
    #isFullScreen = false
    /**
     * True while another program's window covers this one. As on macOS, covering emits "hide", although `isVisible()`
     * still returns true.
     */
    #isCovered = false
    #isDestroyed = false
    #arranged = Promise.resolve()

    constructor(
        private readonly options: BrowserWindowConstructorOptions = {},
        popup?: EnginePage,
    ) {
        super()
        this.#normalBounds = placeInside(getWorkArea(), options)
        this.#isVisible = options.show !== false
        const page = popup ? Promise.resolve(popup) : openPage(this.#normalBounds)
        this.webContents = new WebContents(page, options.webPreferences ?? {})
        this.id = this.webContents.id
        this.webContents.once("first-paint", () => this.emit("ready-to-show"))
        this.webContents.on("popup", (opened, popupOptions) => new BrowserWindow(popupOptions, opened))
        this.webContents.on("page-closed", () => this.#closeAfterPage())
        openWindows.push(this)
        if (!popup) this.#arrange()
    }

    loadURL(url: string) {
        return this.webContents.loadURL(url)
    }

    /** Applies the new state. Emits the event asynchronously, as Electron usually does. */
    #change(event: string) {
        this.#arrange()
        setImmediate(() => {
            if (!this.#isDestroyed) this.emit(event)
        })
    }

    /** Applies the window's latest state in Chromium, after earlier calls have finished. */
    #arrange() {
        this.#arranged = this.#arranged
            .then(() => this.webContents.arrange(this.#getState(), this.#normalBounds))
            .catch(() => {})
    }

    #getState(): WindowState {
        // "hidden" minimizes the window. Without a screen, this would change the size of its page.
        if (!this.isVisible() && hasScreen()) return "hidden"
        if (this.#isFullScreen) return "fullscreen"
        return this.#isMaximized ? "maximized" : "normal"
    }

    show() {
        this.showInactive()
        this.focus()
    }

    showInactive() {
        this.#isMinimized = false
        this.#isCovered = false
        this.#appear()
    }

    /** Simulates another program's window covering this one. */
    cover() {
        this.#isCovered = true
        this.#change("hide")
    }

    #appear() {
        if (this.#isVisible) return
        this.#isVisible = true
        this.#change("show")
    }

    hide() {
        if (!this.#isVisible) return
        this.#isVisible = false
        this.blur()
        if (this.#isCovered) this.#arrange()
        else this.#change("hide")
    }

    isVisible() {
        return this.#isVisible && !this.#isMinimized
    }

    focus() {
        if (!this.isVisible()) return
        this.#arranged.then(() => this.webContents.command("Page.bringToFront")).catch(() => {})
        if (this.#isFocused) return
        BrowserWindow.getFocusedWindow()?.blur()
        this.#isFocused = true
        this.#change("focus")
    }

    blur() {
        if (!this.#isFocused) return
        this.#isFocused = false
        this.#change("blur")
    }

    isFocused() {
        return this.#isFocused
    }

    minimize() {
        if (this.#isMinimized) return
        this.#isMinimized = true
        this.blur()
        this.#change("minimize")
    }

    restore() {
        if (!this.#isMinimized) return this.unmaximize()
        this.#isMinimized = false
        this.#change("restore")
    }

    isMinimized() {
        return this.#isMinimized
    }

    /** Also shows the window if it is hidden. */
    maximize() {
        this.#appear()
        if (this.#isMaximized) return
        this.#isMaximized = true
        this.#change("maximize")
    }

    unmaximize() {
        if (!this.#isMaximized) return
        this.#isMaximized = false
        this.#change("unmaximize")
    }

    isMaximized() {
        return this.#isMaximized && !this.#isMinimized && !this.#isFullScreen
    }

    setFullScreen(isFullScreen: boolean) {
        if (this.#isFullScreen === isFullScreen) return
        this.#isFullScreen = isFullScreen
        this.#change(isFullScreen ? "enter-full-screen" : "leave-full-screen")
    }

    isFullScreen() {
        return this.#isFullScreen
    }

    getNormalBounds(): Rectangle {
        return { ...this.#normalBounds }
    }

    getBounds(): Rectangle {
        return this.#isMaximized || this.#isFullScreen ? getWorkArea() : this.getNormalBounds()
    }

    setBounds(bounds: Partial<Rectangle>) {
        this.#normalBounds = { ...this.#normalBounds, ...bounds }
        this.#arrange()
    }

    isMinimizable() {
        return this.options.minimizable !== false
    }

    isMaximizable() {
        return this.options.maximizable !== false && this.options.resizable !== false
    }

    isClosable() {
        return this.options.closable !== false
    }

    setMenuBarVisibility() {}

    close() {
        if (this.#isDestroyed) return
        if (this.#mayClose()) setImmediate(() => this.destroy())
        else windowEvents.emit("close-refused")
    }

    #mayClose() {
        const event = new CancelableEvent()
        this.emit("close", event)
        return !event.defaultPrevented
    }

    /**
     * Called when the user has closed Chromium's window or the page has closed itself. If a listener prevents the
     * window from closing, a new page replaces the closed one.
     */
    #closeAfterPage() {
        if (this.#mayClose()) return this.destroy()
        this.webContents.continueIn(openPage(this.#normalBounds))
        this.#arrange()
    }

    destroy() {
        if (this.#isDestroyed) return
        this.#isDestroyed = true
        this.#isVisible = this.#isFocused = false
        openWindows.splice(openWindows.indexOf(this), 1)
        this.webContents.destroy()
        this.emit("closed")
        if (openWindows.length === 0) windowEvents.emit("all-closed")
    }

    isDestroyed() {
        return this.#isDestroyed
    }
}

function placeInside(area: Rectangle, { x, y, width = 800, height = 600 }: BrowserWindowConstructorOptions): Rectangle {
    return {
        x: x ?? area.x + Math.round((area.width - width) / 2),
        y: y ?? area.y + Math.round((area.height - height) / 2),
        width,
        height,
    }
}
