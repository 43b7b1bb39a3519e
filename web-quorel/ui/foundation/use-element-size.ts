import { type RefObject, useLayoutEffect, useState } from "react"

export interface Size {
    width: number
    height: number
}

/**
 * Returns an element's layout size in pixels, ignoring transforms. Zero until the first measurement, which happens
 * before the first paint.
 */
export function useElementSize(element: RefObject<HTMLElement | null>): Size {
    const [size, setSize] = useState<Size>({ width: 0, height: 0 })

    useLayoutEffect(() => {
        const { current } = element
        if (!current) return
        const measure = () => {
            const { offsetWidth: width, offsetHeight: height } = current
            setSize((last) => (last.width === width && last.height === height ? last : { width, height }))
        }
        measure()
        const sizes = new ResizeObserver(measure)
        sizes.observe(current)
        return () => sizes.disconnect()
    }, [element])

    return size
}
