/*
 * Combines the media query and the window's visibility into one boolean, which code can read once
 * or follow as a hook.
 */
import { useSyncExternalStore } from "react"
import { isWindowHidden, watchWindowVisibility } from "@/core/browser/window-visibility"

const QUERY = "(prefers-reduced-motion: reduce)"

/** Whether to avoid animations. Also true while the window is hidden or minimized. */
export function prefersReducedMotion(): boolean {
    return isWindowHidden() || matchMedia(QUERY).matches
}

function subscribe(listener: () => void): () => void {
    const query = matchMedia(QUERY)
    query.addEventListener("change", listener)
    const stopWatching = watchWindowVisibility(listener)
    return () => {
        query.removeEventListener("change", listener)
        stopWatching()
    }
}

export function useReducedMotion(): boolean {
    // The snapshot is a plain boolean, so a change in one source re-renders only if the combined
    // result differs.
    return useSyncExternalStore(subscribe, prefersReducedMotion)
}
