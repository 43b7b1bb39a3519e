import { type RefObject, useLayoutEffect, useSyncExternalStore } from "react"
import { useLatestCallback } from "./use-latest-callback"

function subscribeToScroll(listener: () => void): () => void {
    window.addEventListener("scroll", listener, { passive: true })
    return () => window.removeEventListener("scroll", listener)
}

/** Returns the result of `read` for the page's scroll position. Re-renders only when that result changes. */
export function useScroll<Value extends string | number | boolean>(read: (scrollTop: number) => Value): Value {
    return useSyncExternalStore(subscribeToScroll, () => read(window.scrollY))
}

/** Whether the page has scrolled so far that its banner should fade. */
export function isPastBanner(scrollTop: number): boolean {
    return scrollTop > 100
}

/** Updates one style property of an element on every scroll event, without re-rendering. */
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
