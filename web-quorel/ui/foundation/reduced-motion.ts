import { useSyncExternalStore } from "react"

const QUERY = "(prefers-reduced-motion: reduce)"

export function prefersReducedMotion(): boolean {
    return matchMedia(QUERY).matches
}

function subscribe(listener: () => void): () => void {
    const query = matchMedia(QUERY)
    query.addEventListener("change", listener)
    return () => query.removeEventListener("change", listener)
}

export function useReducedMotion(): boolean {
    return useSyncExternalStore(subscribe, prefersReducedMotion)
}
