import { type Spring, springTiming } from "@/ui/layout/spring-timing"

/** How far a block is from its place; lengths in pixels. */
export interface MotionState {
    opacity?: number
    x?: number
    y?: number
    scale?: number
}

/** A spring, or a duration in seconds. */
export type MotionTiming = { delay?: number } & (Spring | { duration: number })

/** A transform of its own, even one without effect, would take fixed blocks inside out of the window's frame. */
export function motionStyle({ opacity = 1, x = 0, y = 0, scale = 1 }: MotionState) {
    return {
        opacity,
        translate: x || y ? `${x}px ${y}px` : "none",
        scale: scale === 1 ? "none" : `${scale}`,
    }
}

export function motionOptions(timing: MotionTiming = { duration: 0.35 }): KeyframeAnimationOptions {
    const delay = (timing.delay ?? 0) * 1000
    if ("duration" in timing) return { delay, duration: timing.duration * 1000, easing: "ease-out" }
    return { delay, ...springTiming(timing) }
}
