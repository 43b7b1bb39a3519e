import type { CSSProperties } from "react"
import { springTiming } from "@/ui/layout/spring-timing"

const { duration, easing } = springTiming({ damping: 20, stiffness: 100 })

/** How the header's panels come in. */
export const HEADER_PANEL_SPRING: CSSProperties = {
    animationDuration: `${duration}ms`,
    animationTimingFunction: easing,
}
