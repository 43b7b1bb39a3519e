import type { AnyRouter, ParsedLocation } from "@tanstack/react-router"
import { getHistoryEntryKey } from "../navigation/history-entry"

interface ScrollPosition {
    left: number
    top: number
}

/** Keyed by history entry. */
const savedScrollPositions = new Map<string, ScrollPosition>()

const RESTORED_PATHS = ["", "/manga", "/discover", "/search", "/lists", "/custom-sources", "/offline", "/offline/manga"]

/** Restores the scroll position when the user goes back or forward to a page with many covers. */
export function restoreScrollPositions(router: AnyRouter): void {
    let stopScrolling = () => {}
    router.subscribe("onBeforeLoad", ({ fromLocation }) => {
        stopScrolling()
        if (!fromLocation || !isRestored(fromLocation)) return
        savedScrollPositions.set(getHistoryEntryKey(fromLocation), { left: window.scrollX, top: window.scrollY })
    })
    router.subscribe("onRendered", ({ toLocation }) => {
        const position = isRestored(toLocation) && savedScrollPositions.get(getHistoryEntryKey(toLocation))
        if (position) stopScrolling = scrollToReach(position)
    })
}

function isRestored({ pathname }: ParsedLocation): boolean {
    return RESTORED_PATHS.includes(pathname.replace(/\/$/, ""))
}

const USER_SCROLLS = ["wheel", "touchstart", "pointerdown", "keydown"]

/**
 * Scrolls to the position. If the page is still too short, scrolls again whenever it grows, until it's long enough or
 * the user interacts with it. Returns a function that stops this.
 */
function scrollToReach(position: ScrollPosition): () => void {
    const scrolling = new AbortController()
    const stop = () => scrolling.abort()
    const growth = new ResizeObserver(() => {
        window.scrollTo({ ...position, behavior: "instant" })
        if (window.scrollY >= Math.floor(position.top)) stop()
    })
    scrolling.signal.addEventListener("abort", () => growth.disconnect())
    for (const type of USER_SCROLLS) window.addEventListener(type, stop, { capture: true, signal: scrolling.signal })

    window.scrollTo({ ...position, behavior: "instant" })
    growth.observe(document.body)
    return stop
}
