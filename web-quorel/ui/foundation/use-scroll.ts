import { type RefObject, useLayoutEffect, useSyncExternalStore } from "react"
import { useLatestCallback } from "./use-latest-callback"

function subscribeToScroll(listener: () => void): () => void {
    window.addEventListener("scroll", listener, { passive: true })
    return () => window.removeEventListener("scroll", listener)
}

/** What `read` makes of the page's scroll position. Nothing is drawn anew while that stays the same. */
export function useScroll<Value extends string | number | boolean>(read: (scrollTop: number) => Value): Value {
    return useSyncExternalStore(subscribeToScroll, () => read(window.scrollY))
}

/** A banner steps back as soon as the page is scrolled over it. */
export function isPastBanner(scrollTop: number): boolean {
    return scrollTop > 100
}

/** Lets an element follow the scrolling smoothly: its style is written at each step, and nothing is drawn anew. */
export function useScrollStyle(
    element: RefObject<HTMLElement | null>,
    property: "translate" | "scale",
    read: (scrollTop: number) => string,
): void {
    const apply = useLatestCallback(() => {
        if (element.current) element.current.style[property] = read(window.scrollY)
    })
    useLayoutEffect(() => {
        apply()
        return subscribeToScroll(apply)
    }, [apply])
}
