import { useEffect, useState } from "react"

/** In pixels, 0 until it is measured. */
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
