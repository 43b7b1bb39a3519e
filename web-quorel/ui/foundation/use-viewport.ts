import { useEffect, useState } from "react"
import type { Size } from "./use-element-size"

const measure = (): Size => ({ width: window.innerWidth, height: window.innerHeight })

export function useViewport(): Size {
    const [viewport, setViewport] = useState(measure)

    useEffect(() => {
        const update = () => setViewport(measure())
        window.addEventListener("resize", update)
        return () => window.removeEventListener("resize", update)
    }, [])

    return viewport
}
