import { useSyncExternalStore } from "react"

function subscribeToScroll(listener: () => void): () => void {
    window.addEventListener("scroll", listener, { passive: true })
    return () => window.removeEventListener("scroll", listener)
}

/** What `read` makes of the page's scroll position. Nothing is drawn anew while that stays the same. */
export function useScroll<Value extends number | boolean>(read: (scrollTop: number) => Value): Value {
    return useSyncExternalStore(subscribeToScroll, () => read(window.scrollY))
}

/** A banner steps back as soon as the page is scrolled over it. */
export function isPastBanner(scrollTop: number): boolean {
    return scrollTop > 100
}
