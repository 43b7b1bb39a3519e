import { EventEmitter, once } from "node:events"
import type { Rectangle } from "electron"
import { setWorkArea } from "./display"
import { type Engine, type EngineSession, spawnEngine, startEngine } from "./engine"
import { hasScreen } from "./find-web-engine"

interface PageEvents {
    /** This page has opened a window. Both pages are paused until the new one is resumed. */
    popup: [EnginePage]
    crashed: [{ status: string; errorCode: number }]
    closed: []
}

export type WindowState = "hidden" | "normal" | "maximized" | "fullscreen"

/** A Chromium page in its own window. */
export class EnginePage extends EventEmitter<PageEvents> {
    #arrangement = ""
    #windowId: number | undefined
    #isClosed = false

    constructor(
        readonly targetId: string,
        readonly session: EngineSession,
    ) {
        super()
        this.once("closed", () => {
            this.#isClosed = true
        })
    }

    resume() {
        return this.session.send("Runtime.runIfWaitingForDebugger")
    }

    /**
     * Applies the window's state and bounds. Hidden windows are minimized, but their pages keep rendering as if they
     * were in front. As in Electron, a page can therefore paint its first frame before its window is shown.
     */
    async arrange(state: WindowState, { x: left, y: top, width, height }: Rectangle) {
        const arrangement = JSON.stringify([state, left, top, width, height])
        if (this.#isClosed || arrangement === this.#arrangement) return
        this.#arrangement = arrangement

        const { root } = getEngine()
        // Request the window's ID once and early, because Chromium crashes if it is requested for a closed page.
        this.#windowId ??= (await root.send("Browser.getWindowForTarget", { targetId: this.targetId })).windowId
        const windowId = this.#windowId
        const change = (bounds: object) => root.send("Browser.setWindowBounds", { windowId, bounds })
        await change({ windowState: "normal" })
        await change({ left, top, width, height })
        if (hasScreen()) {
            await this.session.send("Emulation.setFocusEmulationEnabled", { enabled: state === "hidden" })
        }
        await change({ windowState: state === "hidden" ? "minimized" : state })
    }

    close() {
        this.#isClosed = true
        getEngine()
            .root.send("Target.closeTarget", { targetId: this.targetId })
            .catch(() => {})
    }
}

let engine: Engine | undefined
const pages = new Map<string, EnginePage>()
/** Emits each new page that isn't a pop-up. The event's name is the URL that the page was opened with. */
const arrivals = new EventEmitter()
let lastBlankPage = 0
/** The page that Chromium opens at startup if there is a screen. The application's first window uses this page. */
let spare: EnginePage | undefined

function getEngine() {
    if (!engine) throw new Error("A window can be created only after the ready event")
    return engine
}

/** Returns the URL of an empty page. Each URL is unique, so that the page can be identified. */
const nextBlankAddress = () => `data:text/html,#${++lastBlankPage}`

export async function startPages(userDataFolder: string, switches: string[]): Promise<Engine> {
    const firstAddress = nextBlankAddress()
    const started = startEngine(userDataFolder, hasScreen() ? [...switches, `--app=${firstAddress}`] : switches)
    const { root } = started
    root.on("Target.attachedToTarget", ({ sessionId, targetInfo: { targetId, openerId, url } }) => {
        const page = new EnginePage(targetId, started.session(sessionId))
        pages.set(targetId, page)
        const opener = openerId && pages.get(openerId)
        if (opener) opener.emit("popup", page)
        else arrivals.emit(url, page)
    })
    root.on("Target.targetCrashed", ({ targetId, ...details }) => pages.get(targetId)?.emit("crashed", details))
    root.on("Target.detachedFromTarget", ({ targetId = "" }) => {
        pages.get(targetId)?.emit("closed")
        pages.delete(targetId)
    })
    const filter = [{ type: "page" }]
    const firstPage = hasScreen() ? once(arrivals, firstAddress) : undefined
    await Promise.all([
        root.send("Target.setDiscoverTargets", { discover: true, filter }),
        root.send("Target.setAutoAttach", { autoAttach: true, waitForDebuggerOnStart: true, flatten: true, filter }),
    ])
    if (firstPage) {
        spare = (await firstPage)[0] as EnginePage
        await measureScreen(spare)
    }
    engine = started
    return started
}

async function measureScreen(page: EnginePage) {
    await page.resume()
    const { result } = await page.session.send("Runtime.evaluate", {
        expression:
            "({ x: screen.availLeft, y: screen.availTop, width: screen.availWidth, height: screen.availHeight })",
        returnByValue: true,
    })
    setWorkArea(result.value as Rectangle)
}

export async function openPage({ x, y, width, height }: Rectangle): Promise<EnginePage> {
    const { root, program, switches } = getEngine()
    if (spare) {
        const page = spare
        spare = undefined
        return page
    }
    const url = nextBlankAddress()
    if (!hasScreen()) {
        const { targetId } = await root.send("Target.createTarget", {
            url,
            left: x,
            top: y,
            width,
            height,
            newWindow: true,
        })
        return pages.get(targetId) as EnginePage
    }
    // The DevTools Protocol can't open app windows, which have no address bar. Starting Chromium again makes the
    // running instance open one.
    const arrival = once(arrivals, url)
    const place = [`--window-position=${x},${y}`, `--window-size=${width},${height}`]
    spawnEngine(program, [...switches, ...place, `--app=${url}`])
    return (await arrival)[0]
}
