import { useSyncExternalStore } from "react"

export const MOBILE_BELOW_WIDTH = 1024

function subscribeToResize(listener: () => void): () => void {
    window.addEventListener("resize", listener)
    return () => window.removeEventListener("resize", listener)
}

/**
 * Returns what `read` calculates from the window's size. Re-renders only when the result changes, not on every resize.
 */
export function useWindowMeasure<Value extends number | boolean>(read: () => Value): Value {
    return useSyncExternalStore(subscribeToResize, read)
}

export function useWindowWidth(): number {
    return useWindowMeasure(() => window.innerWidth)
}

export function useIsWindowBelow(width: number): boolean {
    return useWindowMeasure(() => window.innerWidth < width)
}

export function useIsMobile(): { isMobile: boolean } {
    return { isMobile: useIsWindowBelow(MOBILE_BELOW_WIDTH) }
}
