import { type RefObject, useEffect, useState } from "react"

/** True from the moment at which any part of the element first enters the window. */
export function useHasBeenInView(element: RefObject<Element | null>): boolean {
    const [hasBeenInView, setInView] = useState(false)

    useEffect(() => {
        if (hasBeenInView || !element.current) return
        const observer = new IntersectionObserver((changes) => {
            if (changes.some(({ isIntersecting }) => isIntersecting)) setInView(true)
        })
        observer.observe(element.current)
        return () => observer.disconnect()
    }, [element, hasBeenInView])

    return hasBeenInView
}
