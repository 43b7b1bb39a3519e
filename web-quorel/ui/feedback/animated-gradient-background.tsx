import { clsx } from "clsx"
import { useEffect, useRef } from "react"
import { useReducedMotion } from "@/ui/foundation/reduced-motion"

const GRADIENT_COLORS = ["transparent", "#312887", "#3D5AFE", "#FF80AB", "#FF6D00", "#FFD600", "#00E676"]
const GRADIENT_STOPS = [35, 50, 60, 70, 80, 90, 100]

export type AnimatedGradientBackgroundProps = {
    /**
     * Initial size of the gradient's ellipse, in percent of the element's size. `breathingRange` and `topOffset` have
     * the same unit.
     */
    startingGap?: number
    Breathing?: boolean
    gradientColors?: string[]
    gradientStops?: number[]
    /** How much the size of the ellipse changes per frame, in percentage points. */
    animationSpeed?: number
    breathingRange?: number
    topOffset?: number
    containerClassName?: string
    /** Duration of the initial fade-in, in seconds. */
    duration?: number
}

export function AnimatedGradientBackground({
    startingGap = 125,
    Breathing = true,
    gradientColors = GRADIENT_COLORS,
    gradientStops = GRADIENT_STOPS,
    animationSpeed = 0.02,
    breathingRange = 5,
    topOffset = 0,
    containerClassName = "",
    duration = 2,
}: AnimatedGradientBackgroundProps) {
    if (gradientColors.length !== gradientStops.length) {
        throw new Error(
            [
                "GradientColors and GradientStops must have the same length.",
                `     Received gradientColors length: ${gradientColors.length},`,
                `     gradientStops length: ${gradientStops.length}`,
            ].join("\n"),
        )
    }

    const breathes = !useReducedMotion() && Breathing
    const gradientRef = useRef<HTMLDivElement>(null)
    // Joined into a string, because a new array on every render would restart the animation.
    const colorStops = gradientColors.map((color, index) => `${color} ${gradientStops[index]}%`).join(", ")

    useEffect(() => {
        let size = startingGap
        let direction = 1
        let frame = 0

        function draw() {
            if (size >= startingGap + breathingRange) direction = -1
            if (size <= startingGap - breathingRange) direction = 1
            if (breathes) size += direction * animationSpeed
            if (gradientRef.current) {
                gradientRef.current.style.background = `radial-gradient(${size}% ${size + topOffset}% at 50% 20%, ${colorStops})`
            }
            if (breathes) frame = requestAnimationFrame(draw)
        }
        draw()
        return () => cancelAnimationFrame(frame)
    }, [startingGap, breathes, colorStops, animationSpeed, breathingRange, topOffset])

    return (
        <div
            className={clsx(
                "absolute inset-0 z-0 overflow-hidden opacity-20 ease-[cubic-bezier(0.25,0.1,0.25,1)] motion-safe:animate-in motion-safe:fade-in motion-safe:zoom-in-150",
                containerClassName,
            )}
            style={{ animationDuration: `${duration}s` }}
        >
            <div ref={gradientRef} className="absolute inset-0" />
        </div>
    )
}
