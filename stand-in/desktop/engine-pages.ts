import { EventEmitter, once } from "node:events"
import type { Rectangle } from "electron"
import { setWorkArea } from "./display"
import { type Engine, type EngineSession, spawnEngine, startEngine } from "./engine"
import { hasScreen } from "./find-web-engine"

interface PageEvents {
    /** A window that this page opens; it waits until it is resumed, and the opener waits with it. */
    popup: [EnginePage]
    crashed: [{ status: string; errorCode: number }]
    closed: []
}

export type WindowState = "hidden" | "normal" | "maximized" | "fullscreen"

/** One page of the engine, in a window of its own. */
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

    /** A hidden window is minimised, and its page still draws as if it were in front. */
    async arrange(state: WindowState, { x: left, y: top, width, height }: Rectangle) {
        const arrangement = JSON.stringify([state, left, top, width, height])
        if (this.#isClosed || arrangement === this.#arrangement) return
        this.#arrangement = arrangement

        const { root } = getEngine()
        // Asked once, while the page is young: the engine crashes when it is asked for the window of a closed page.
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
/** Tells each new page under the address with which it was asked for. */
const arrivals = new EventEmitter()
let lastBlankPage = 0
/** The window with which an engine on a screen begins. */
let spare: EnginePage | undefined

function getEngine() {
    if (!engine) throw new Error("A window can be created only after the ready event")
    return engine
}

/** An empty page that can be told from the others. */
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
    // The protocol opens only browser windows. A second start hands the running engine a page to show as an application.
    const arrival = once(arrivals, url)
    const place = [`--window-position=${x},${y}`, `--window-size=${width},${height}`]
    spawnEngine(program, [...switches, ...place, `--app=${url}`])
    return (await arrival)[0]
}
