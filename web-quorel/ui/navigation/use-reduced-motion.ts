import { useSyncExternalStore } from "react"
import { prefersReducedMotion } from "@/ui/media/reduced-motion"

function subscribe(listener: () => void): () => void {
    const query = matchMedia("(prefers-reduced-motion: reduce)")
    query.addEventListener("change", listener)
    return () => query.removeEventListener("change", listener)
}

export function useReducedMotion(): boolean {
    return useSyncExternalStore(subscribe, prefersReducedMotion)
}
