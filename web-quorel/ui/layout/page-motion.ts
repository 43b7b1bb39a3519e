import { type Spring, springTiming } from "@/ui/layout/spring-timing"

/** How an element differs from its normal appearance. `x` and `y` are offsets in pixels. */
export interface MotionState {
    opacity?: number
    x?: number
    y?: number
    scale?: number
}

/** A spring or a fixed duration. `delay` and `duration` are in seconds. */
export type MotionTiming = { delay?: number } & (Spring | { duration: number })

/**
 * Returns the CSS properties for a state. An unchanged position or scale must be "none". With any other value, even
 * "0px", the browser would position fixed descendants relative to this element instead of the window.
 */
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
