import { useEffect, useState } from "react"

/** Returns the element's width in pixels, or 0 until it has been measured. */
export function useElementWidth(element: HTMLElement | null): number {
    const [width, setWidth] = useState(0)
    useEffect(() => {
        if (!element) return
        const observer = new ResizeObserver(() => setWidth(element.clientWidth))
        observer.observe(element)
        return () => observer.disconnect()
    }, [element])
    return width
}
