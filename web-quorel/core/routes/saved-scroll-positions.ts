import type { AnyRouter, ParsedLocation } from "@tanstack/react-router"
import { getHistoryEntryKey } from "../navigation/history-entry"

/** By history entry, shared by all routers. */
const savedScrollPositions = new Map<string, ScrollToOptions>()

const RESTORED_PATHS = ["/search", "/lists"]

/** Going back to a page of search results leads to where the user was. */
export function restoreScrollPositions(router: AnyRouter): void {
    router.subscribe("onBeforeLoad", ({ fromLocation }) => {
        if (!fromLocation || !isRestored(fromLocation)) return
        savedScrollPositions.set(getHistoryEntryKey(fromLocation), { left: window.scrollX, top: window.scrollY })
    })
    router.subscribe("onRendered", ({ toLocation }) => {
        const position = isRestored(toLocation) && savedScrollPositions.get(getHistoryEntryKey(toLocation))
        if (position) window.scrollTo({ ...position, behavior: "instant" })
    })
}

function isRestored({ pathname }: ParsedLocation): boolean {
    return RESTORED_PATHS.includes(pathname.replace(/\/$/, ""))
}
