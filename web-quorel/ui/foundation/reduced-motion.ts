import { useSyncExternalStore } from "react"
import { isWindowHidden, watchWindowRest } from "@/core/browser/window-rest"

const QUERY = "(prefers-reduced-motion: reduce)"

/** Whether to avoid animations. Also true while the window is hidden or minimized. */
export function prefersReducedMotion(): boolean {
    return isWindowHidden() || matchMedia(QUERY).matches
}

function subscribe(listener: () => void): () => void {
    const query = matchMedia(QUERY)
    query.addEventListener("change", listener)
    const stopWatching = watchWindowRest(listener)
    return () => {
        query.removeEventListener("change", listener)
        stopWatching()
    }
}

export function useReducedMotion(): boolean {
    return useSyncExternalStore(subscribe, prefersReducedMotion)
}
