import { useMemo } from "react"
import { useWindowMeasure, useWindowWidth } from "@/core/browser/window-width"
import type { Size } from "./use-element-size"

export function useViewport(): Size {
    const width = useWindowWidth()
    const height = useWindowMeasure(() => window.innerHeight)
    return useMemo(() => ({ width, height }), [width, height])
}
