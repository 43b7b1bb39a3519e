import { type RefObject, useEffect, useState } from "react"

/** True from the moment at which any part of the element first enters the view, or comes as near as the margin says. */
export function useHasBeenInView(element: RefObject<Element | null>, margin?: `${number}px`): boolean {
    const [hasBeenInView, setInView] = useState(false)

    useEffect(() => {
        if (hasBeenInView || !element.current) return
        const observer = new IntersectionObserver(
            (changes) => {
                if (changes.some(({ isIntersecting }) => isIntersecting)) setInView(true)
            },
            // The one is for the window, the other for what scrolls inside it.
            { rootMargin: margin, scrollMargin: margin },
        )
        observer.observe(element.current)
        return () => observer.disconnect()
    }, [element, margin, hasBeenInView])

    return hasBeenInView
}
