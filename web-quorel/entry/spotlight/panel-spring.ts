import type { CSSProperties } from "react"
import { springTiming } from "@/ui/layout/spring-timing"

const { duration, easing } = springTiming({ damping: 20, stiffness: 100 })

/** Timing of the entrance animation of the panels over a spotlight's banner. */
export const PANEL_SPRING: CSSProperties = {
    animationDuration: `${duration}ms`,
    animationTimingFunction: easing,
}
