import { type RefObject, useEffect, useState } from "react"

/** True once any part of the element has entered the viewport or come within `margin` of it. */
export function useHasBeenInView(element: RefObject<Element | null>, margin?: `${number}px`): boolean {
    const [hasBeenInView, setInView] = useState(false)

    useEffect(() => {
        if (hasBeenInView || !element.current) return
        const observer = new IntersectionObserver(
            (changes) => {
                if (changes.some(({ isIntersecting }) => isIntersecting)) setInView(true)
            },
            // `rootMargin` applies to the window, `scrollMargin` to scroll containers inside it.
            { rootMargin: margin, scrollMargin: margin },
        )
        observer.observe(element.current)
        return () => observer.disconnect()
    }, [element, margin, hasBeenInView])

    return hasBeenInView
}
