import { powerSaveBlocker, type WebContents } from "electron"
import { createScopedLogger, formatError } from "./log"

const log = createScopedLogger("Power")

/** IDs of the blockers that keep the display awake for each page. */
const blockersOf = new WeakMap<WebContents, Set<number>>()

export function preventDisplaySleep(page: WebContents): number {
    try {
        const id = powerSaveBlocker.start("prevent-display-sleep")
        getBlockers(page).add(id)
        log.info("Display sleep blocker started", id)
        return id
    } catch (error) {
        log.error("Failed to start display sleep blocker", formatError(error))
        throw error
    }
}

export function allowDisplaySleep(page: WebContents, id: unknown) {
    try {
        if (typeof id !== "number" || !powerSaveBlocker.isStarted(id)) return
        powerSaveBlocker.stop(id)
        blockersOf.get(page)?.delete(id)
        log.info("Display sleep blocker stopped", id)
    } catch (error) {
        log.error("Failed to stop display sleep blocker", formatError(error))
    }
}

/**
 * Returns the IDs of the page's blockers. Stops the blockers when the page reloads or crashes, because the new page
 * doesn't know their IDs.
 */
function getBlockers(page: WebContents): Set<number> {
    const known = blockersOf.get(page)
    if (known) return known
    const blockers = new Set<number>()
    const stopAll = () => {
        for (const id of blockers) allowDisplaySleep(page, id)
    }
    page.on("did-navigate", stopAll)
    page.on("render-process-gone", stopAll)
    blockersOf.set(page, blockers)
    return blockers
}
