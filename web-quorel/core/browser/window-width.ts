import { useSyncExternalStore } from "react"

export const MOBILE_BELOW_WIDTH = 1024

function subscribeToResize(listener: () => void): () => void {
    window.addEventListener("resize", listener)
    return () => window.removeEventListener("resize", listener)
}

export function useWindowWidth(): number {
    return useSyncExternalStore(subscribeToResize, () => window.innerWidth)
}

/** Renders again only when the width crosses the limit, not on every resize. */
export function useIsWindowBelow(width: number): boolean {
    return useSyncExternalStore(subscribeToResize, () => window.innerWidth < width)
}

export function useIsMobile(): { isMobile: boolean } {
    return { isMobile: useIsWindowBelow(MOBILE_BELOW_WIDTH) }
}
